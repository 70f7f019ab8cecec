/*
 * Turns goods, order lines, addresses and orders into the plain objects that the shop's responses
 * carry. The richer shapes build on the simpler ones: a goods detail spreads the row of the same
 * goods, and an order spreads a row for each of its lines and then replaces the price. Picture
 * addresses are put together in one place, from the first origin of the world and the exported
 * path under which the pictures are served.
 */
import type { World } from '../World'
import { type Goods, stockOf } from './Catalogue'
import { type Address, type OrderLine, orderStatuses, priceOf, type ShopOrder, stockLeft } from './Shop'

const pictureCount = 3
export const picturePath = '/publicApi/shopPictures'
/**
 * Without a `view` this is the first picture. Goods 101 with view 2 ends in
 * /publicApi/shopPictures/goods/101/2.svg.
 */
const pictureOf = ({ origins }: World, { id }: Goods, view = 1) => `${origins[0]}${picturePath}/goods/${id}/${view}.svg`

export const goodsRow = (world: World, goods: Goods) => {
  // The renamed fields are taken out so that they stay out of the response. Whatever else goods
  // contain is passed on, so a new internal field has to be listed here too.
  const { tree: _, skus: __, ownStock: ___, word: ____, shape: _____, ...facts } = goods
  return { ...facts, stock: stockOf(goods), pic: pictureOf(world, goods) }
}

/** Returns the details of goods, with their dimensions and SKUs. */
export function goodsDetail(world: World, goods: Goods) {
  const { tree, skus, price, name, descript } = goods
  // The index starts at 0 and the views at 1, so this gives views 1, 2 and 3. The detail text uses
  // the second and third, so `pictureCount` must not fall below 3.
  const pictures = Array.from({ length: pictureCount }, (_, index) => pictureOf(world, goods, index + 1))
  const detail = `<h3>${name}</h3><p>${descript}。</p><ul><li>正品保障，七天无理由退换</li><li>工作日16点前下单，当天发货</li><li>可开具增值税发票</li></ul><p><img src="${pictures[1]}" alt=""></p><p><b>购买须知</b><br>电子类商品付款后在订单里下载；定制类商品确认样稿后制作，制作后不支持退换。</p><p><img src="${pictures[2]}" alt=""></p>`
  return {
    goods: { ...goodsRow(world, goods), gallery: pictures.join(','), detail },
    sku: {
      tree,
      list: skus.map(({ id, code, price, stock }) => ({ id, code, price, stock_num: stock })),
      price,
      hide_stock: false,
      none_sku: skus.length === 0,
    },
  }
}

/**
 * Goods that are off sale show a stock of 0, whatever is left. The price is worked out by
 * `priceOf` at the time of the call, which is why `orderRow` overrides it.
 */
export const lineRow = (world: World, line: OrderLine) => ({
  id: line.id,
  idGoods: line.goods.id,
  idSku: line.sku?.id ?? null,
  name: line.goods.name,
  descript: line.goods.descript,
  skuCodeName: line.sku?.name ?? '',
  pic: pictureOf(world, line.goods),
  price: priceOf(line),
  marketingPrice: line.goods.marketingPrice,
  count: line.count,
  stock: line.goods.isOnSale ? stockLeft(line) : 0,
})

/**
 * Where province and city have the same name, it is written once: 北京市, 北京市, 朝阳区 becomes 北京市朝阳区.
 */
const fullAddressOf = ({ province, city, district, addressDetail }: Omit<Address, 'id' | 'isDefault' | 'name' | 'tel' | 'areaCode'>) =>
  `${province === city ? '' : province}${city}${district}${addressDetail}`

export const addressRow = (address: Address) => ({ ...address, wholeAddressInfo: fullAddressOf(address) })

/**
 * Orders in these states get payStatus 1, and orders in other states get 2. A cancelled order thus
 * counts as not paid.
 */
const unpaidStates = [orderStatuses.unpaid, orderStatuses.cancelled]

/**
 * The price in each item is the one kept in the order's line. It has to come after the spread of
 * `lineRow`, or the freshly computed price would win. Orders without shipping data get null in the
 * three shipping fields.
 */
export function orderRow(world: World, order: ShopOrder) {
  const { id, orderSn, status, price, lines, message, createTime, shipping } = order
  const { consignee, mobile, province, city, district, areaCode, addressDetail } = order
  return {
    id,
    orderSn,
    orderStatus: status,
    payStatus: unpaidStates.includes(status) ? 1 : 2,
    totalPrice: price.totalPrice,
    shippingAmount: price.totalExpressFee,
    couponPrice: price.couponPrice,
    realPrice: price.realPrice,
    items: lines.map((line) => ({ ...lineRow(world, line), price: line.price })),
    message,
    createTime,
    shippingSn: shipping?.sn ?? null,
    shippingExpress: shipping?.express ?? null,
    shippingTime: shipping?.time ?? null,
    consignee,
    mobile,
    province,
    city,
    district,
    areaCode,
    addressDetail,
    consigneeAddress: fullAddressOf(order),
  }
}
