import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-bold'
import { useController } from '../../../core/pages/NavigatorView'
import type { DragonTigerRows } from '../../../records/ranking'
import { bind } from '../../../ui/fields/bind'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { showDropDown } from '../../../ui/sheets/showDropDown'
import { TitleMenu } from '../../../ui/sheets/TitleMenu'
import { DisplayPage } from '../shared/DisplayPage'
import { showMode } from '../shared/showMode'
import { DragonTigerListController, headTypes, rankingSortOptions } from './DragonTigerListController'
import styles from './DragonTigerListPage.module.css'

/** The ranking of dealers and of persons. */
export const DragonTigerListPage = observer(function DragonTigerListPage() {
  const controller = useController(DragonTigerListController)
  const { headType, sort, winners, choose, search } = controller
  const title = (
    <TitleMenu label="选择榜单" options={headTypes} selected={headType.name} onChoose={(chosen) => choose({ headType: chosen })} />
  )
  return (
    <DisplayPage title={title}>
      <div className={styles.page} data-display={showMode() || undefined}>
        <SearchBar hint="请输入昵称/经销商名称" {...bind(controller, 'nickName')} onSearch={() => void search()} />
        <div className={styles.panel}>
          <Filters controller={controller} />
          <div className={styles.headings}>
            <span>排名</span>
            <span>{headType.column}</span>
            <span>{sort.name}</span>
          </div>
          <div className={styles.list}>
            <RefreshableList
              list={winners}
              row={(winner, index) => <Winner winner={winner} rank={index + 1} figure={winner[sort.figure]} />}
            />
          </div>
        </div>
      </div>
    </DisplayPage>
  )
})

const Filters = observer(function Filters({ controller }: { controller: DragonTigerListController }) {
  const { period, sort, chooseDay, choose } = controller
  const buildDayButton = (bound: keyof typeof period, hint: string) => (
    <button type="button" className={styles.day} data-chosen={period[bound] !== null || undefined} onClick={() => void chooseDay(bound)}>
      {period[bound] ?? hint}
    </button>
  )
  const chooseSort = async () => {
    const chosen = await showDropDown('选择排序', rankingSortOptions, sort.name)
    choose({ sort: chosen })
  }
  return (
    <div className={styles.filters}>
      {buildDayButton('beginTime', '选择开始时间')}
      --
      {buildDayButton('endTime', '选择结束时间')}
      <button type="button" className={styles.sort} aria-label={`排序 ${sort.name}`} onClick={() => void chooseSort()}>
        {sort.name}
        <DownIcon />
      </button>
    </div>
  )
})

interface WinnerProps {
  winner: DragonTigerRows
  rank: number
  figure: string | null
}

/** A row of the ranking. The first three rows have a medal. */
const Winner = ({ winner: { nickName }, rank, figure }: WinnerProps) => (
  <div className={styles.winner} data-rank={rank}>
    <span className={styles.rank}>{rank}</span>
    <span className={styles.name}>{nickName}</span>
    <strong>{figure}</strong>
  </div>
)
