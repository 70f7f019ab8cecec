/*
 * Turns plain text lines into the shop's categories and goods, and searches them. The lines are
 * read in order, so goods belong to the category line read last before them, and their SKUs are
 * combined from the dimensions the line names. Stock, sales and flags are computed from the id, so
 * new catalogues start out alike. Goods are handed out by reference: when Shop lowers stock or
 * raises sales, later searches see it.
 */
import dayjs from 'dayjs'
import { formatTime } from '../shared/times'
import { dimensions, goodsByCategory, offShelfGoods, scarceGoods, soldOutGoods } from './goodsRows'

export interface GoodsCategory {
  id: number
  pid: number
  name: string
  shape: string
}

export interface Sku {
  id: number
  /** Ids of the chosen values, one per dimension. */
  code: string
  name: string
  /** In fen, like every price of the shop. */
  price: number
  stock: number
}

export interface Goods {
  id: number
  idCategory: number
  name: string
  word: string
  shape: string
  descript: string
  price: number
  marketingPrice: number
  expressFee: number
  /** Stock of goods without SKUs. Otherwise, each SKU has its own. */
  ownStock: number
  tree: { k: string; k_s: string; v: { id: number; name: string }[] }[]
  skus: Sku[]
  salesVolume: number
  isOnSale: boolean
  isHot: boolean
  isNew: boolean
  createTime: string
}

/**
 * As soon as goods have SKUs, ownStock is ignored here, although goodsFrom fills it in for them
 * too.
 */
export const stockOf = ({ skus, ownStock }: Goods) => (skus.length ? skus.reduce((sum, { stock }) => sum + stock, 0) : ownStock)

/**
 * The position of a dimension gives the tens of its value ids: the second value of the third
 * dimension gets 32. Reordering the dimensions therefore changes the ids and the SKU codes built
 * from them.
 */
const dimensionNames = Object.keys(dimensions)

/** Returns the dimensions of goods, and a SKU for each combination. With several dimensions, the last combination is not sold. */
function createSpecifications(goodsId: number, names: string[], price: number, stock: number) {
  const tree = names.map((k, index) => ({
    k,
    k_s: `s${index + 1}`,
    v: dimensions[k]!.map(([name], valueIndex) => ({ id: (dimensionNames.indexOf(k) + 1) * 10 + valueIndex + 1, name })),
  }))
  // Each dimension multiplies the choices by its values, so 2 values and then 3 give 6. That needs
  // one empty choice to start from. Without dimensions the list starts empty, or such goods would
  // get a nameless SKU.
  let choices: { ids: number[]; names: string[]; surcharge: number }[] = names.length ? [{ ids: [], names: [], surcharge: 0 }] : []
  for (const { k, v } of tree)
    choices = choices.flatMap((choice) =>
      v.map(({ id, name }, index) => ({
        ids: [...choice.ids, id],
        names: [...choice.names, name],
        surcharge: choice.surcharge + dimensions[k]![index]![1],
      })),
    )
  if (names.length > 1) choices.pop()
  // Surcharges are percentages that add up before they are applied: 5 and 10 on 2000 fen give 2000
  // * 115 / 100 = 2300. Goods 101 get SKU ids from 10101, and their third SKU is sold out because
  // (101 + 2) % 5 is 3.
  const skus = choices.map(
    ({ ids, names: valueNames, surcharge }, index): Sku => ({
      id: goodsId * 100 + index + 1,
      code: ids.join(','),
      name: valueNames.join(' '),
      price: Math.round((price * (100 + surcharge)) / 100),
      stock: (goodsId + index) % 5 === 3 ? 0 : stock + index * 3,
    }),
  )
  return { tree, skus }
}

