import type { PushVendors } from '../../platform/chatPush'

/** The push services of phone makers, with their ids in the chat service, which also stores their keys. */
export const pushVendors: PushVendors = {
  huawei: { businessId: 28292 },
  xiaomi: { businessId: 28291 },
  vivo: { businessId: 28290 },
  oppo: { businessId: 28293 },
  honor: { businessId: 44541 },
}
