import { expect, test } from 'vitest'
import { openBackEnd } from '../testBackEnd'

test('the login history begins with the latest login, even after a sign-out or a removal', async () => {
  const { world, user: seller, ask } = openBackEnd('陈雨晴')
  const { agent, director, clerk } = world.people.team
  const readHistory = async () => (await ask('/publicApi/login/getLoginHistory')).map(({ nickName }: { nickName: string }) => nickName)
  const logIn = ({ mobile, password }: typeof clerk) => ask('/publicApi/login/password', JSON.stringify({ phoneNumber: mobile, password }))

  await logIn(clerk)
  world.sessions.clear()
  expect(await readHistory()).toEqual([clerk, seller, agent, director].map(({ nickname }) => nickname))
  await ask('/publicApi/login/removeHistory', JSON.stringify({ mobile: agent.mobile }))
  expect(await readHistory()).toEqual([clerk, seller, director].map(({ nickname }) => nickname))
  await logIn(agent)
  expect(await readHistory()).toEqual([agent, clerk, seller, director].map(({ nickname }) => nickname))
})
