import { createTopRouteCheck } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { type Conversation, ConversationType, type Message } from '../../../platform/chat'
import { canSaveEvidence } from '../shared/canSaveEvidence'
import { EvidenceDraft } from './EvidenceDraft'
import { evidenceOfMessage } from './evidenceOfMessage'
import { showEvidenceDialog } from './showEvidenceDialog'

/** Saves messages of a group to its evidence library. Resolves to whether any were saved. */
export async function saveEvidence(messages: Message[], { type, groupID }: Conversation): Promise<boolean> {
  if (!canSaveEvidence()) return showErrorToast('暂未开启此功能')
  if (type === ConversationType.single || !groupID) return showErrorToast('单聊没有此功能')
  const items = messages.flatMap((message) => evidenceOfMessage(message) ?? [])
  const draft = new EvidenceDraft(groupID, items, messages.length - items.length)
  const isOnTop = createTopRouteCheck()
  const isReady = await draft.loadCategories()
  return isReady && isOnTop() && showEvidenceDialog(draft)
}
