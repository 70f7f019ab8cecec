import { lifecycle } from '../app'

/** The app as it is while the user is in another one: in the background, until they come back. */
export async function outside<Answer>(visit: () => Promise<Answer>): Promise<Answer> {
  lifecycle.fire('paused')
  try {
    return await visit()
  } finally {
    lifecycle.fire('resumed')
  }
}
