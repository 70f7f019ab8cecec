import type { RouteTable } from '../../core/pages/navigator'

export const shopRoutes = {
  '/shopIndex': async () => (await import('./tabs/ShopIndexPage')).ShopIndexPage,
  '/productList': async () => (await import('./goods/ProductListPage')).ProductListPage,
  '/productDetail': async () => (await import('./goods/ProductDetails')).ProductDetails,
  '/specialDetail': async () => (await import('./home/SpecialDetails')).SpecialDetails,
  '/myLike': async () => (await import('./member/LikePage')).LikePage,
  '/myCoupon': async () => (await import('./coupons/MyCouponPage')).MyCouponPage,
  '/selectCoupon': async () => (await import('./coupons/SelectCouponPage')).SelectCouponPage,
  '/confirmOrder': async () => (await import('./payment/ConfirmOrderPage')).ConfirmOrderPage,
  '/pay': async () => (await import('./payment/PayPage')).PayPage,
  '/paySuccess': async () => (await import('./payment/PaySuccessPage')).PaySuccessPage,
  '/orderList': async () => (await import('./orders/OrderPage')).OrderPage,
  '/shopOrderDetail': async () => (await import('./orders/OrderDetailPage')).OrderDetailPage,
  '/editOrder': async () => (await import('./orders/EditOrderPage')).EditOrderPage,
  '/shippingAddress': async () => (await import('./addresses/ShippingAddressPage')).ShippingAddressPage,
  '/shippingSaveAddress': async () => (await import('./addresses/ShippingSaveAddressPage')).ShippingSaveAddressPage,
  '/shippingEditAddress': async () => (await import('./addresses/ShippingEditAddressPage')).ShippingEditAddressPage,
  '/shopChatList': async () => (await import('./service/ShopChatListPage')).ShopChatListPage,
} satisfies RouteTable
