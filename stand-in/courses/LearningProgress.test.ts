/*
 * Reports each video of a course as watched to its end and checks the course's rate and status
 * after every step.
 */
import { expect, test } from 'vitest'
import { createPeople } from '../people'
import { Catalog } from './Catalog'
import { lessonsOf } from './chapters'

test('a course reaches 100% only when it is finished', () => {
  const { progress, courses } = new Catalog()
  const { seller } = createPeople().team
  // The first seven courses start with example progress, so index 9 gives an untouched one.
  const course = courses[9]!
  const videos = lessonsOf(course.id).filter(({ kind }) => kind === 'video')
  const rates = videos.map((video) => {
    progress.report(seller, course, video, video.seconds)
    const [{ learningRate, learnStatus }] = progress.records(seller, '') as [ReturnType<typeof progress.records>[0]]
    return [learningRate, learnStatus]
  })
  // 30 of 225 seconds are 13.3%, which is rounded down.
  expect(rates).toEqual([
    ['13%', '学习中'],
    ['40%', '学习中'],
    ['80%', '学习中'],
    ['100%', '已学完'],
  ])
})
