import type { ConversationDataEntity } from '../../../records/investmentBoard'

interface Section {
  name: string
  colour: string
  /** Start and size of the section, as shares of the whole ring. */
  start: number
  share: number
  percent: number
  text: string
}

/** Returns the sections of the ring chart, or none if the counts are missing or inconsistent. */
export function sectionsOf(conversationData: ConversationDataEntity | null): Section[] {
  const { userCount, legalCount, allCount } = conversationData ?? {}
  if (userCount == null || legalCount == null) return []
  const [user, legal, total] = [Number(userCount), Number(legalCount), Number(allCount)]
  if (!(total > 0) || !(user >= 0) || !(legal >= 0) || user + legal > total) return []
  // Percentages are truncated to whole numbers, and the last section gets the rest.
  const [userPercent, legalPercent] = [user, legal].map((count) => Math.trunc((count * 100) / total)) as [number, number]
  const createSection = (name: string, colour: string, previousCount: number, count: number, percent: number): Section => ({
    name,
    colour,
    start: previousCount / total,
    share: count / total,
    percent,
    text: `${percent}.0%`,
  })
  return [
    createSection('客户会话数', '#165dff', 0, user, userPercent),
    createSection('法务会话数', '#14c9c9', user, legal, legalPercent),
    createSection('其他', 'var(--green)', user + legal, total - user - legal, 100 - userPercent - legalPercent),
  ]
}
