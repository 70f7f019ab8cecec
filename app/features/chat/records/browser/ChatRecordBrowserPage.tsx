import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { ChatRecordBrowserController } from './ChatRecordBrowserController'
import { PictureMonths } from './PictureMonths'

/** The pictures and videos of one chat, month by month. */
export const ChatRecordBrowserPage = observer(function ChatRecordBrowserPage() {
  const controller = useController(ChatRecordBrowserController)
  return (
    <BasePage title="照片和视频" background="white">
      <RefreshableList list={controller.records} enablePullDown={controller.isGroup} end={<div style={{ height: 30 }} />}>
        <PictureMonths controller={controller} />
      </RefreshableList>
    </BasePage>
  )
})
