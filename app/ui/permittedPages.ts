import { StorageManager } from '../core/account/StorageManager'
import { pushNamed } from '../core/pages/navigator'
import type { PermissionListVisibleList } from '../records/permissions'

/** What the back end lets the user see under a key; it can come with a page of its own. */
export const visiblePermission = (wanted: string) => StorageManager.permissionListEntity?.visibleList?.find(({ key }) => key === wanted)

/** Opens the page outside the app that a permission names. */
export function openPermitted({ url, name }: PermissionListVisibleList, title: string) {
  if (url) void pushNamed('/webView', { args: { url, title: name ?? title, thirdLink: true } })
}
