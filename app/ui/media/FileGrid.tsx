import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import AddIcon from '~icons/ph/plus'
import RemoveIcon from '~icons/ph/x-circle-fill'
import { TapButton } from '../buttons/TapButton'
import styles from './FileGrid.module.css'

interface FileGridProps<T> {
  files: T[]
  columns?: number
  /** Unlimited by default. */
  max?: number
  addText: string
  onAdd: () => unknown
  onRemove: (file: T) => void
  children: (file: T) => ReactNode
}

/** A grid of picked files, with a tile for adding more. */
export const FileGrid = observer(function FileGrid<T extends { path: string }>(props: FileGridProps<T>) {
  const { files, columns = 4, max = Number.POSITIVE_INFINITY, addText, onAdd, onRemove, children } = props
  return (
    <div className={styles.grid} style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
      {files.map((file) => (
        <div key={file.path} className={styles.tile}>
          <div className={styles.file}>{children(file)}</div>
          <button type="button" className={styles.remove} aria-label="删除" onClick={() => onRemove(file)}>
            <RemoveIcon />
          </button>
        </div>
      ))}
      {files.length < max && (
        <TapButton className={styles.add} onTap={onAdd}>
          <AddIcon />
          {addText}
        </TapButton>
      )}
    </div>
  )
})
