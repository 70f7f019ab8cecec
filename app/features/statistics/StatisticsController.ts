import { compareShallow, observable, reaction } from 'mobx'
import { hasPermission } from '../../core/account/hasPermission'
import { BaseController, quietly, type RequestVisibility, withoutIndicator } from '../../core/BaseController'
import { QLYAppLifecycleState } from '../../core/events'
import { type BoardType, boardTypes, createBoards, saleTabs, singleBoards } from './boards/boards'
import type { BoardCard } from './cards/BoardCard'

export const tenantTypes = [
  { name: '全部', type: 1 },
  { name: '合伙/加盟', type: 2 },
  { name: '租户', type: 3 },
]

/** The boards of the statistics tab. Loads only the visible cards, and again whenever other cards become visible. */
export class StatisticsController extends BaseController {
  @observable accessor boardType: BoardType = 'sale'
  /** Index of the selected tab of the sales board. */
  @observable accessor saleTab = 0
  /** The `type` of the tenants whose figures all boards and reports show. */
  @observable accessor agentTenantType = 2
  readonly boards = createBoards(this)

  /** Whether the user can switch between boards. If not, there is only one. */
  get canChooseBoard() {
    return hasPermission('partner_board') && hasPermission('channel_board')
  }

  get boardChoices() {
    return (Object.keys(boardTypes) as BoardType[]).filter((type) => hasPermission(boardTypes[type].permission))
  }

  private get singleBoard() {
    return singleBoards.find(({ permission }) => hasPermission(permission))
  }

  get title() {
    return boardTypes[this.canChooseBoard ? this.boardType : (this.singleBoard?.type ?? 'sale')].name
  }

  cardsOf(board: keyof typeof this.boards): BoardCard[] {
    return this.boards[board].filter(({ data }) => hasPermission(data.permission))
  }

  /** The visible cards. */
  get cards(): BoardCard[] {
    const { boardType, saleTab } = this
    if (!this.canChooseBoard) return this.singleBoard ? this.cardsOf(this.singleBoard.board) : []
    return this.cardsOf(boardType === 'sale' ? saleTabs[saleTab]!.board : boardType)
  }

  override onInit() {
    this.addCleanup(
      reaction(
        () => this.cards,
        () => void this.refresh(),
        { equals: compareShallow, fireImmediately: true },
      ),
    )
    this.addCleanup(QLYAppLifecycleState.on((state) => state === 'resumed' && void this.requestData(quietly)))
  }

  /** Resolves to false if a visible card fails to load. */
  requestData = async (options?: RequestVisibility): Promise<boolean> => {
    const loadResults = await Promise.all(this.cards.map(({ source }) => source.load(options)))
    return loadResults.every(Boolean)
  }

  /** Shows no loading indicator, because each card dims its outdated figures. */
  refresh = () => this.requestData(withoutIndicator)

  chooseBoard(type: BoardType) {
    if (type === this.boardType) void this.requestData()
    else this.boardType = type
  }

  chooseTenantType(type: number) {
    this.agentTenantType = type
    void this.requestData()
  }
}
