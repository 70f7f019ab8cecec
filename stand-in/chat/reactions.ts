import { isObject } from '../../app/records/mapping'
import { readOrdered, writeOrdered } from '../../app/records/orderedJson'

const idsIn = (value: unknown) => (Array.isArray(value) ? (value as string[]) : [])

/**
 * Applies a user's changed reactions. `wanted` may be based on an older state, so only the user's own reactions are taken from
 * it. Everything else in `now` stays.
 */
export function mergeReactions(now: string, wanted: string, userID: string): string {
  const next = readOrdered(wanted)
  if (!isObject(next.messageReaction)) return now
  const known = readOrdered(now)
  const { messageReaction } = known
  const reactions = isObject(messageReaction) ? { ...messageReaction } : {}
  for (const key of new Set([...Object.keys(reactions), ...Object.keys(next.messageReaction)])) {
    const others = idsIn(reactions[key])
    const isWanted = idsIn(next.messageReaction[key]).includes(userID)
    if (isWanted && !others.includes(userID)) reactions[key] = [userID, ...others]
    else if (!isWanted) reactions[key] = others.filter((other) => other !== userID)
  }
  return writeOrdered({ ...known, messageReaction: reactions })
}
