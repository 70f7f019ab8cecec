import { observable, observableRef } from 'mobx'
import type { BaseController, Manner } from '../../../core/BaseController'
import type { Kind } from '../../../records/mapping'
import { showMode } from '../shared/showMode'

/** A year, and a month as 03; null leaves them to the back end. */
export interface Period {
  year?: string | null
  month?: string | null
}

/** One answer of the board, and the time that it is of. What has been shown stays until another answer has come. */
export class BoardFigures<Answer> {
  @observableRef accessor data: Answer | null = null
  @observableRef accessor period: Period
  /** What is shown is not yet of the time that was chosen. */
  @observable accessor isOutdated = false
  @observable private accessor hasFailed = false
  private shownPeriod: Period
  private run = 0

  constructor(
    private readonly owner: BaseController,
    private readonly kind: Kind<Answer>,
    private readonly path: string,
    start: Period = {},
  ) {
    this.period = this.shownPeriod = start
  }

  /** Nothing has ever come, and the last try has ended. */
  get isMissing() {
    return this.hasFailed && this.data === null
  }

  load = async (options: Manner = {}) => {
    const run = ++this.run
    const { period } = this
    const params = { showMode: showMode(), ...period }
    const { succeeded, result } = await this.owner.getRequest(this.kind, this.path, { params, ...options })
    if (run !== this.run) return
    this.isOutdated = false
    this.hasFailed = !succeeded
    if (succeeded) this.shownPeriod = period
    else this.period = this.shownPeriod
    if (result) this.data = result
  }

  choose = (choice: Period) => {
    this.period = { ...this.period, ...choice }
    this.isOutdated = this.data !== null
    return this.load()
  }
}
