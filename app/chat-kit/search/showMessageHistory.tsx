import { chatGlobalModel } from '../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import { showPopupWindow } from '../widgets/showPopupWindow'
import { KitSearchMsgDetail } from './KitSearchMsgDetail'

const initialMessageCount = 100

/** For the wide layout: opens a window with the last shown messages and a search. A tap on a message jumps to it. */
export function showMessageHistory(model: KitChatSeparateViewModel) {
  const newestIDs = model.history.ids.slice(-initialMessageCount).toReversed()
  const messages = newestIDs.flatMap((id) => chatGlobalModel.messages.get(id) ?? [])
  showPopupWindow(
    (close) => (
      <KitSearchMsgDetail
        conversation={model.conversation}
        initMessageList={messages}
        onTap={(_, message) => {
          close()
          void model.jumps.toMessage(message)
        }}
      />
    ),
    { width: '50vw', height: '50vw' },
  )
}
