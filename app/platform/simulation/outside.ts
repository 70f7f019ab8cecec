import { lifecycle } from '../app'

/** Runs `visit` as if the user were in another app, with this one in the background. */
export async function outside<Answer>(visit: () => Promise<Answer>): Promise<Answer> {
  lifecycle.fire('paused')
  try {
    return await visit()
  } finally {
    lifecycle.fire('resumed')
  }
}
