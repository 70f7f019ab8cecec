import type { PushVendors } from '../../platform/chatPush'

/** The phone makers' push services, by the numbers under which the chat service knows them; it also keeps their keys. */
export const pushVendors: PushVendors = {
  huawei: { businessId: 28292 },
  xiaomi: { businessId: 28291 },
  vivo: { businessId: 28290 },
  oppo: { businessId: 28293 },
  honor: { businessId: 44541 },
}
