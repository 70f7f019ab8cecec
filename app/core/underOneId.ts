import { util } from '../platform/util'
import { writeJson } from '../records/json'

/** What was sent and not answered yet, with the id it went under. */
const unanswered = new Map<string, string>()

/**
 * Sends what must not happen twice under an id. When its answer gets lost and the user sends the same again, the id is the
 * same too: a back end that has done it already only answers.
 */
export async function underOneId(request: unknown[], send: (id: string) => Promise<string>): Promise<string> {
  const sent = writeJson(request)
  const id = unanswered.get(sent) ?? util.uuidV4()
  unanswered.set(sent, id)
  const answer = await send(id)
  unanswered.delete(sent)
  return answer
}
