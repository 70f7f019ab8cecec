import type { User } from '../people'
import { qrCodeImage } from '../shared/codes'
import { escaped, svgAddress } from '../shared/drawings'
import type { Sites } from '../World'
import { pageHtml } from './pageHtml'

/** Shows a QR code with which customers pay. Their orders then count as this user's sales. */
export const paymentCodePage = ({ nickname, userId }: User, { app, pages }: Sites) =>
  pageHtml({
    app,
    title: '付款码',
    bare: true,
    body: `<section class="card centre"><h1>${escaped(nickname)}的付款码</h1><img src="${svgAddress(qrCodeImage(`${pages}/h5/payment?seller=${userId}`))}" alt="付款码" width="220"><p>请客户扫码，确认金额并付款。款项直接计入平台账户，订单归属于您。</p></section>`,
  })
