/*
 * Keeps orders and accounts in memory and leads an order from creation to shipping or
 * cancellation. Creating it reserves stock and coupon, paying counts the sales and starts a timer
 * for shipping, and cancelling gives stock and coupon back. Lines refer to the catalogue's own
 * goods and SKU objects, so each cart and order sees the current stock. Creating an order doesn't
 * test its lines: whoever wants the limits enforced calls check or findFault first.
 */
import type { User } from '../people'
import { Refusal } from '../shared/refusals'
import { formatTime, runLater } from '../shared/times'
import type { World } from '../World'
import { Catalogue, type Goods, type Sku, stockOf } from './Catalogue'
import { type Coupon, couponStatuses, couponStatusOf, createExampleCoupons } from './coupons'

export interface Address {
  id: number
  name: string
  tel: string
  province: string
  city: string
  district: string
  areaCode: string
  addressDetail: string
  isDefault: boolean
}

/** A row of the cart or of an order. */
export interface OrderLine {
  id: number
  goods: Goods
  sku: Sku | null
  count: number
}

/**
 * The example orders count through 1 to 7 and treat numbers from shipped upwards as shipped, so
 * the values must stay consecutive and in this order.
 */
export const orderStatuses = { unpaid: 1, paid: 2, shipped: 3, done: 4, cancelled: 5, beingRefunded: 6, refunded: 7 }

export interface ShopOrder {
  id: number
  orderSn: string
  /** Numbers of all payments that were started for the order. */
  paymentNos: string[]
  /** null for a customer's order, which the staff can open from the chat. */
  user: User | null
  status: number
  /**
   * The added price is that of one piece at the time of ordering, kept apart from the price of the
   * goods.
   */
  lines: (OrderLine & { price: number })[]
  price: OrderPrice
  coupon: Coupon | null
  message: string
  consignee: string
  mobile: string
  province: string
  city: string
  district: string
  areaCode: string
  addressDetail: string
  createTime: string
  shipping: { sn: string; express: string; time: string } | null
}

export interface OrderPrice {
  totalPrice: number
  totalExpressFee: number
  couponPrice: number
  realPrice: number
}

/** A user's data in the shop. */
export interface ShopAccount {
  cart: OrderLine[]
  coupons: Coupon[]
  addresses: Address[]
  /** Ids of goods, the latest first. */
  favourites: number[]
}

const shippingDelayMs = 90_000

export const priceOf = ({ goods, sku }: Pick<OrderLine, 'goods' | 'sku'>) => sku?.price ?? goods.price
/**
 * A SKU with stock 0 must count as sold out. With || instead of ??, the sum of all SKUs would be
 * returned for it.
 */
export const stockLeft = ({ goods, sku }: Pick<OrderLine, 'goods' | 'sku'>) => sku?.stock ?? stockOf(goods)

/** The shop with its orders, and the users' accounts. */
export class Shop {
  readonly catalogue = new Catalogue()
  /** The newest first. */
  readonly orders: ShopOrder[] = []
  /**
   * The key is the user object itself, so an equal copy of a user would get a new account.
   */
  private readonly accounts = new Map<User, ShopAccount>()
  private lastId = 40_000

  constructor(readonly world: World) {}

  /**
   * Orders, cart lines, addresses and coupons share this counter, so their ids don't overlap. As
   * an arrow function it keeps its this when createExampleCoupons receives it as an argument.
   */
  nextId = () => ++this.lastId

  /** The user who is the shop's customer service. */
  get service() {
    return this.world.people.team.clerk
  }

  /**
   * Creates the account at the first request for it and returns the same object from then on, so
   * callers may change it directly.
   */
  accountOf(user: User): ShopAccount {
    let account = this.accounts.get(user)
    if (!account) {
      account = this.createAccount(user)
      this.accounts.set(user, account)
    }
    return account
  }

  private createAccount({ nickname, mobile }: User): ShopAccount {
    // These three goods must exist in the catalogue, as their SKUs are read below. Favourites with
    // an unknown id are merely left out.
    const cartGoods = [103, 122, 126].map((id) => this.catalogue.goodsWith(id)!)
    const commonFields = { name: nickname, tel: mobile, province: '上海市', city: '上海市' }
    return {
      cart: cartGoods.map((goods, index) => ({ id: this.nextId(), goods, sku: goods.skus[0] ?? null, count: index + 1 })),
      coupons: createExampleCoupons(this.nextId),
      favourites: [109, 130, 141, 149, 104].filter((id) => this.catalogue.goodsWith(id)),
      addresses: [
        {
          ...commonFields,
          id: this.nextId(),
          district: '浦东新区',
          areaCode: '310115',
          addressDetail: '世纪大道100号环球金融中心28楼',
          isDefault: true,
        },
        {
          ...commonFields,
          id: this.nextId(),
          district: '徐汇区',
          areaCode: '310104',
          addressDetail: '漕溪北路88号圣爱大厦1203室',
          isDefault: false,
        },
      ],
    }
  }

