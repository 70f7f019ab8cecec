import { createBackEnd } from './createBackEnd'
import type { User } from './people'
import { createWorld } from './World'

/** Creates a back end with a logged-in user. `request` sends a request of this user, and throws if it is refused. */
export function openBackEnd(nickname: string) {
  const world = createWorld([location.origin])
  const backEnd = createBackEnd(world)
  const user = world.people.users.find((candidate) => candidate.nickname === nickname) as User
  world.sessions.set('token', user)
  const request = async (path: string, body?: BodyInit) => {
    const { code, msg, data } = await (
      await backEnd.request(path, { method: body ? 'POST' : 'GET', body, headers: { token: 'token' } })
    ).json()
    if (code !== 200) throw new Error(msg)
    return data
  }
  return { world, user, request }
}
