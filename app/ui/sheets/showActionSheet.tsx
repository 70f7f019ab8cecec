import styles from './showActionSheet.module.css'
import { showSheet } from './showSheet'

/**
 * Offers a few ways on, and "取消": `await showActionSheet({ camera: '拍照', gallery: '相册' })`. Answers the chosen name, or
 * nothing.
 */
export function showActionSheet<Choice extends string>(choices: Record<Choice, string>, { label = '请选择' } = {}) {
  return showSheet<Choice>(
    (close) => (
      <div className={styles.rows}>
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
    { label },
  ).closed
}
