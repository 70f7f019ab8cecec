import DeleteIcon from '~icons/ph/trash'
import { timeText } from '../../../core/helpers/timeText'
import type { NotepadNewRecords } from '../../../records/notepad'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './NoteCard.module.css'

interface NoteCardProps {
  note: NotepadNewRecords
  onEdit: (note: NotepadNewRecords) => unknown
  onDelete: (note: NotepadNewRecords) => unknown
}

/** A note without an id is read-only, because the requests to change or delete it need the id. */
export function NoteCard({ note, onEdit, onDelete }: NoteCardProps) {
  const { id, content, nickName, createTime } = note
  return (
    <article className={styles.card}>
      <TapButton className={styles.content} disabled={id === null} onTap={() => onEdit(note)}>
        {content}
      </TapButton>
      <footer className={styles.foot}>
        {nickName} · {timeText(createTime)}
        {id !== null && (
          <TapButton className={styles.delete} aria-label="删除" onTap={() => onDelete(note)}>
            <DeleteIcon />
          </TapButton>
        )}
      </footer>
    </article>
  )
}
