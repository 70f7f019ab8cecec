import { useEffect, useState } from 'react'
import DownloadIcon from '~icons/ph/download-simple'
import FileIcon from '~icons/ph/file-text'
import ShareIcon from '~icons/ph/share-network'
import { fileNameOf, objectUrlOf, readFileAt } from '../files/disk'
import { fileExport } from '../files/fileExport'
import { ScreenTitleBar, showScreen } from '../screens/screen'
import screenStyles from '../screens/screen.module.css'
import styles from './DocumentScreen.module.css'
import { readText } from './readText'

interface LoadedDocument {
  kind: string
  address: string
  text: string
}

async function load(path: string): Promise<LoadedDocument> {
  const file = await readFileAt(path)
  const [kind = ''] = file.type.split('/')
  return { kind, address: await objectUrlOf(path), text: kind === 'text' ? await readText(file) : '' }
}

function Content({ path, name, document: { kind, address, text } }: { path: string; name: string; document: LoadedDocument }) {
  if (kind === 'text') return <pre className={styles.text}>{text}</pre>
  if (kind === 'image') return <img className={styles.media} src={address} alt={name} />
  // biome-ignore lint/a11y/useMediaCaption: recordings and videos of users have none
  if (kind === 'audio' || kind === 'video') return <video className={styles.media} src={address} controls autoPlay playsInline />
  return (
    <div className={styles.other}>
      <FileIcon />
      <p>{name}</p>
      <button type="button" className={screenStyles.main} onClick={() => fileExport.open(path, name)}>
        用其他应用打开
      </button>
    </div>
  )
}

interface DocumentOptions {
  /** The title, if it differs from the file's name. */
  name?: string
  /** 1 to share the document, 2 to download it. */
  onMenu?(choice: 1 | 2): void
}

interface DocumentScreenProps extends DocumentOptions {
  path: string
  onClose(): void
}

function DocumentScreen({ path, name = fileNameOf(path), onClose, onMenu }: DocumentScreenProps) {
  const [loadedDocument, setLoadedDocument] = useState<LoadedDocument | null>()
  useEffect(() => {
    load(path).then(setLoadedDocument, () => setLoadedDocument(null))
  }, [path])

  return (
    <>
      <ScreenTitleBar title={name} onBack={onClose}>
        {onMenu && (
          <div className={styles.menu}>
            <button type="button" aria-label="分享" onClick={() => onMenu(1)}>
              <ShareIcon />
            </button>
            <button type="button" aria-label="下载" onClick={() => onMenu(2)}>
              <DownloadIcon />
            </button>
          </div>
        )}
      </ScreenTitleBar>
      <div className={styles.content}>
        {loadedDocument && <Content path={path} name={name} document={loadedDocument} />}
        {loadedDocument === null && <p className={styles.other}>文件已不存在</p>}
      </div>
    </>
  )
}

export const showDocument = (path: string, options: DocumentOptions = {}) =>
  showScreen<void>('文档', undefined, (close) => <DocumentScreen path={path} onClose={close} {...options} />, {
    isNonModal: true,
  })
