import { presentLogin } from '../../../core/account/presentLogin'
import { AccountEnd } from '../../../core/events'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { app } from '../../../platform/app'
import { any } from '../../../records/mapping'

type LessonId = number | bigint | null

/**
 * Where the user is in their lessons, until the back end knows it. One place goes out after the other, so that an older one
 * never arrives last.
 */
class LearningPlaces {
  private readonly untold = new Map<LessonId, number>()
  private sending = Promise.resolve()

  constructor() {
    app.onOnline((isOnline) => isOnline && void this.send())
    AccountEnd.on(() => this.untold.clear())
  }

  /** Nothing where the back end knows best. */
  placeIn = (lessonId: LessonId) => this.untold.get(lessonId)

  /** Settles when the back end knows it, or can't be reached: then it hears of it with the next one, or once the network is back. */
  tell(lessonId: LessonId, location: number) {
    this.untold.set(lessonId, location)
    return this.send()
  }

  send() {
    const login = presentLogin()
    this.sending = this.sending.then(async () => {
      for (const [lessonId, location] of this.untold) {
        const params = { lessonId, location }
        const { code } = await QLYNetwork.request(any, '/appapi/course/recordReport', { method: 'post', home: true, params, login })
        if (code !== null && this.untold.get(lessonId) === location) this.untold.delete(lessonId)
      }
    })
    return this.sending
  }
}
export const learningPlaces = new LearningPlaces()
