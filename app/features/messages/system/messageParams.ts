import type { PageName } from '../../../core/pages/navigator'
import { readJson } from '../../../records/json'
import { map, textForm } from '../../../records/mapping'
import type { SysNotifyListRows } from '../../../records/messages'

/** Parses the parameters of a message. Returns {} if they are invalid. */
function paramsOf({ notifyBizParams }: SysNotifyListRows): Record<string, unknown> {
  try {
    return map.fromJson(readJson(notifyBizParams || '{}')) ?? {}
  } catch {
    return {}
  }
}

const textOf = (value: unknown) => (value === null || value === undefined ? '' : textForm(value))

/** URL of the message's picture, or ''. */
export const messagePictureOf = (message: SysNotifyListRows) => textOf(paramsOf(message).cover)

const noticesModule = 1
const casesModule = 2

/** Returns the page that a message opens: a web page, or a page that depends on the module. */
export function messageTargetOf(message: SysNotifyListRows, module: number | null): { route: PageName; args?: unknown } | null {
  const { h5Url, bizId } = paramsOf(message)
  if (textOf(h5Url)) return { route: '/webView', args: { url: textOf(h5Url) } }
  if (!textOf(bizId)) return null
  if (module === noticesModule) return { route: '/announcementDetail', args: bizId }
  return module === casesModule ? { route: '/timeLine' } : null
}
