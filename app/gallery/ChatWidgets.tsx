import { pushNamed } from '../core/pages/navigator'
import { QLYNetwork } from '../core/requests/QLYNetwork'
import { list } from '../records/mapping'
import { SaffSeatImEntity } from '../records/soldBills'
import { CustomButton } from '../ui/buttons/CustomButton'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

/** Opens the page with the accounts of the customer service. No other page links to it, so the stand-in provides its data. */
async function openServiceSeats() {
  const { result } = await QLYNetwork.request(list(SaffSeatImEntity), '/publicApi/standIn/serviceSeats')
  await pushNamed('/serviceDepartment', { args: { dataList: result, index: 1 } })
}

/** Buttons that open the pages of the chat. */
export const ChatWidgets = () => (
  <Section title="聊天">
    <div className={styles.row}>
      <CustomButton text="会话列表" kind="outline" onTap={() => void pushNamed('/plainConversations')} />
      <CustomButton text="聊天" kind="outline" onTap={() => void pushNamed('/plainChat', { args: { userID: 'c5003' } })} />
      <CustomButton text="群资料" kind="outline" onTap={() => void pushNamed('/plainGroup', { args: { groupID: 'g2001' } })} />
      <CustomButton text="客服坐席" kind="outline" onTap={() => void openServiceSeats()} />
    </div>
  </Section>
)
