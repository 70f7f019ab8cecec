import EyeIcon from '~icons/ph/eye'
import EyeSlashIcon from '~icons/ph/eye-slash'
import ClearIcon from '~icons/ph/x-circle-fill'
import styles from './FieldButton.module.css'

const kinds = {
  clear: { label: '清空', Icon: ClearIcon },
  show: { label: '显示密码', Icon: EyeIcon },
  hide: { label: '隐藏密码', Icon: EyeSlashIcon },
}

/** A small button at the end of a field. Tapping it keeps the keyboard open. */
export function FieldButton({ kind, onTap }: { kind: keyof typeof kinds; onTap: () => void }) {
  const { label, Icon } = kinds[kind]
  return (
    <button type="button" className={styles.button} aria-label={label} onMouseDown={(event) => event.preventDefault()} onClick={onTap}>
      <Icon />
    </button>
  )
}
