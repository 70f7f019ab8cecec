import { isObject } from '../../app/records/mapping'
import { readOrdered, writeOrdered } from '../../app/records/orderedJson'

const idsIn = (value: unknown) => (Array.isArray(value) ? (value as string[]) : [])

/**
 * Applies a user's changed reactions. `newData` may be based on an older state, so only the user's own reactions are taken from
 * it. Everything else in `currentData` stays.
 */
export function mergeReactions(currentData: string, newData: string, userID: string): string {
  const newFields = readOrdered(newData)
  if (!isObject(newFields.messageReaction)) return currentData
  const currentFields = readOrdered(currentData)
  const { messageReaction } = currentFields
  const reactions = isObject(messageReaction) ? { ...messageReaction } : {}
  for (const key of new Set([...Object.keys(reactions), ...Object.keys(newFields.messageReaction)])) {
    const reactedIDs = idsIn(reactions[key])
    const isWanted = idsIn(newFields.messageReaction[key]).includes(userID)
    if (isWanted && !reactedIDs.includes(userID)) reactions[key] = [userID, ...reactedIDs]
    else if (!isWanted) reactions[key] = reactedIDs.filter((id) => id !== userID)
  }
  return writeOrdered({ ...currentFields, messageReaction: reactions })
}
