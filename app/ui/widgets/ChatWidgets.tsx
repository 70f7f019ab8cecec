import { pushNamed } from '../../core/pages/navigator'
import { CustomButton } from '../buttons/CustomButton'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

/** The chat has pages of its own. */
export const ChatWidgets = () => (
  <Section title="聊天">
    <div className={styles.row}>
      <CustomButton text="会话列表" kind="outline" onTap={() => void pushNamed('/plainConversations')} />
      <CustomButton text="聊天" kind="outline" onTap={() => void pushNamed('/plainChat', { args: { userID: 'c5003' } })} />
      <CustomButton text="群资料" kind="outline" onTap={() => void pushNamed('/plainGroup', { args: { groupID: 'g2001' } })} />
    </div>
  </Section>
)
