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
  private readonly pendingPositions = new Map<LessonId, number>()
  private sendQueue = Promise.resolve()

  constructor() {
    app.onOnline((isOnline) => isOnline && void this.send())
    AccountEnd.on(() => this.pendingPositions.clear())
  }

  /** Returns the unsaved position in a lesson. Undefined if the back end has the latest one. */
  unsavedPosition = (lessonId: LessonId) => this.pendingPositions.get(lessonId)

  /** Resolves once the request has ended. If it fails, the position is sent again with the next position, or when back online. */
  save(lessonId: LessonId, location: number) {
    this.pendingPositions.set(lessonId, location)
    return this.send()
  }

  send() {
    const login = loginSignal()
    this.sendQueue = this.sendQueue.then(async () => {
      for (const [lessonId, location] of this.pendingPositions) {
        const params = { lessonId, location }
        const { code } = await QLYNetwork.request(any, '/appapi/course/recordReport', { method: 'post', home: true, params, login })
        if (code !== null && this.pendingPositions.get(lessonId) === location) this.pendingPositions.delete(lessonId)
      }
    })
    return this.sendQueue
  }
}
export const lessonPositions = new LessonPositions()
