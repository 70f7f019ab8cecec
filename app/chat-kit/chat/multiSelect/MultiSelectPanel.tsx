import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ComponentType, useEffect } from 'react'
import ForwardIcon from '~icons/ph/share-fat'
import EvidenceIcon from '~icons/ph/shield-check'
import MergeIcon from '~icons/ph/stack'
import DeleteIcon from '~icons/ph/trash'
import CloseIcon from '~icons/ph/x'
import { useMoveFocusOnUnmount } from '../../../core/pages/focus'
import { TapButton } from '../../../ui/buttons/TapButton'
import { isWide } from '../../core/wideLayout'
import { askToConfirm } from '../../widgets/askToConfirm'
import { useChat } from '../ChatContext'
import { showForwardScreen } from '../forwarding/showForwardScreen'
import { loadSelectedMessages } from './loadSelectedMessages'
import styles from './MultiSelectPanel.module.css'

/** Replaces the input while messages are being selected. Contains the actions for the selected ones. */
export const MultiSelectPanel = observer(function MultiSelectPanel() {
  const { model, host } = useChat()
  const endSelection = () => model.updateMultiSelectStatus(false)
  // Editing a revoked text again, or mentioning a sender, focuses the input. This ends the selection.
  useEffect(
    () =>
      reaction(
        () => model.input.isFocusPending,
        (isPending) => isPending && model.updateMultiSelectStatus(false),
      ),
    [model],
  )

  const forward = async (isMerged: boolean) => {
    const messages = await loadSelectedMessages(model)
    if (messages) void showForwardScreen(model, messages, isMerged)
  }
  const saveEvidence = async () => {
    const { selectedIDs } = model
    const messages = await loadSelectedMessages(model)
    const isSaved = messages && ((await host.saveEvidenceClick?.(messages)) ?? true)
    // The user may have changed the selection meanwhile.
    if (isSaved && model.selectedIDs === selectedIDs) endSelection()
  }
  const deleteSelected = async () => {
    const { selectedIDs } = model
    if ((await askToConfirm('确定删除已选消息', '删除')) && (await model.deleteMessages([...selectedIDs]))) endSelection()
  }

  return (
    <div ref={useMoveFocusOnUnmount()} className={styles.panel} data-wide={isWide || undefined} role="toolbar" aria-label="已选消息">
      <Action label="逐条转发" Icon={ForwardIcon} onTap={() => forward(false)} />
      <Action label="合并转发" Icon={MergeIcon} onTap={() => forward(true)} />
      {host.showEvidenceBtn && <Action label="存入证据库" Icon={EvidenceIcon} onTap={saveEvidence} />}
      <Action label="删除" Icon={DeleteIcon} onTap={deleteSelected} />
      {isWide && (
        <button type="button" className={styles.close} aria-label="取消" onClick={endSelection}>
          <CloseIcon />
        </button>
      )}
    </div>
  )
})

interface ActionProps {
  label: string
  Icon: ComponentType
  onTap: () => Promise<void>
}

const Action = observer(function Action({ label, Icon, onTap }: ActionProps) {
  const { model } = useChat()
  return (
    <TapButton className={styles.action} disabled={!model.selectedIDs.length} onTap={onTap}>
      <span className={styles.icon}>
        <Icon />
      </span>
      {label}
    </TapButton>
  )
})
