import { util } from '../platform/util'
import { writeJson } from '../records/json'

/** What is sent once more later than this is meant anew: another remark in the same words, say. */
const sendsAgainWithinMs = 10 * 60_000

/** What was sent and not answered yet, with the id it went under. */
const unanswered = new Map<string, string>()

/** A form has no JSON of its own. A file counts by its name and size. */
const plainly = (part: unknown) =>
  part instanceof FormData ? [...part].map(([name, value]) => [name, typeof value === 'string' ? value : [value.name, value.size]]) : part

/**
 * Sends what must not happen twice under an id. When its answer gets lost and the user sends the same again, the id is the
 * same too: a back end that has done it already only answers.
 */
export async function underOneId(request: unknown[], send: (id: string) => Promise<string>): Promise<string> {
  const sent = writeJson(request.map(plainly))
  const id = unanswered.get(sent) ?? util.uuidV4()
  unanswered.set(sent, id)
  setTimeout(() => unanswered.delete(sent), sendsAgainWithinMs)
  const answer = await send(id)
  unanswered.delete(sent)
  return answer
}
