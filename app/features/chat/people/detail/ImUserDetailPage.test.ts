/*
 * Checks which percentages the page of a group member shows for complete, partial and failed
 * ratings.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, waitUntilLoaded } from '../../../../../test/app'
import { pushNamed } from '../../../../core/pages/navigator'
import { GroupUserListData } from '../../../../records/chatMembers'

// The average comes first, then the three scores. (100 + 99 + 99) / 3 is cut to 99. If one score
// is missing, avgScore is shown instead, and missing scores count as 100%.
test.each([
  { scores: { scoreFw: 100, scoreXy: 99, scoreZy: 99 }, shown: ['99%', '100%', '99%', '99%'] },
  { scores: { scoreFw: 80, avgScore: 70 }, shown: ['70%', '80%', '100%', '100%'] },
  { scores: null, shown: ['--', '--', '--', '--'] },
])('shows how a member is rated: $shown', async ({ scores, shown }) => {
  const path = '/appapi/agent/im/findAvgScore'
  await openApp(null)
  answerInstead({ path, body: scores ? envelope(scores) : envelope(null, 500, '服务繁忙') })
  void pushNamed('/imUserDetail', { args: GroupUserListData.create({ userId: 'u1004', userType: '7', tagType: '3' }) })
  await expect.element(page.getByRole('heading', { name: '法务' })).toBeVisible()
  await waitUntilLoaded()
  // The nickname matches the selector too, but none is given here, so its empty text is filtered
  // out.
  const readFigures = () => [...document.querySelectorAll('header strong, dd')].map(({ textContent }) => textContent).filter(Boolean)
  await expect.poll(readFigures).toEqual(shown)
})
