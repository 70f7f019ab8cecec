import { observable, observableRef } from 'mobx'
import type { ListModel, SkuModel, VModel } from '../../../records/shop'

type Choice = (VModel['id'] | undefined)[]

/** The selected variant of a product: one value per dimension, such as colour and size, which together identify a SKU. */
export class Specification {
  @observableRef accessor variants: SkuModel = { tree: [], list: [] }
  /** Ids of the selected values, in the order of the dimensions. Undefined where the user has deselected one. */
  @observableRef private accessor choice: Choice = []
  @observable accessor count = 1

  /** Updates the variants after a reload. The selected one is kept if it is still sold. */
  update(offer: SkuModel) {
    const { code } = this.sku ?? {}
    this.variants = offer
    if (offer.list.some((sku) => sku.code === code)) return
    const first = offer.list.find((sku) => sku.code.split(',').length === offer.tree.length)
    const parts = first?.code.split(',') ?? []
    this.choice = offer.tree.map(({ v }, index) => v.find(({ id }) => String(id) === parts[index])?.id)
    if (code || this.sku) this.count = 1 // the selected variant has changed or is gone
  }

  get isNeeded() {
    return this.variants.list.length > 0
  }

  /** Null until a value is selected in each dimension. */
  get sku(): ListModel | null {
    return this.skuOf(this.choice)
  }

  /** The names of the selected values. */
  get name() {
    return this.variants.tree.map(({ v }, index) => v.find((value) => this.isChosen(index, value))?.name ?? '').join(' ')
  }

  isChosen = (index: number, { id }: VModel) => this.choice[index] === id

  /** Whether this value is not sold together with the other selected ones. A tap on it is ignored. */
  isImpossible = (index: number, { id }: VModel) => {
    const choice = this.choice.with(index, id)
    return isComplete(choice) && !this.skuOf(choice)
  }

  /** Selects a value, or deselects the selected one. */
  tap(index: number, value: VModel) {
    if (this.isImpossible(index, value)) return
    this.choice = this.choice.with(index, this.isChosen(index, value) ? undefined : value.id)
    this.count = 1
  }

  private skuOf(choice: Choice) {
    return (isComplete(choice) && this.variants.list.find(({ code }) => code === choice.join(','))) || null
  }
}

const isComplete = (choice: Choice) => choice.length > 0 && choice.every((id) => id !== undefined)
