import type { MiddlewareHandler } from 'hono'

/** What has been done under an id is not done again: it gets the answer of the first time. */
export function answeringOnce(): MiddlewareHandler {
  const done = new Map<string, Promise<Response>>()
  return async (context, next) => {
    const id = context.req.query('requestId')
    if (!id) return next()
    const earlier = done.get(id)
    if (earlier) return (await earlier).clone()
    const answer = next().then(() => context.res.clone())
    done.set(id, answer)
    const first = await answer
    // The cause of a refusal, or of a crash, can be gone by the next time.
    if (!first.ok || (await first.clone().json()).code !== 200) done.delete(id)
  }
}
