import { StorageManager } from './StorageManager'

/** Whether the logged-in user may use what goes by this key; nothing as long as that is not known. */
export const mayUse = (key: string) => StorageManager.permissionKeys?.includes(key) ?? false
