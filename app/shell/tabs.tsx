import { observer } from 'mobx-react-lite'
import Briefcase from '~icons/ph/briefcase'
import BriefcaseFill from '~icons/ph/briefcase-fill'
import ChartBar from '~icons/ph/chart-bar'
import ChartBarFill from '~icons/ph/chart-bar-fill'
import Chat from '~icons/ph/chat-circle-dots'
import ChatFill from '~icons/ph/chat-circle-dots-fill'
import Receipt from '~icons/ph/receipt'
import ReceiptFill from '~icons/ph/receipt-fill'
import Trophy from '~icons/ph/trophy'
import TrophyFill from '~icons/ph/trophy-fill'
import User from '~icons/ph/user'
import UserFill from '~icons/ph/user-fill'
import Users from '~icons/ph/users-three'
import UsersFill from '~icons/ph/users-three-fill'
import { StorageManager } from '../core/account/StorageManager'
import { fetchPage, LazyPage } from '../core/pages/LazyPage'
import { HomePage } from '../features/workbench/HomePage'
import { UnreadBadge } from '../ui/Badge'
import type { BottomTab } from '../ui/tabs/BottomTabs'

export interface Tab extends BottomTab {
  id: 'workbench' | 'billLading' | 'dataBoard' | 'winners' | 'groupChat' | 'privateChat' | 'mine'
  /** The tab is shown if the user has any of these permissions. `mine` needs none. */
  permissions: string[]
}

const UnreadChats = observer(function UnreadChats({ className }: { className: string }) {
  return <UnreadBadge count={StorageManager.imUnReadCount} className={className} />
})

const workbenchTab: Tab = {
  id: 'workbench',
  label: '工作台',
  permissions: ['sale_workbench'],
  Icon: Briefcase,
  SelectedIcon: BriefcaseFill,
  Page: HomePage,
}

const loadMinePage = async () => (await import('../features/mine/MinePage')).MinePage
const mineTab: Tab = {
  id: 'mine',
  label: '我的',
  permissions: [],
  Icon: User,
  SelectedIcon: UserFill,
  Page: () => <LazyPage load={loadMinePage} />,
}

const loadBillPage = async () => (await import('../features/selling/bill/DeliveryOrderPage')).DeliveryOrderPage
const loadRankingPage = async () => (await import('../features/selling/ranking/DragonTigerListPage')).DragonTigerListPage
const loadDataBoardPage = async () => (await import('./DataBoardPage')).DataBoardPage
const loadGroupChatsPage = async () => (await import('../features/chat/tabs/GroupChatsPage')).GroupChatsPage
const loadSingleChatsPage = async () => (await import('../features/chat/tabs/SingleChatsPage')).SingleChatsPage

/** Loads the code of the tabs in advance, so that each tab opens at once. */
export async function fetchTabPages() {
  for (const load of [loadGroupChatsPage, loadSingleChatsPage, loadDataBoardPage, loadMinePage, loadBillPage, loadRankingPage])
    await fetchPage(load).catch(() => {})
}

const restrictedTabs: Tab[] = [
  workbenchTab,
  {
    id: 'billLading',
    label: '提单',
    permissions: ['bill_lading'],
    Icon: Receipt,
    SelectedIcon: ReceiptFill,
    Page: () => <LazyPage load={loadBillPage} />,
  },
  {
    id: 'dataBoard',
    label: '数据看板',
    permissions: ['data_board', 'merchants_board'],
    Icon: ChartBar,
    SelectedIcon: ChartBarFill,
    Page: () => <LazyPage load={loadDataBoardPage} />,
  },
  {
    id: 'winners',
    label: '龙虎榜',
    permissions: ['winners_list'],
    Icon: Trophy,
    SelectedIcon: TrophyFill,
    Page: () => <LazyPage load={loadRankingPage} />,
  },
  {
    id: 'groupChat',
    label: '我的群聊',
    permissions: ['group_chat'],
    Icon: Users,
    SelectedIcon: UsersFill,
    Page: () => <LazyPage load={loadGroupChatsPage} />,
    Badge: UnreadChats,
  },
  {
    id: 'privateChat',
    label: '单聊',
    permissions: ['private_chat'],
    Icon: Chat,
    SelectedIcon: ChatFill,
    Page: () => <LazyPage load={loadSingleChatsPage} />,
    Badge: UnreadChats,
  },
]

/** Returns the user's bottom tabs. If no permission opens a tab, or none are known yet, these are the workbench and "me". */
export function tabsFor(permissionKeys: string[] | null): Tab[] {
  const allowedTabs = restrictedTabs.filter((tab) => tab.permissions.some((key) => permissionKeys?.includes(key)))
  return [...(allowedTabs.length ? allowedTabs : [workbenchTab]), mineTab]
}
