import type { ComponentType } from 'react'
import TemplatesIcon from '~icons/ph/cards-duotone'
import LeadsIcon from '~icons/ph/chart-line-up-duotone'
import ReportIcon from '~icons/ph/clipboard-text-duotone'
import LibraryIcon from '~icons/ph/folders-duotone'
import CoursesIcon from '~icons/ph/graduation-cap-duotone'
import NoticesIcon from '~icons/ph/megaphone-duotone'
import PaymentIcon from '~icons/ph/qr-code-duotone'
import LawyersIcon from '~icons/ph/scales-duotone'
import ShopIcon from '~icons/ph/storefront-duotone'
import HumanIcon from '~icons/ph/user-focus-duotone'
import PoolIcon from '~icons/ph/users-three-duotone'
import { hasPermission } from '../../core/account/hasPermission'
import { StorageManager } from '../../core/account/StorageManager'
import { type PageName, pushNamed } from '../../core/pages/navigator'
import { findVisiblePermission, openPermissionPage } from '../../ui/permittedPages'

export interface MenuEntry {
  text: string
  Icon: ComponentType
  open: () => void
}

interface PermittedEntry {
  /** The key of the permission that makes the entry visible. */
  key: string
  text: string
  Icon: ComponentType
  /** The page to open. Default: the web page of the permission. */
  route?: PageName
}

const tools: PermittedEntry[] = [
  { key: 'intention_sea', text: '意向公海', Icon: PoolIcon, route: '/openSeaCustomers' },
  { key: 'lawyer_market', text: '律师协作', Icon: LawyersIcon, route: '/billIndex' },
  { key: 'human', text: '数字人', Icon: HumanIcon, route: '/digitalHumanIndex' },
  { key: 'mall', text: '商城', Icon: ShopIcon, route: '/shopIndex' },
  { key: 'paymentCode', text: '付款码', Icon: PaymentIcon },
]
const office: PermittedEntry[] = [
  { key: 'classroom', text: '课程', Icon: CoursesIcon, route: '/course' },
  { key: 'resource_library', text: '资源库', Icon: LibraryIcon, route: '/resourceLib' },
  { key: 'marketing_template', text: '营销模版', Icon: TemplatesIcon, route: '/marketingTemplate' },
  { key: 'client_clue', text: '客户线索', Icon: LeadsIcon, route: '/promotionLeads' },
]

const createOpener = (route: PageName) => () => void pushNamed(route)

/** The permitted tools, under the names given by the back end. Empty if the payment code is the only permitted tool. */
export function visibleTools(): MenuEntry[] {
  const visibleEntries = tools.flatMap(({ key, text, Icon, route }) => {
    const permission = findVisiblePermission(key)
    if (!permission) return []
    return { key, text: permission.name ?? text, Icon, open: route ? createOpener(route) : () => openPermissionPage(permission, text) }
  })
  return visibleEntries.some(({ key }) => key !== 'paymentCode') ? visibleEntries : []
}

/** The permitted office entries. Empty for users who work in investment promotion. */
export function visibleOffice(): MenuEntry[] {
  const { isMerchants, isbillLading, showReport } = StorageManager.userLoginEntity ?? {}
  if (isMerchants) return []
  const permittedEntries = office.filter(({ key }) => hasPermission(key))
  return [
    { text: '公告', Icon: NoticesIcon, open: createOpener('/announcement') },
    ...permittedEntries.map(({ text, Icon, route }) => ({ text, Icon, open: createOpener(route!) })),
    ...(isbillLading && showReport ? [{ text: '人员报备', Icon: ReportIcon, open: createOpener('/personnelReporting') }] : []),
  ]
}
