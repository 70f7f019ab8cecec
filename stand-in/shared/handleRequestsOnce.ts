import type { MiddlewareHandler } from 'hono'

/** Handles each request id only once. If the app repeats a request, it gets the first response again. */
export function handleRequestsOnce(): MiddlewareHandler {
  const responsesById = new Map<string, Promise<Response>>()
  return async (context, next) => {
    const id = context.req.query('requestId')
    if (!id) return next()
    const earlierResponse = responsesById.get(id)
    if (earlierResponse) return (await earlierResponse).clone()
    const pendingResponse = next().then(() => context.res.clone())
    responsesById.set(id, pendingResponse)
    const response = await pendingResponse
    // A failed request may be tried again, because the cause may be gone by then.
    if (!response.ok || (await response.clone().json()).code !== 200) responsesById.delete(id)
  }
}
