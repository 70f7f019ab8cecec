/*
 * Answers the requests with which the app fills the shop's shelves, and serves the pictures that
 * those answers point to. Goods pass through the row functions, so lists, topics and details share
 * the same basic fields. Picture addresses are built from the same path constant as the route that
 * serves them, so both change together. The coupon requests work on the account of the requesting
 * user, and receiving a coupon adds to the list that the other two read.
 */
import { Hono } from 'hono'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import { couponOf, couponOffers, couponStatusOf } from './coupons'
import { bannerPicture, categoryPicture, goodsPicture } from './pictures'
import { goodsDetail, goodsRow, picturePath } from './rows'
import type { Shop } from './Shop'
import { topics } from './topics'

/**
 * A `redirectValue` that starts with a slash is a page, and the response puts the address of the
 * pages site before it. Values such as 101 are sent as they are. `line` is used only for drawing
 * the picture.
 */
const banners = [
  { id: 1, title: '开学季法律图书', line: '满50元减10元，编辑推荐书单', redirectType: '2', redirectValue: '1' },
  { id: 2, title: '企业用工合同套装', line: '12份合同，律师审定', redirectType: '1', redirectValue: '101' },
  { id: 3, title: '企业采购指南', line: '对公转账、发票和合同怎么办', redirectType: '3', redirectValue: '/h5/company_purchases' },
]

/** Banners, categories, goods, topics and coupons. */
export function shelfPaths(shop: Shop) {
  const { world, catalogue } = shop
  const [origin] = world.origins as [string]
  const toRow = (goods: Parameters<typeof goodsRow>[1]) => goodsRow(world, goods)
  const findMarked = (mark: 'isHot' | 'isNew') =>
    catalogue
      .find({})
      .filter((goods) => goods[mark])
      .map(toRow)

  // Hono tries routes in the order of registration. The fixed paths under mallGoods must therefore
  // stay before `/appapi/mallGoods/:id`, which would otherwise take "search" for an id.
  return new Hono()
    .get('/appapi/mallCategory/list', (context) => {
      // Without a `parentId` the result is the categories whose `pid` is 0.
      const parent = Number(context.req.query('parentId') ?? 0)
      const childCategories = catalogue.categories.filter(({ pid }) => pid === parent)
      return respond(
        context,
        childCategories.map(({ id, pid, name }) => ({ id, pid, name, iconUrl: `${origin}${picturePath}/category/${id}/1.svg` })),
      )
    })
    .get('/appapi/mallUser/ad/list', (context) =>
      respond(
        context,
        banners.map(({ id, title, redirectType, redirectValue }) => ({
          id,
          title,
          name: title,
          url: `${origin}${picturePath}/banner/${id}/1.svg`,
          redirectType,
          redirectValue: redirectValue.startsWith('/') ? world.sites.pages + redirectValue : redirectValue,
        })),
      ),
    )
    .get('/appapi/mallGoods/searchHot', (context) => respond(context, findMarked('isHot')))
    .get('/appapi/mallGoods/searchNew', (context) => respond(context, findMarked('isNew')))
    .get('/appapi/mallGoods/search', (context) =>
      respond(context, pageWithCounts(catalogue.find(context.req.query()), context.req.query(), toRow)),
    )
    .get('/appapi/mallGoods/queryGoods', (context) => {
      const query = context.req.query()
      // A missing and an empty category are both refused, whereas the search above works without
      // one.
      return query.idCategoryId ? respond(context, pageWithCounts(catalogue.find(query), query, toRow)) : refuse(context, '请选择分类')
    })
    .get('/appapi/mallGoods/:id', (context) => {
      const goods = catalogue.goodsWith(context.req.param('id'))
      return goods ? respond(context, goodsDetail(world, goods)) : refuse(context, '商品不存在')
    })
    .get('/appapi/mallTopic/:id', (context) => {
      // The ids are compared as text, so "1" finds topic 1 but "01" doesn't.
      const topic = topics.find(({ id }) => String(id) === context.req.param('id'))
      if (!topic) return refuse(context, '专题不存在或已结束')
      // Topics refer to goods by name. Goods that are renamed in the catalogue drop out of the
      // topic unless its list is changed too.
      const goodList = catalogue.goods.filter(({ name }) => topic.goods.includes(name)).map(toRow)
      // The names in `goods` are overridden with undefined, which JSON leaves out, and `goodList`
      // takes their place.
      return respond(context, { ...topic, goods: undefined, goodList })
    })
    .get(`${picturePath}/:kind/:id/:file`, (context) => {
      const { kind, id, file } = context.req.param()
      // The kind in the path selects the list to search. A kind without a list, such as "topic",
      // ends in the same 404 as an unknown id.
      const item = { goods: catalogue.goods, category: catalogue.categories, banner: banners }[kind]?.find(
        (candidate) => candidate.id === Number(id),
      )
      if (!item) return context.notFound()
      // The lists have different types, told apart by a field: `line` marks a banner and `word`
      // marks goods. What remains is a category. For goods, `parseInt` reads the view from the
      // file name, so "2.svg" gives 2.
      if ('line' in item) return sendFile(context, bannerPicture(item.title, item.line, item.id))
      if ('word' in item) return sendFile(context, goodsPicture(item, Number.parseInt(file, 10)))
      return sendFile(context, categoryPicture(item.id, item.shape))
    })
    .post('/appapi/mallCoupon/list', async (context) => {
      // A coupon keeps the id of its offer in `offerId`, apart from its own id. Offers that the
      // user has already taken are left out.
      const takenOfferIds = shop.accountOf(userOf(world, context)).coupons.map(({ offerId }) => offerId)
      const availableOffers = couponOffers.filter(({ id }) => !takenOfferIds.includes(id))
      return respond(context, pageWithCounts(availableOffers, await bodyOf(context)))
    })
    .post('/appapi/mallCoupon/receive/:id', (context) => {
      const offer = couponOffers.find(({ id }) => String(id) === context.req.param('id'))
      const { coupons } = shop.accountOf(userOf(world, context))
      if (!offer) return refuse(context, '优惠券不存在')
      // Each offer can be received once per account. The check must come before the new coupon is
      // added, which goes to the front of the list.
      if (coupons.some(({ offerId }) => offerId === offer.id)) return refuse(context, '您已领取过该优惠券')
      coupons.unshift(couponOf(offer, shop.nextId()))
      return respond(context, null, { msg: '领取成功' })
    })
    .post('/appapi/mallCoupon/mylist', async (context) => {
      // `useStatus` is separated from the paging fields. If it is missing or null, coupons of
      // every status are returned. Otherwise the comparison is strict, so a number sent as text
      // doesn't match a numeric status.
      const { useStatus, ...page } = await bodyOf(context)
      const { coupons } = shop.accountOf(userOf(world, context))
      const foundCoupons = coupons.filter((coupon) => useStatus == null || couponStatusOf(coupon) === useStatus)
      return respond(context, pageWithCounts(foundCoupons, page))
    })
}
