import { observable, observableRef, reaction } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { now } from '../../../core/helpers/now'
import { DragonTigerEntity, type DragonTigerRows } from '../../../records/ranking'
import { defaultDateBounds, showDatePicker } from '../../../ui/dates/showDatePicker'
import { showMode } from '../shared/showMode'

interface HeadType {
  name: string
  value: string
  column: string
}
/** The rankings, of dealers and of persons. */
export const headTypes: HeadType[] = [
  { name: '经销商榜', value: '1', column: '经销商' },
  { name: '个人榜', value: '2', column: '名称' },
]

interface Sort {
  name: string
  figure: keyof DragonTigerRows
}
export const rankingSortOptions: Sort[] = [
  { name: '成交单数', figure: 'countTotal' },
  { name: '成交用户数', figure: 'countUser' },
  { name: '成交金额数', figure: 'practicalMoney' },
  { name: '年数', figure: 'validYear' },
  { name: '提单金额', figure: 'money' },
]

const emptyPeriod = { beginTime: null as string | null, endTime: null as string | null }

/** A ranking by sales. */
export class DragonTigerListController extends BaseController {
  @observableRef accessor headType = headTypes[0]!
  @observableRef accessor sort = rankingSortOptions[0]!
  @observable accessor nickName = ''
  readonly period = observable({ ...emptyPeriod })

  readonly winners = this.pagesOf(DragonTigerEntity, '/appapi/merchantsData/winnersList', {
    method: 'get',
    size: 20,
    getParams: () => ({
      type: this.headType.value,
      nickName: this.nickName,
      ...this.period,
      orderBy: `${this.sort.figure} desc`,
      showMode: showMode(),
    }),
  })

  override onInit() {
    this.addCleanup(reaction(showMode, () => void this.winners.reload()))
  }

  search = () => this.showLoadingDuring(this.winners.reload())

  /** Clears the list first, because the old rows do not match the new order and heading. */
  choose = ({ headType = this.headType, sort = this.sort }: { headType?: HeadType; sort?: Sort }) => {
    if (headType === this.headType && sort === this.sort) return
    Object.assign(this, { headType, sort })
    this.winners.clear()
    void this.search()
  }

  chooseDay = async (bound: keyof typeof emptyPeriod) => {
    const day = await showDatePicker({ start: this.period[bound], min: defaultDateBounds.min, max: now().toDate() })
    if (!day) return
    this.period[bound] = day
    void this.search()
  }
}
