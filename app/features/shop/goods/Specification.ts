import { observable, observableRef } from 'mobx'
import type { ListModel, SkuModel, VModel } from '../../../records/shop'

type ValueIds = (VModel['id'] | undefined)[]

/** The selected variant of a product: one value per dimension, such as colour and size, which together identify a SKU. */
export class Specification {
  @observableRef accessor variants: SkuModel = { tree: [], list: [] }
  /** Ids of the selected values, in the order of the dimensions. Undefined where the user has deselected one. */
  @observableRef private accessor selectedIds: ValueIds = []
  @observable accessor count = 1

  /** Updates the variants after a reload. The selected one is kept if it is still sold. */
  update(variants: SkuModel) {
    const { code } = this.sku ?? {}
    this.variants = variants
    if (variants.list.some((sku) => sku.code === code)) return
    const firstSku = variants.list.find((sku) => sku.code.split(',').length === variants.tree.length)
    const firstSkuValueIds = firstSku?.code.split(',') ?? []
    this.selectedIds = variants.tree.map(({ v }, index) => v.find(({ id }) => String(id) === firstSkuValueIds[index])?.id)
    if (code || this.sku) this.count = 1 // the selected variant has changed or is gone
  }

  get hasVariants() {
    return this.variants.list.length > 0
  }

  /** Null until a value is selected in each dimension. */
  get sku(): ListModel | null {
    return this.skuOf(this.selectedIds)
  }

  /** The names of the selected values. */
  get name() {
    return this.variants.tree.map(({ v }, index) => v.find((value) => this.isChosen(index, value))?.name ?? '').join(' ')
  }

  isChosen = (index: number, { id }: VModel) => this.selectedIds[index] === id

  /** Whether this value is not sold together with the other selected ones. A tap on it is ignored. */
  isImpossible = (index: number, { id }: VModel) => {
    const newSelectedIds = this.selectedIds.with(index, id)
    return isComplete(newSelectedIds) && !this.skuOf(newSelectedIds)
  }

  /** Selects a value, or deselects the selected one. */
  tap(index: number, value: VModel) {
    if (this.isImpossible(index, value)) return
    this.selectedIds = this.selectedIds.with(index, this.isChosen(index, value) ? undefined : value.id)
    this.count = 1
  }

  private skuOf(valueIds: ValueIds) {
    return (isComplete(valueIds) && this.variants.list.find(({ code }) => code === valueIds.join(','))) || null
  }
}

const isComplete = (valueIds: ValueIds) => valueIds.length > 0 && valueIds.every((id) => id !== undefined)
