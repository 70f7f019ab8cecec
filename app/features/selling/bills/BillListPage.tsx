import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { BillLodingRows } from '../../../records/soldBills'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { BillListController, billStates } from './BillListController'
import styles from './BillListPage.module.css'

/** The sales that the user has submitted for review. */
export const BillListPage = observer(function BillListPage() {
  const { bills } = useController(BillListController)
  return (
    <BasePage title="提单列表">
      <TabPages
        tabs={billStates.map(({ name }) => name)}
        index={bills.tab}
        onChange={bills.selectTab}
        page={(tab) => <RefreshableList list={bills.lists[tab]!} rowKey={({ id }) => id ?? ''} row={(bill) => <BillCard bill={bill} />} />}
      />
    </BasePage>
  )
})

const companyUserType = '3'

function BillCard({ bill: { avatar, nickname, userType, remark, createTime } }: { bill: BillLodingRows }) {
  return (
    <article className={styles.card}>
      <header>
        <QLYNetworkImage url={avatar} width={40} height={40} shape="circle" isHeadImg />
        <div>
          <h2>{nickname}</h2>
          <span className={styles.userType}>{userType === companyUserType ? '企业' : '个人'}</span>
        </div>
      </header>
      {remark && <p className={styles.remark}>备注：{remark}</p>}
      <footer>申请时间：{timeText(createTime)}</footer>
    </article>
  )
}
