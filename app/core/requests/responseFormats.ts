const dataOnlyPaths = [
  '/appapi/homeStatistics/turnoverData',
  '/appapi/chatHistory/getPageNum',
  '/appapi/bindMp/isBind',
  '/appapi/courseCategory/getCategoryTree',
  '/appapi/imChatGroup/getAddressBook',
  '/appapi/crm/group/tree?bizType=1',
]

/** Paths whose data is returned as it is, even with an error code. */
export function hasDataOnlyResponse(path: string) {
  return dataOnlyPaths.includes(path) || path.includes('/appapi/chatGroup/announcementList')
}

const shopPathsWithEnvelope = [
  '/mallUser/order/getPaymentTypes',
  '/mallUser/order/save',
  'mallUser/order/initiateOrderPay',
  '/mallCategory/list',
  '/mallUser/ad/list',
  '/mallUser/order/cancel',
  '/mallUser/cart/queryCartDetail',
  '/appapi/mallCoupon/list',
  '/appapi/mallCoupon/receive/',
  '/appapi/mallCoupon/mylist',
  '/appapi/mallUser/cart/remove/',
  '/appapi/mallCoupon/getUsableList',
  '/appapi/mallUser/order/confirm/',
  '/appapi/mallIm/getCustomerIm',
  '/appapi/mallGoods/sendMsg/',
  '/appapi/mallUser/order/sendMsg/',
  '/appapi/mallUser/order/imputedOrderPrice',
  '/appapi/mallTopic/',
]

/** Most shop paths return the whole body, unless the request sets the option `home`. All requests of controllers set it. */
export function hasBareResponse(path: string) {
  return path.includes('/appapi/mall') && !shopPathsWithEnvelope.some((part) => path.includes(part))
}
