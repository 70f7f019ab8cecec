/*
 * Lets a client settle a simulated payment by its id, and keeps a stream open that passes on
 * pushes to one phone.
 */
import { Hono } from 'hono'
import { streamSSE } from 'hono/streaming'
import { bodyOf, respond } from '../shared/responses'
import type { Area } from '../World'

/** Results of simulated payments, and the stream of pushes to a phone. */
export const vendors: Area = ({ payments, pushes }) =>
  new Hono()
    .post('/publicApi/simulated/payment', async (context) => {
      payments.settle(await bodyOf(context))
      return respond(context)
    })
    .get('/publicApi/simulated/pushes/:phone', (context) =>
      streamSSE(context, async (stream) => {
        const disconnect = pushes.connect(context.req.param('phone'), (data) => void stream.writeSSE({ data }))
        // Keeps the callback pending until the client leaves, because the stream ends when it
        // returns.
        await new Promise<void>((resolve) => stream.onAbort(resolve))
        disconnect()
      }),
    )
