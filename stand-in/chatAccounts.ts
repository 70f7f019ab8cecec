/*
 * Answers two requests with chat ids and signatures, one for the list of seats and one for the
 * requesting user, both signed for the same `validSeconds`.
 */
import { Hono } from 'hono'
import { seats } from './chat'
import { respond, userOf } from './shared/responses'
import type { Area } from './World'

/**
 * One week, 604,800 seconds. The expiry below adds it to the current Unix time, so the announced
 * end fits the signature.
 */
const validSeconds = 7 * 24 * 3600

/** Account ids and signatures to log in to the chat service. */
export const chatAccounts: Area = (world) =>
  new Hono()
    .get('/publicApi/standIn/serviceSeats', (context) =>
      respond(
        context,
        seats.map(({ userID }) => ({ imAccountNo: userID, imUserSig: world.chat.signatureFor(userID, validSeconds) })),
      ),
    )
    .post('/appapi/appUser/getImToken', (context) => {
      const { imUserId } = userOf(world, context)
      return respond(context, {
        imAccountNo: imUserId,
        imAccountSig: world.chat.signatureFor(imUserId, validSeconds),
        imAccountSigExpire: String(Math.floor(Date.now() / 1000) + validSeconds),
      })
    })
