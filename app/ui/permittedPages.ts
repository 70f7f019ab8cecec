import { StorageManager } from '../core/account/StorageManager'
import { pushNamed } from '../core/pages/navigator'
import type { PermissionListVisibleList } from '../records/permissions'

/** Returns the user's permission with this key, or undefined. A permission may contain the address of a web page. */
export const findVisiblePermission = (permissionKey: string) =>
  StorageManager.permissionListEntity?.visibleList?.find(({ key }) => key === permissionKey)

/** Opens the web page that belongs to a permission. */
export function openPermissionPage({ url, name }: PermissionListVisibleList, title: string) {
  if (url) void pushNamed('/webView', { args: { url, title: name ?? title, thirdLink: true } })
}
