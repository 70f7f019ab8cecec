import type { PushVendors } from '../../platform/chatPush'

const {
  VITE_XIAOMI_PUSH_APP_ID: xiaomiId,
  VITE_XIAOMI_PUSH_APP_KEY: xiaomiKey,
  VITE_OPPO_PUSH_APP_ID: oppoId,
  VITE_OPPO_PUSH_APP_KEY: oppoKey,
} = import.meta.env as Record<string, string>

/** The phone makers' push services, by the numbers under which the chat service knows them. */
export const pushVendors: PushVendors = {
  huawei: { businessId: 28292 },
  xiaomi: { businessId: 28291, appId: xiaomiId, appKey: xiaomiKey },
  vivo: { businessId: 28290 },
  oppo: { businessId: 28293, appId: oppoId, appKey: oppoKey },
  honor: { businessId: 44541 },
}
