import { expect, test } from 'vitest'
import { openBackEnd } from '../testBackEnd'

test('the login history begins with the latest login, even after signing out or removing an entry', async () => {
  const { world, user: seller, request } = openBackEnd('陈雨晴')
  const { agent, director, clerk } = world.people.team
  const readHistory = async () => (await request('/publicApi/login/getLoginHistory')).map(({ nickName }: { nickName: string }) => nickName)
  const logIn = ({ mobile, password }: typeof clerk) =>
    request('/publicApi/login/password', JSON.stringify({ phoneNumber: mobile, password }))

  await logIn(clerk)
  world.sessions.clear()
  expect(await readHistory()).toEqual([clerk, seller, agent, director].map(({ nickname }) => nickname))
  await request('/publicApi/login/removeHistory', JSON.stringify({ mobile: agent.mobile }))
  expect(await readHistory()).toEqual([clerk, seller, director].map(({ nickname }) => nickname))
  await logIn(agent)
  expect(await readHistory()).toEqual([agent, clerk, seller, director].map(({ nickname }) => nickname))
})
