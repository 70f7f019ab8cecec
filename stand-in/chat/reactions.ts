interface CustomData {
  messageReaction?: Record<string, string[]>
}

function read(text: string): CustomData | null {
  try {
    const data = JSON.parse(text || '{}')
    return data && typeof data === 'object' && !Array.isArray(data) ? data : null
  } catch {
    return null
  }
}

/**
 * A user changes the reactions of one who reads an older state. Only the user's own are taken over,
 * so that two who react at the same time both stay.
 */
export function mergeReactions(now: string, wanted: string, userID: string): string {
  const [current, next] = [read(now), read(wanted)]
  if (!next?.messageReaction) return wanted
  const reactions = { ...current?.messageReaction }
  for (const key of new Set([...Object.keys(reactions), ...Object.keys(next.messageReaction)])) {
    const others = reactions[key] ?? []
    const isWanted = next.messageReaction[key]?.includes(userID) ?? false
    if (isWanted && !others.includes(userID)) reactions[key] = [userID, ...others]
    else if (!isWanted) reactions[key] = others.filter((other) => other !== userID)
  }
  return JSON.stringify({ ...next, messageReaction: reactions })
}
