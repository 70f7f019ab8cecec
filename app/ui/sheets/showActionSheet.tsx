import styles from './showActionSheet.module.css'
import { showSheet } from './showSheet'

interface ActionSheetOptions {
  label?: string
  /** Above the choices: what is at stake. */
  title?: string
  /** What can't be undone is red. */
  isDangerous?: boolean
}

/**
 * Offers a few ways on, and "取消": `await showActionSheet({ camera: '拍照', gallery: '相册' })`. Answers the chosen name, or
 * nothing.
 */
export function showActionSheet<Choice extends string>(
  choices: Record<Choice, string>,
  { title, label = title ?? '请选择', isDangerous }: ActionSheetOptions = {},
) {
  return showSheet<Choice>(
    (close) => (
      <div className={styles.rows}>
        {title && <p className={styles.title}>{title}</p>}
        {(Object.keys(choices) as Choice[]).map((choice) => (
          <button key={choice} type="button" className={styles.row} onClick={() => close(choice)}>
            {choices[choice]}
          </button>
        ))}
        <button type="button" className={styles.row} onClick={() => close()}>
          取消
        </button>
      </div>
    ),
    { label, isDangerous },
  ).closed
}
