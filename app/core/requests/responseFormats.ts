const dataOnlyPaths = [
  '/appapi/homeStatistics/turnoverData',
  '/appapi/chatHistory/getPageNum',
  '/appapi/bindMp/isBind',
  '/appapi/courseCategory/getCategoryTree',
  '/appapi/imChatGroup/getAddressBook',
  '/appapi/crm/group/tree?bizType=1',
]

/** Whether any data in the response means success, even with an error code. The data is returned as it is. */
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

/**
 * Whether callers get the whole response as `body`, instead of its `data` as `result`. This applies to most shop paths, but not to
 * requests with the option `home`, such as those of all controllers.
 */
export function hasBareResponse(path: string) {
  return path.includes('/appapi/mall') && !shopPathsWithEnvelope.some((part) => path.includes(part))
}
