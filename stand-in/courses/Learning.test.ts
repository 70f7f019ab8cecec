/*
 * Reports the videos of one course as watched, one after another, and compares the rate and status
 * after each with the expected texts.
 */
import { expect, test } from 'vitest'
import { createPeople } from '../people'
import { Catalog } from './Catalog'
import { lessonsOf } from './chapters'

test('a course reaches 100% only when it is finished', () => {
  const { learning, courses } = new Catalog()
  const { seller } = createPeople().team
  const course = courses[9]!
  const films = lessonsOf(course.id).filter(({ kind }) => kind === 'video')
  // The order counts, since each rate includes the videos before it: 30 of 225 seconds, then 90,
  // 180 and 225.
  const rates = films.map((film) => {
    learning.report(seller, course, film, film.seconds)
    const [{ learningRate, learnStatus }] = learning.records(seller, '') as [ReturnType<typeof learning.records>[0]]
    return [learningRate, learnStatus]
  })
  expect(rates).toEqual([
    ['13%', '学习中'],
    ['40%', '学习中'],
    ['80%', '学习中'],
    ['100%', '已学完'],
  ])
})
