import styles from './showActionSheet.module.css'
import { showSheet } from './showSheet'

interface ActionSheetOptions {
  label?: string
  /** Shown above the choices, for example a warning. */
  title?: string
  /** Shows the choices in red, because they can't be undone. */
  isDangerous?: boolean
}

/**
 * Lets the user choose from a few options and "取消": `await showActionSheet({ camera: '拍照', gallery: '相册' })`. Resolves to
 * the key of the chosen option, or to undefined.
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
