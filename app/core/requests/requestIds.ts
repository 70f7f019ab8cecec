import { util } from '../../platform/util'
import { writeJson } from '../../records/json'
import { accountStore } from '../account/accountStore'

/** What is sent once more later than this is meant anew: another remark in the same words, say. */
const sendsAgainWithinMs = 10 * 60_000

interface Sent {
  id: string
  time: number
  /** What the request was for, where the same one can do and undo. */
  meaning?: string
  /** What it changes: "cart" stands for the whole cart, "cart 5" for one thing in it. */
  about?: string
}

/**
 * What was sent lately and not answered yet. It outlives the app, as drafts do. A request goes by its hash: it can hold a
 * password.
 */
function unanswered(): Map<string, Sent> {
  const kept: [string, Sent][] = JSON.parse((accountStore.get('unanswered') as string | null) ?? '[]')
  return new Map(kept.filter(([, { time }]) => Date.now() - time < sendsAgainWithinMs))
}

function keep(requests: Map<string, Sent>) {
  void (requests.size ? accountStore.set('unanswered', JSON.stringify([...requests])) : accountStore.remove('unanswered'))
}

/** A form has no JSON of its own. A file counts by its name and size. */
const plainly = (part: unknown) =>
  part instanceof FormData ? [...part].map(([name, value]) => [name, typeof value === 'string' ? value : [value.name, value.size]]) : part

/** They are the same, or one is a part of the other. */
const overlap = (one: string, other: string) => `${one} `.startsWith(`${other} `) || `${other} `.startsWith(`${one} `)

/**
 * The ids under which goes out what must not happen twice. When its answer gets lost and the user sends the same again, the id
 * is the same too: a back end that has done it already only answers. On and then off again are two requests, told apart by
 * their `meaning`; and where requests set the same thing, each ends the one before.
 */
export const requestIds = {
  of(request: unknown[], meaning?: string, about?: string): string {
    const hash = util.sha1Hex(writeJson(request.map(plainly)))
    const sent = unanswered()
    const earlier = sent.get(hash)
    for (const [key, other] of sent) if (about && other.about && overlap(about, other.about)) sent.delete(key)
    const id = earlier && earlier.meaning === meaning ? earlier.id : util.uuidV4()
    keep(sent.set(hash, { id, time: Date.now(), meaning, about }))
    return id
  },

  /** How it ended is known: the same once more is another request. */
  settle(id: string) {
    keep(new Map([...unanswered()].filter(([, sent]) => sent.id !== id)))
  },
}
