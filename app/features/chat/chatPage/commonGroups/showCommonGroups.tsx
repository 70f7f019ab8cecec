import { observer } from 'mobx-react-lite'
import { Avatar } from '../../../../chat-kit/widgets/Avatar'
import { ConversationType } from '../../../../platform/chat'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { bind } from '../../../../ui/fields/bind'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { showSheet } from '../../../../ui/sheets/showSheet'
import type { ChatController } from '../ChatController'
import styles from './showCommonGroups.module.css'

/** Lets the user send the card of a common group into a single chat. */
export function showCommonGroups(controller: ChatController) {
  controller.commonGroups.list.clear()
  void controller.commonGroups.list.reload()
  showSheet((close) => <CommonGroupList controller={controller} onSent={close} />, { label: '共同群聊', height: '520px' })
}

interface CommonGroupListProps {
  controller: ChatController
  onSent: () => void
}

const CommonGroupList = observer(function CommonGroupList({ controller, onSent }: CommonGroupListProps) {
  const { commonGroups, conversation } = controller
  const { list } = commonGroups
  return (
    <>
      <SearchBar hint="搜索法务群名称" {...bind(commonGroups, 'searchKey')} onSearch={list.reload} />
      <div className={styles.groups}>
        <RefreshableList
          list={list}
          rowKey={({ groupId }) => groupId ?? ''}
          row={(group) => (
            <div className={styles.group}>
              <Avatar faceUrl={group.groupAvatar} type={ConversationType.group} size={32} />
              <span className={styles.name}>{group.groupName}</span>
              <CustomButton
                text="发送群卡片"
                kind="plain"
                className={styles.send}
                onTap={() => {
                  void controller.sendGroupCard({ ...group, type: '1' }, conversation.userID)
                  onSent()
                }}
              />
            </div>
          )}
        />
      </div>
    </>
  )
})
