import { observable, observableRef } from 'mobx'
import type { ListModel, SkuModel, VModel } from '../../../records/shop'

type Choice = (VModel['id'] | undefined)[]

/** What the user has chosen of goods: one value of each dimension, which together name what is sold. */
export class Specification {
  @observableRef accessor offer: SkuModel = { tree: [], list: [] }
  /** By the place of their dimension; undefined where the user has taken it back. */
  @observableRef private accessor choice: Choice = []
  /** How many of it. */
  @observable accessor count = 1

  /** With goods read anew, what was chosen stays chosen as long as it is sold. */
  update(offer: SkuModel) {
    const { code } = this.sku ?? {}
    this.offer = offer
    if (offer.list.some((sku) => sku.code === code)) return
    const first = offer.list.find((sku) => sku.code.split(',').length === offer.tree.length)
    const parts = first?.code.split(',') ?? []
    this.choice = offer.tree.map(({ v }, place) => v.find(({ id }) => String(id) === parts[place])?.id)
    if (code || this.sku) this.count = 1 // something else is sold now
  }

  get isNeeded() {
    return this.offer.list.length > 0
  }

  /** null while something is still to be chosen. */
  get sku(): ListModel | null {
    return this.skuOf(this.choice)
  }

  /** What the chosen values are called. */
  get name() {
    return this.offer.tree.map(({ v }, place) => v.find((value) => this.isChosen(place, value))?.name ?? '').join(' ')
  }

  isChosen = (place: number, { id }: VModel) => this.choice[place] === id

  /** Not with the rest of what is chosen: a tap on it changes nothing. */
  isImpossible = (place: number, { id }: VModel) => {
    const choice = this.choice.with(place, id)
    return isComplete(choice) && !this.skuOf(choice)
  }

  /** A second tap takes the value back. */
  tap(place: number, value: VModel) {
    if (this.isImpossible(place, value)) return
    this.choice = this.choice.with(place, this.isChosen(place, value) ? undefined : value.id)
    this.count = 1
  }

  private skuOf(choice: Choice) {
    return (isComplete(choice) && this.offer.list.find(({ code }) => code === choice.join(','))) || null
  }
}

const isComplete = (choice: Choice) => choice.length > 0 && choice.every((id) => id !== undefined)
