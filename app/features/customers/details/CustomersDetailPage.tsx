import { useState } from 'react'
import MoreIcon from '~icons/ph/dots-three-outline-fill'
import EditIcon from '~icons/ph/pencil-simple-line'
import PersonIcon from '~icons/ph/user-circle-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TabPages } from '../../../ui/tabs/TabPages'
import { AddButton } from '../shared/AddButton'
import { CustomersDetailController } from './CustomersDetailController'
import styles from './CustomersDetailPage.module.css'

const note = `备注：${'客户态度良好，积极配合。'}`
const range = (count: number) => Array.from({ length: count }, (_, index) => index)

/** A page with sample data that is not linked anywhere. Customers are shown on a web page, see `openCustomerDetails`. */
export function CustomersDetailPage() {
  useController(CustomersDetailController)
  const [tab, setTab] = useState(0)
  return (
    <BasePage title="客户详情" right={<MoreIcon className={styles.more} />} top={<Header />}>
      <TabPages
        className={styles.tabs}
        tabs={['详情信息', '服务记录']}
        index={tab}
        onChange={setTab}
        page={(index) => (index === 0 ? range(15).map((entry) => <Fact key={entry} />) : range(12).map((entry) => <Service key={entry} />))}
      />
      <AddButton label="添加" />
    </BasePage>
  )
}

const Header = () => (
  <div className={styles.band}>
    <section className={styles.card}>
      <div>
        <strong>
          <PersonIcon />
          data
        </strong>
        <p>data</p>
        <p>data</p>
      </div>
      <div className={styles.tags}>
        <span className={styles.level}>A重点客户</span>
        <span className={styles.call}>拨打电话</span>
      </div>
    </section>
  </div>
)

const Fact = () => (
  <section className={styles.fact}>
    <h2>
      data
      <EditIcon />
    </h2>
    <p>{note.repeat(3)}</p>
  </section>
)

const Service = () => (
  <section>
    <h2 className={styles.service}>
      企业信息
      <span>展开</span>
    </h2>
    {range(10).map((bar) => (
      <div key={bar} className={styles.bar} />
    ))}
  </section>
)
