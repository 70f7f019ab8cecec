import { observableRef, observableShallow } from 'mobx'
import type { Manner } from '../../core/BaseController'

export const scopeList = [
  { name: '本人及下属', value: '1' },
  { name: '只看本人', value: '2' },
  { name: '查看下属', value: '3' },
] as const
type Scope = (typeof scopeList)[number]

/** Figures of the people whom the user has chosen. Those of the last choice stay until the new ones have come. */
export class ScopedFigures<T> {
  @observableRef accessor scope: Scope = scopeList[0]
  /** null until the first answer. */
  @observableShallow accessor figures: T[] | null = null
  @observableRef private accessor shownScope: Scope = scopeList[0]
  private lastAsked = 0
  private lastShown = 0

  /** `ask` answers null when there is nothing new. */
  constructor(private readonly ask: (request: { params: { type: string } }) => Promise<T[] | null>) {}

  /** What is shown still belongs to another choice. */
  get isOutdated() {
    return this.scope !== this.shownScope
  }

  /** Answers whether new figures have come. */
  read = async (options: Manner = {}): Promise<boolean> => {
    const { scope } = this
    const turn = ++this.lastAsked
    const figures = await this.ask({ ...options, params: { type: scope.value } })
    if (figures && scope === this.scope && turn > this.lastShown) {
      this.figures = figures
      this.shownScope = scope
      this.lastShown = turn
    }
    return figures !== null
  }

  choose = (scope: Scope) => {
    this.scope = scope
    return this.read()
  }
}
