import { util } from '../../platform/util'
import { writeJson } from '../../records/json'
import { accountStore } from '../account/accountStore'

/** After this time, an equal request counts as a new one, such as a second remark with the same text. */
const idLifetimeMs = 10 * 60_000

interface SentRequest {
  id: string
  time: number
  /** The `meaning` of the request, which tells apart requests with the same parameters but different effects. */
  meaning?: string
  /** The request's `subject`, under the name that older builds have stored. "cart" is the whole cart, "cart 5" one item in it. */
  about?: string
}

/**
 * Recent requests without a response, by hash. They are stored, because the user may repeat a request after a restart. They are
 * hashed, because a request can contain a password.
 */
function readPendingRequests(): Map<string, SentRequest> {
  const storedRequests: [string, SentRequest][] = JSON.parse((accountStore.get('unanswered') as string | null) ?? '[]')
  return new Map(storedRequests.filter(([, { time }]) => Date.now() - time < idLifetimeMs))
}

function storeRequests(requests: Map<string, SentRequest>) {
  void (requests.size ? accountStore.set('unanswered', JSON.stringify([...requests])) : accountStore.remove('unanswered'))
}

/** `FormData` can't be converted to JSON. A file is represented by its name and size. */
const toSerializable = (part: unknown) =>
  part instanceof FormData ? [...part].map(([name, value]) => [name, typeof value === 'string' ? value : [value.name, value.size]]) : part

/** Whether two subjects are the same, or one is a part of the other: "cart 5" is a part of "cart". */
const areRelated = (subject: string, otherSubject: string) =>
  `${subject} `.startsWith(`${otherSubject} `) || `${otherSubject} `.startsWith(`${subject} `)

/**
 * Ids of requests that must not be executed twice. If a response is lost and the user repeats the request, it gets the same id,
 * so that the back end can recognize it. `meaning` tells apart equal requests, such as on and off. After a request with a
 * `subject`, earlier requests about the same thing get new ids when repeated.
 */
export const requestIds = {
  of(request: unknown[], meaning?: string, subject?: string): string {
    const hash = util.sha1Hex(writeJson(request.map(toSerializable)))
    const pendingRequests = readPendingRequests()
    const earlierRequest = pendingRequests.get(hash)
    for (const [key, other] of pendingRequests) if (subject && other.about && areRelated(subject, other.about)) pendingRequests.delete(key)
    const id = earlierRequest && earlierRequest.meaning === meaning ? earlierRequest.id : util.uuidV4()
    storeRequests(pendingRequests.set(hash, { id, time: Date.now(), meaning, about: subject }))
    return id
  },

  /** The result is known, so an equal request gets a new id from now on. */
  markCompleted(id: string) {
    storeRequests(new Map([...readPendingRequests()].filter(([, request]) => request.id !== id)))
  },
}
