import { observer } from 'mobx-react-lite'
import NoticeIcon from '~icons/ph/megaphone-simple-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { GroupNotifyController } from './GroupNotifyController'
import styles from './GroupNotifyPage.module.css'

export const GroupNotifyPage = observer(function GroupNotifyPage() {
  const { announcements } = useController(GroupNotifyController)
  return (
    <BasePage title="群公告">
      {!announcements.value && <DataPlaceholder source={announcements} />}
      <ul className={styles.notices}>
        {announcements.value?.map((announcement, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the announcements never change
          <li key={index}>
            <h2>
              <NoticeIcon />
              公告
            </h2>
            <p>{announcement}</p>
          </li>
        ))}
      </ul>
    </BasePage>
  )
})
