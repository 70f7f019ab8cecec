import { observer } from 'mobx-react-lite'
import { copyContext } from '../../../core/helpers/copyContext'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { MyCarmineRecords } from '../../../records/digitalHumanAccount'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { MyCarmineController } from './MyCarmineController'
import styles from './MyCarmineView.module.css'

const usedStatus = 1

const CodeCard = ({ code }: { code: MyCarmineRecords }) => (
  <article className={styles.card}>
    <header>
      <b>{code.redeemCode}</b>
      <span>{code.useStatus === usedStatus ? '已使用' : '未使用'}</span>
    </header>
    <p>使用人： {code.useNickname || code.usePhoneNumber}</p>
    <p>使用时间： {timeText(code.useTime)}</p>
    <CustomButton text="复制卡密" className={styles.copy} onTap={() => copyContext(code.redeemCode ?? '')} />
  </article>
)

export const MyCarmineView = observer(function MyCarmineView() {
  const { codes } = useController(MyCarmineController)
  return (
    <BasePage title="我的卡密">
      <RefreshableList list={codes} rowKey={({ id }) => id ?? ''} row={(code) => <CodeCard code={code} />} end={<NoDataLine />} />
    </BasePage>
  )
})