function readCatalogue() {
  const categories: GoodsCategory[] = []
  const goods: Goods[] = []
  let topCategoryId = 0
  for (const line of goodsByCategory.trim().split('\n')) {
    const [mark, name, shape = ''] = line.split(' ') as [string, string, string?]
    const id = categories.length + 1
    if (mark === '#') {
      topCategoryId = id
      categories.push({ id, pid: 0, name, shape: 'box' })
      continue
    }
    if (mark === '##') {
      // The last category is the top one only until its first subcategory is added, so just that
      // one replaces the shape "box".
      if (categories.at(-1)!.id === topCategoryId) categories.at(-1)!.shape = shape
      categories.push({ id, pid: topCategoryId, name, shape })
      continue
    }
    // Ids follow the order of the lines from 101. A line inserted in the middle shifts all later
    // ids, and with them the stock, flags and sales derived from them.
    goods.push(goodsFrom(line, 101 + goods.length, categories.at(-1)!))
  }
  return { categories, goods }
}

function goodsFrom(line: string, id: number, { id: idCategory, shape }: GoodsCategory): Goods {
  const [name, word, yuan, ...rest] = line.split(' ') as [string, string, string, ...string[]]
  // The description is the last word and must be taken off before the remaining words are read as
  // dimensions.
  const descript = rest.pop()!
  // Rounding is needed because 19.99 * 100 gives 1998.9999999999998.
  const price = Math.round(Number(yuan) * 100)
  // Ordinary stock lies between 12 and 191. For id 101 it is 12 + 3737 % 180 = 149.
  const stock = soldOutGoods.includes(name) ? 0 : scarceGoods.includes(name) ? 2 : 12 + ((id * 37) % 180)
  const { tree, skus } = createSpecifications(
    id,
    rest.filter((dimension) => dimension !== '-'),
    price,
    stock,
  )
  // The SKUs after the first were given index * 3 on top of the stock, so sold-out goods have to
  // be set back to 0.
  if (stock === 0) for (const sku of skus) sku.stock = 0
  return {
    id,
    idCategory,
    name,
    word,
    shape,
    descript,
    price: skus[0]?.price ?? price,
    marketingPrice: id % 3 === 2 || price < 100 ? 0 : Math.round(price * 1.25),
    expressFee: shape === 'scales' || id % 2 ? 0 : 800,
    ownStock: stock,
    tree,
    skus,
    salesVolume: (id * 7919) % 3000,
    isOnSale: !offShelfGoods.includes(name),
    isHot: id % 6 === 5,
    isNew: id % 7 === 4,
    createTime: formatTime(dayjs().subtract((id * 11) % 200, 'day')),
  }
}

const comparators: Record<string, (a: Goods, b: Goods) => number> = {
  sales_volume: (a, b) => b.salesVolume - a.salesVolume,
  // Equal flags subtract to 0, so the comparison goes on to the creation time, latest first.
  is_new: (a, b) => Number(b.isNew) - Number(a.isNew) || b.createTime.localeCompare(a.createTime),
}

/** The shop's categories and goods, with their search. */
export class Catalogue {
  readonly categories: GoodsCategory[]
  readonly goods: Goods[]

  constructor() {
    const { categories, goods } = readCatalogue()
    this.categories = categories
    this.goods = goods
  }

  /**
   * Compares as text, so that numbers from a body and strings from a path both match.
   */
  goodsWith = (id: unknown) => this.goods.find((goods) => String(goods.id) === String(id))

  /** Finds goods on sale by keywords and category. A category includes its subcategories. */
  find({ key, idCategoryId, orderByColumn, isAsc }: Record<string, string | undefined>): Goods[] {
    // An empty key becomes one empty word, which each text includes, so it excludes nothing.
    const words = (key ?? '').trim().toLowerCase().split(/\s+/)
    const categoryIds = this.categories.filter(({ id, pid }) => [id, pid].includes(Number(idCategoryId))).map(({ id }) => id)
    const foundGoods = this.goods.filter(
      (goods) =>
        goods.isOnSale &&
        (!idCategoryId || categoryIds.includes(goods.idCategory)) &&
        words.every((word) => `${goods.name}${goods.descript}`.toLowerCase().includes(word)),
    )
    // Sorting in place is harmless to the catalogue's own order, as filter has returned a new
    // array.
    if (orderByColumn === 'price') return foundGoods.sort((a, b) => (a.price - b.price) * (isAsc === 'desc' ? -1 : 1))
    const compare = comparators[orderByColumn ?? '']
    return compare ? foundGoods.sort(compare) : foundGoods
  }
}
