/*
 * Lists the card codes that a user owns and lets users redeem codes for included uses. Example
 * codes are made once for every user when the routes are created, and all requests share that
 * list. Redeeming marks the code in the list and adds the uses to the account of whoever redeems
 * it, who needn't be the owner.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { personName, type User } from '../people'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { formatTime } from '../shared/times'
import type { Studio } from './Studio'

interface CardCode {
  id: number
  ownerId: string
  redeemCode: string
  useStatus: 0 | 1
  useNickname?: string
  usePhoneNumber?: string
  useTime?: string
}

const codesPerUser = 14
/**
 * Leaves out I, O, 0 and 1, which are easily confused. 32 characters remain.
 */
const letters = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
/** Returns a code that is the same at every start. */
function createCodeText(seed: number) {
  // A linear congruential generator. Math.imul keeps the product within 32 bits, where an ordinary
  // product would lose its low digits. The letter is taken from the upper half of the state,
  // because the low bits of such a generator repeat after few steps.
  let state = seed
  const nextLetter = () => {
    state = Math.imul(state, 1103515245) + 12345
    return letters[(state >>> 16) % letters.length]
  }
  return Array.from({ length: 4 }, () => Array.from({ length: 4 }, nextLetter).join('')).join('-')
}

function createExampleCodes({ userId }: User, userIndex: number): CardCode[] {
  return Array.from({ length: codesPerUser }, (_, index): CardCode => {
    // Also the seed of the code. The fourth code of the second user gets 203. Ids stay distinct as
    // long as a user has at most 100 codes.
    const id = (userIndex + 1) * 100 + index
    const code = { id, ownerId: userId, redeemCode: createCodeText(id) }
    // Indexes 2, 5, 8 and 11 are already used. Of these, 5 and 11 show a nickname, 2 and 8 a
    // masked number such as 138****1202.
    if (index % 3 !== 2) return { ...code, useStatus: 0 }
    const redeemer = index % 2 ? { useNickname: personName('cardUser', index) } : { usePhoneNumber: `138****${1200 + index}` }
    return { ...code, useStatus: 1, ...redeemer, useTime: formatTime(dayjs().subtract(index, 'day').hour(15)) }
  })
}

/** Codes that users can give away. Redeeming a code adds uses of all services. */
export function cardCodes(studio: Studio) {
  const { world } = studio
  const codes = world.people.users.flatMap(createExampleCodes)
  return new Hono()
    .post('/appapi/humanCardRecord/getMyCardRecord', async (context) => {
      const { userId } = userOf(world, context)
      const ownCodes = codes.filter(({ ownerId }) => ownerId === userId)
      return respond(context, pageWithCounts(ownCodes, await bodyOf(context)))
    })
    .post('/appapi/humanCardRecord/useCardRecord', async (context) => {
      const { redeemCode } = await bodyOf(context)
      const code = codes.find((candidate) => candidate.redeemCode === redeemCode)
      if (!code) return refuse(context, '卡密不存在，请核对后重试')
      if (code.useStatus) return refuse(context, '该卡密已被使用')
      const user = userOf(world, context)
      // Nothing is awaited between the check above and this mark, so two requests at once can't
      // both redeem the code.
      Object.assign(code, { useStatus: 1, useNickname: user.nickname, useTime: formatTime() })
      studio.accountOf(user).addUses({ 1: 1, 2: 5, 3: 1, 5: 20 })
      return respond(context, null, { msg: '兑换成功' })
    })
}
