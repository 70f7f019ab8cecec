import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-down'
import FileIcon from '~icons/ph/file-text-duotone'
import DropIcon from '~icons/ph/trash'
import { evidenceTypes } from '../../../records/evidence'
import { showFormDialog } from '../../../ui/dialogs/showFormDialog'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { Spinner } from '../../../ui/images/Spinner'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import type { EvidenceDraft } from './EvidenceDraft'
import type { EvidenceItem } from './EvidenceItem'
import styles from './showEvidenceDialog.module.css'

/** Lets the user choose a category and review the messages. Resolves to whether any were saved. */
export async function showEvidenceDialog(draft: EvidenceDraft): Promise<boolean> {
  const removeItem = (item: EvidenceItem) => {
    draft.drop(item)
    if (draft.isSaved && draft.items.length === 0) dialog.close()
  }
  const dialog = showFormDialog(
    '新增证据类别',
    <>
      {buildTitle('证据类别', { hasStar: false, top: 8 })}
      <CategoryField draft={draft} />
      {buildTitle('上传文件', { hasStar: false })}
      <Items draft={draft} onDrop={removeItem} />
    </>,
    draft.save,
  )
  await dialog.closed
  return draft.isSaved
}

const CategoryField = observer(function CategoryField({ draft }: { draft: EvidenceDraft }) {
  const { categoryName, setCategoryName, categories } = draft
  const choose = async () => {
    const category = await showPickerModal(categories, { label: 'value' })
    if (category) draft.pick(category)
  }
  return (
    <div className={styles.category}>
      {buildTextField('请输入', { value: categoryName, onChange: setCategoryName, height: 44, fontSize: 14 })}
      {categories.length > 0 && (
        <button type="button" aria-label="选择证据类别" onClick={() => void choose()}>
          <ArrowIcon />
        </button>
      )}
    </div>
  )
})

const Items = observer(function Items({ draft, onDrop }: { draft: EvidenceDraft; onDrop: (item: EvidenceItem) => void }) {
  return (
    <>
      <ul className={styles.items} aria-label="上传文件">
        {draft.items.map((item) => (
          <Item key={String(item.facts.msgId)} item={item} onDrop={() => onDrop(item)} />
        ))}
      </ul>
      {draft.skippedCount > 0 && <p className={styles.leftOut}>另有{draft.skippedCount}条消息（卡片、合并转发等）不能存为证据</p>}
    </>
  )
})

const Item = observer(function Item({ item, onDrop }: { item: EvidenceItem; onDrop: () => void }) {
  const { facts, content, picture, isLoading, canRetry, load } = item
  const hasFailed = !content && !isLoading
  return (
    <li className={styles.item} data-failed={hasFailed || undefined}>
      {picture ? <QLYNetworkImage url={picture} width={28} height={28} borderRadius={4} /> : <FileIcon className={styles.icon} />}
      <span className={styles.name}>
        {facts.evidenceFileName}
        {facts.evidenceType === evidenceTypes.text && <span className={styles.words}>{content}</span>}
      </span>
      {isLoading && <Spinner />}
      {hasFailed && <span>获取失败</span>}
      {hasFailed && canRetry && (
        <button type="button" className={styles.again} onClick={load}>
          重试
        </button>
      )}
      <button type="button" className={styles.drop} aria-label={`删除${facts.evidenceFileName}`} onClick={onDrop}>
        <DropIcon />
      </button>
    </li>
  )
})
