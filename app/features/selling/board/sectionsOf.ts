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
  const [user, legal, all] = [Number(userCount), Number(legalCount), Number(allCount)]
  if (!(all > 0) || !(user >= 0) || !(legal >= 0) || user + legal > all) return []
  // Percentages are truncated to whole numbers, and the last section gets the rest.
  const [userPercent, legalPercent] = [user, legal].map((count) => Math.trunc((count * 100) / all)) as [number, number]
  const section = (name: string, colour: string, before: number, count: number, percent: number): Section => ({
    name,
    colour,
    start: before / all,
    share: count / all,
    percent,
    text: `${percent}.0%`,
  })
  return [
    section('客户会话数', '#165dff', 0, user, userPercent),
    section('法务会话数', '#14c9c9', user, legal, legalPercent),
    section('其他', 'var(--green)', user + legal, all - user - legal, 100 - userPercent - legalPercent),
  ]
}
