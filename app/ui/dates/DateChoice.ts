import { observable } from 'mobx'
import { now } from '../../core/helpers/now'

const units = ['年', '月', '日', '时', '分']
/** How many units the user chooses for each precision, beginning with the year. */
const unitCounts = { year: 1, month: 2, day: 3, minute: 5 }
export type DatePrecision = keyof typeof unitCounts

/** Year, month, day, hour, minute and second. */
const partsOf = (date: Date) => [
  date.getFullYear(),
  date.getMonth() + 1,
  date.getDate(),
  date.getHours(),
  date.getMinutes(),
  date.getSeconds(),
]

export interface DateColumn {
  unit: string
  first: number
  last: number
  value: number
}

/**
 * A date that the user chooses part by part. A part is adjusted if the month is too short for it, or if the date is beyond `min`
 * or `max`. The user's choice is kept, and applies again once another month or year allows it.
 */
export class DateChoice {
  @observable private accessor chosenParts: number[]
  private readonly earliest: number[]
  private readonly latest: number[]

  constructor(
    private readonly precision: DatePrecision,
    { start = now().toDate(), min, max }: { start?: Date; min: Date; max: Date },
  ) {
    this.chosenParts = partsOf(start)
    this.earliest = partsOf(min)
    this.latest = partsOf(max)
  }

  private get parts() {
    const adjustedParts: number[] = []
    return this.chosenParts.map((chosenPart, index) => {
      const [year = 0, month = 0] = adjustedParts
      const isAtBound = (bound: number[]) => adjustedParts.every((adjustedPart, partIndex) => adjustedPart === bound[partIndex])
      const first = isAtBound(this.earliest) ? this.earliest[index]! : [0, 1, 1, 0, 0, 0][index]!
      const last = isAtBound(this.latest) ? this.latest[index]! : [0, 12, new Date(year, month, 0).getDate(), 23, 59, 59][index]!
      const value = Math.min(Math.max(chosenPart, first), last)
      adjustedParts.push(value)
      return { first, last, value }
    })
  }

  get columns(): DateColumn[] {
    const shownUnits = units.slice(0, unitCounts[this.precision])
    return shownUnits.map((unit, index) => ({ unit, ...this.parts[index]! }))
  }

  get date(): Date {
    const [year, month, ...dayAndTime] = this.parts.map(({ value }) => value)
    return new Date(year!, month! - 1, ...dayAndTime)
  }

  /** Changes one column. Resets the seconds, which have no column. */
  turn(index: number, value: number) {
    this.chosenParts[index] = value
    this.chosenParts[5] = 0
  }
}
