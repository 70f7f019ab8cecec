import type { ReactNode } from 'react'
import FolderIcon from '~icons/ph/folder-fill'
import { TapButton } from '../../../ui/buttons/TapButton'
import { CustomText } from '../../../ui/files/CustomText'
import { KitFileIcon } from '../../../ui/files/KitFileIcon'
import styles from './FileRow.module.css'
import { iconExtensionOf } from './iconExtensionOf'

interface FileRowProps {
  name: string
  isFolder?: boolean
  /** Shown below the name. */
  facts?: ReactNode
  onOpen?: () => unknown
  /** Further buttons at the right. */
  children?: ReactNode
}

/** A folder or file of the library. */
export function FileRow({ name, isFolder, facts, onOpen, children }: FileRowProps) {
  return (
    <div className={styles.row}>
      <TapButton className={styles.open} aria-label={isFolder ? `文件夹${name}` : name} disabled={!onOpen} onTap={onOpen}>
        {isFolder ? <FolderIcon className={styles.folder} /> : <KitFileIcon fileName={iconExtensionOf(name)} size={38} />}
        <span className={styles.texts}>
          <strong className={styles.name}>
            <CustomText text={name} />
          </strong>
          {facts && <span className={styles.facts}>{facts}</span>}
        </span>
      </TapButton>
      {children}
    </div>
  )
}

interface FileActionProps {
  /** What the button does. Screen readers also read the file's name. */
  label: string
  name: string
  icon: ReactNode
  onTap: () => unknown
}

/** A small button at the end of a row. */
export const FileAction = ({ label, name, icon, onTap }: FileActionProps) => (
  <TapButton className={styles.action} aria-label={`${label}${name}`} onTap={onTap}>
    {icon}
  </TapButton>
)
