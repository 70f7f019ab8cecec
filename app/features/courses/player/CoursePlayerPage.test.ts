/*
 * Drives the course player in a real browser against canned back-end answers, and checks the
 * video's position along with the reports that reach the back end. Where a test waits for second
 * 12, it waits for the first lesson to have loaded and moved to its saved place; acting earlier
 * would race with that seek. Answers and reports arrive asynchronously, so most checks poll. The
 * login test leaves the page out and works on the store of unsaved positions directly.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, queriesTo, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { returnToLogin } from '../../../core/account/returnToLogin'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { lessonPositions } from './lessonPositions'

const reportPath = '/appapi/course/recordReport'
const detailsPath = '/appapi/course/getLessonDetails'
const course = { courseId: 6001, title: '首次电话怎么打' }
const video = () => document.querySelector('video')
/**
 * Rounds down because a playing video has a fractional time. Without a video the result is -1, so
 * a missing element can't pass for position 0.
 */
const expectPosition = (seconds: number) => expect.poll(() => Math.floor(video()?.currentTime ?? -1)).toBe(seconds)

test('a lesson resumes at its last position, and a new one starts from the beginning', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }) // so that the position is not reported every 5 seconds
  await openApp('/course')
  await openPage('/coursePlayer', course)
  await expectPosition(12)
  expect(video()!.paused).toBe(true)
  video()!.muted = true
  await button('开始播放').click()
  // Past 13 the rounded position differs from the 12 it resumed at. At 12.8 it would still be 12,
  // and leaving would report nothing.
  await expect.poll(() => video()!.currentTime).toBeGreaterThan(13)
  expect(sentTo(reportPath)).toEqual([])
  navigator.back()
  await expect.poll(() => sentTo(reportPath)).toEqual([{ lessonId: 60011, location: expect.any(Number) }])

  await openPage('/coursePlayer', course)
  await expectPosition(sentTo(reportPath)[0].location)
  await button('第一章 要点').click()
  await button(/客户最常问的三个问题/).click()
  // The id is text here because it travels in the query string.
  await expect.poll(() => queriesTo(detailsPath).at(-1)).toEqual({ lessonId: '60012' })
  await expect.poll(() => video()?.paused).toBe(false)
  // An upper bound, since the lesson is already running and its exact second can't be known. It
  // also shows that second 12 of the previous lesson was not carried over.
  expect(video()!.currentTime).toBeLessThan(12)
  const playingVideo = video()
  await button(/客户最常问的三个问题/).click()
  // Compares identity: choosing the current lesson again must not replace the element that is
  // playing.
  expect(video()).toBe(playingVideo)
})

test('a lesson that loads after another page has opened does not start', async () => {
  await openApp('/coursePlayer', { args: course })
  await expectPosition(12)
  await button('第一章 要点').click()
  const { promise: delay, resolve: endDelay } = Promise.withResolvers<void>()
  const getFileUrl = files.url
  // Holds back only the first address that is asked for; later calls go straight through.
  vi.spyOn(files, 'url').mockImplementationOnce((address) => delay.then(() => getFileUrl(address)))
  await button(/客户最常问的三个问题/).click()
  // The load must have reached the delayed call before the other page opens, or the test would not
  // cover a late lesson.
  await expect.poll(() => files.url).toHaveBeenCalled()
  await openPage('/searchCustomers')
  endDelay()
  // Leaving second 12 for 0 shows that the late lesson has replaced the old video, so the next
  // line checks the right one.
  await expectPosition(0)
  expect(video()!.paused).toBe(true)
})

test('a finished lesson is listed as finished, and starts from the beginning next time', async () => {
  await openApp('/coursePlayer', { args: course })
  await expectPosition(12)
  video()!.muted = true
  // Half a second is left, so the lesson ends by itself soon after the start.
  video()!.currentTime = video()!.duration - 0.5
  await button('开始播放').click()
  await expect.element(page.getByText('已学完')).toBeVisible()
  await expect.poll(() => sentTo(reportPath).at(-1)).toEqual({ lessonId: 60011, location: 30 })
  navigator.back()
  await openPage('/coursePlayer', course)
  // The start button is rendered only after the player has decided whether to seek, so the 0 below
  // is the final position and not an early reading.
  await expect.element(button('开始播放')).toBeVisible()
  // The saved 30 is not below the duration minus the one-second margin, so the player skips the
  // seek.
  expect(video()!.currentTime).toBe(0)
})

test('positions are reported one at a time, and outdated ones are skipped', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  await openApp('/coursePlayer', { args: course })
  await expectPosition(12)
  const { promise: until, resolve: respond } = Promise.withResolvers<void>()
  // Only the first report is held open; the next one is answered at once.
  answerInstead({ path: reportPath, until, times: 1 })
  // Each round lets the 5-second interval fire once. 15 goes out and waits for its answer, while
  // 20 and then 25 overwrite each other as the one pending position of this lesson, so the count
  // stays at 1.
  for (const seconds of [15, 20, 25]) {
    video()!.currentTime = seconds
    vi.advanceTimersByTime(5000)
    await expect.poll(() => sentTo(reportPath)).toHaveLength(1)
  }
  respond()
  // When 15 is answered, the pending value is already 25, so the entry is kept and the next queued
  // run sends it. The last run finds nothing left.
  await expect.poll(() => sentTo(reportPath).map(({ location }) => location)).toEqual([15, 25])
})

test('a position that was not saved before the login ended is kept for the same user', async () => {
  await openApp('/searchCustomers')
  const user = StorageManager.userLoginEntity
  // Not awaited on purpose: the login signal is taken at once, but the request starts in a later
  // microtask, so the login is ended before it goes out.
  const pendingSave = lessonPositions.save(60011, 20)
  returnToLogin()
  await pendingSave
  await StorageManager.setUserDetails(user)
  // An entry is deleted only after an answer with a code, so the interrupted request leaves 20 in
  // place.
  expect(lessonPositions.unsavedPosition(60011)).toBe(20)
  await lessonPositions.send()
  expect(sentTo(reportPath)).toEqual([{ lessonId: 60011, location: 20 }])
})

test('a lesson that failed to load can be retried', async () => {
  const chapters = { list: [{ isChapter: 0, lessonList: [{ lessonId: 60011, lessonName: '导入', coursewareType: 4, learnStatus: 1 }] }] }
  await openApp('/coursePlayer', {
    args: course,
    before: () => {
      answerInstead({ path: '/appapi/course/getList', body: envelope(chapters), times: 1 })
      // Refused a single time, so the request made by the retry button gets the normal answer.
      refuseOnce(detailsPath, '服务繁忙')
    },
  })
  await expect.element(button(/1 \. 导入.*学习中/)).toBeVisible()
  await button('重试').click()
  expect(shownToasts()).toEqual(['服务繁忙'])
  // A lower bound instead of exactly 12, because the retried video may be running already.
  await expect.poll(() => video()!.currentTime).toBeGreaterThan(11)
})
