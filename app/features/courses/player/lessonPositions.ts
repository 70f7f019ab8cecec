import { loginSignal } from '../../../core/account/loginSignal'
import { AccountEnd } from '../../../core/events'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { app } from '../../../platform/app'
import { any } from '../../../records/mapping'

type LessonId = number | bigint | null

/**
 * Positions in lessons that the back end has not saved yet. They are sent one after the other, so that an older position
 * never arrives last.
 */
class LessonPositions {
  private readonly unsaved = new Map<LessonId, number>()
  private sending = Promise.resolve()

  constructor() {
    app.onOnline((isOnline) => isOnline && void this.send())
    AccountEnd.on(() => this.unsaved.clear())
  }

  /** Returns the unsaved position in a lesson. Undefined if the back end has the latest one. */
  unsavedPosition = (lessonId: LessonId) => this.unsaved.get(lessonId)

  /** Resolves once the request has ended. An unsaved position is sent again with the next one, or when back online. */
  save(lessonId: LessonId, location: number) {
    this.unsaved.set(lessonId, location)
    return this.send()
  }

  send() {
    const login = loginSignal()
    this.sending = this.sending.then(async () => {
      for (const [lessonId, location] of this.unsaved) {
        const params = { lessonId, location }
        const { code } = await QLYNetwork.request(any, '/appapi/course/recordReport', { method: 'post', home: true, params, login })
        if (code !== null && this.unsaved.get(lessonId) === location) this.unsaved.delete(lessonId)
      }
    })
    return this.sending
  }
}
export const lessonPositions = new LessonPositions()