  /** Returns why these goods can't be ordered, or null if they can. */
  findFault(line: Pick<OrderLine, 'goods' | 'sku' | 'count'>): string | null {
    if (!line.goods.isOnSale) return `${line.goods.name}已下架`
    // Must precede the stock check, because stockLeft without a SKU adds up the stock of all SKUs.
    if (line.goods.skus.length && !line.sku) return '请选择规格'
    // Also catches undefined, NaN and numbers sent as text, none of which Number.isInteger
    // accepts.
    if (!Number.isInteger(line.count) || line.count < 1) return '商品数量有误'
    return line.count > stockLeft(line) ? `${line.goods.name}库存不足` : null
  }

  check(line: Pick<OrderLine, 'goods' | 'sku' | 'count'>) {
    const fault = this.findFault(line)
    if (fault) throw new Refusal(fault)
  }

  price(lines: OrderLine[], coupon?: Coupon | null): OrderPrice {
    const totalPrice = lines.reduce((sum, line) => sum + priceOf(line) * line.count, 0)
    // The highest fee is charged once for the whole order: lines with 800 and 0 cost 800. The
    // leading 0 covers an empty list, for which Math.max would give -Infinity.
    const totalExpressFee = Math.max(0, ...lines.map(({ goods }) => goods.expressFee))
    const couponPrice = coupon ? Math.round(coupon.discount * 100) : 0
    return { totalPrice, totalExpressFee, couponPrice, realPrice: totalPrice + totalExpressFee - couponPrice }
  }

  usableCoupons(user: User, lines: OrderLine[]): Coupon[] {
    // The minimum applies to the goods alone, without the express fee. It is rounded because 2.01
    // * 100 falls just short of 201.
    const { totalPrice } = this.price(lines)
    return this.accountOf(user).coupons.filter(
      (coupon) => couponStatusOf(coupon) === couponStatuses.open && totalPrice >= Math.round(coupon.min * 100),
    )
  }

  /** Creates an unpaid order. Its goods are reserved and its coupon is used at once. */
  order(
    user: User | null,
    lines: OrderLine[],
    recipient: Omit<Address, 'id' | 'isDefault'>,
    { coupon = null as Coupon | null, message = '' } = {},
  ): ShopOrder {
    const createTime = formatTime()
    const { name, tel, ...address } = recipient
    // The address is spread first, so that the order's own id replaces the id of a saved address
    // passed in. The count of earlier orders at the end of orderSn distinguishes orders created at
    // the same time.
    const order: ShopOrder = {
      ...address,
      id: this.nextId(),
      orderSn: `S${createTime.replace(/\D/g, '')}${String(this.orders.length).padStart(3, '0')}`,
      paymentNos: [],
      user,
      status: orderStatuses.unpaid,
      lines: lines.map((line) => ({ ...line, price: priceOf(line) })),
      price: this.price(lines, coupon),
      coupon,
      message,
      consignee: name,
      mobile: tel,
      createTime,
      shipping: null,
    }
    this.takeFromStock(order, 1)
    if (coupon) coupon.usedFor = order.orderSn
    this.orders.unshift(order)
    return order
  }

  pay(order: ShopOrder) {
    // Without this guard, a repeated payment would count the sales twice and start a second timer.
    if (order.status !== orderStatuses.unpaid) return
    order.status = orderStatuses.paid
    for (const { goods, count } of order.lines) goods.salesVolume += count
    runLater(shippingDelayMs, () => this.ship(order))
  }

  ship(order: ShopOrder, time = formatTime()) {
    // The timer may fire after the order has been shipped or has changed in another way. Then
    // nothing must happen.
    if (order.status !== orderStatuses.paid) return
    order.status = orderStatuses.shipped
    order.shipping = { sn: `SF${1_400_000_000_000 + order.id * 7}`, express: '顺丰速运', time }
  }

  cancel(order: ShopOrder) {
    order.status = orderStatuses.cancelled
    this.takeFromStock(order, -1)
    if (order.coupon) order.coupon.usedFor = null
  }

  /**
   * With sign 1 the pieces are taken, with -1 they return: stock 7 and count 3 give 7 - (-3) = 10.
   */
  private takeFromStock({ lines }: ShopOrder, sign: 1 | -1) {
    for (const { goods, sku, count } of lines) {
      if (sku) sku.stock -= sign * count
      else goods.ownStock -= sign * count
    }
  }
}
