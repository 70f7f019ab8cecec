import type { MiddlewareHandler } from 'hono'

/** Handles each request id only once. If the app repeats a request, it gets the first response again. */
export function handleRequestsOnce(): MiddlewareHandler {
  const done = new Map<string, Promise<Response>>()
  return async (context, next) => {
    const id = context.req.query('requestId')
    if (!id) return next()
    const earlier = done.get(id)
    if (earlier) return (await earlier).clone()
    const answer = next().then(() => context.res.clone())
    done.set(id, answer)
    const first = await answer
    // A failed request may be tried again, because the cause may be gone by then.
    if (!first.ok || (await first.clone().json()).code !== 200) done.delete(id)
  }
}
