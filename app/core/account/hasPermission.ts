import { StorageManager } from './StorageManager'

/** Whether the user has this permission. False until the permissions are loaded. */
export const hasPermission = (key: string) => StorageManager.permissionKeys?.includes(key) ?? false
