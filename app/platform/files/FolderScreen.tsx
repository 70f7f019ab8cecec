import { useEffect, useState } from 'react'
import FileIcon from '~icons/ph/file'
import FolderIcon from '~icons/ph/folder-fill'
import { app } from '../app'
import { showDocument } from '../reader/DocumentScreen'
import { ScreenTitleBar, showScreen } from '../screens/screen'
import { type DiskEntry, fileAt, fileNameOf, folderAt, listFolder, readFileAt } from './disk'
import styles from './FolderScreen.module.css'
import { fileExport } from './fileExport'
import { showFileSize } from './showFileSize'

interface Row extends DiskEntry {
  file?: File
}

async function rowsOf(folder: string): Promise<Row[]> {
  const entries = await listFolder(folder).catch(() => [])
  const rows = await Promise.all(
    entries.map(async (entry) => ({ ...entry, file: entry.isFolder ? undefined : await readFileAt(entry.path).catch(() => undefined) })),
  )
  const existingRows = rows.filter(({ isFolder, file }) => isFolder || file) // files may have been deleted meanwhile
  return existingRows.sort((a, b) => Number(b.isFolder) - Number(a.isFolder) || (b.file?.lastModified ?? 0) - (a.file?.lastModified ?? 0))
}

function FileRow({ path, file }: { path: string; file: File }) {
  const [isOpen, setOpen] = useState(false)
  return (
    <li>
      <button type="button" className={styles.row} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        <FileIcon />
        <span>
          <span className={styles.name}>{file.name}</span>
          <span className={styles.facts}>
            {showFileSize(file.size)}　{new Date(file.lastModified).toLocaleString('zh-CN')}
          </span>
        </span>
      </button>
      {isOpen && (
        <div className={styles.actions}>
          <button type="button" onClick={() => showDocument(path)}>
            打开
          </button>
          <button type="button" onClick={() => fileExport.open(path)}>
            分享
          </button>
          <button type="button" onClick={() => fileExport.save(file, file.name)}>
            保存到手机
          </button>
        </div>
      )}
    </li>
  )
}

function FolderScreen({ start, onClose }: { start: string; onClose(): void }) {
  const [folder, setFolder] = useState(start)
  const [rows, setRows] = useState<Row[]>()
  useEffect(() => {
    let isCurrent = true
    void rowsOf(folder).then((newRows) => isCurrent && setRows(newRows))
    return () => {
      isCurrent = false
    }
  }, [folder])

  const goUp = () => setFolder(folder.slice(0, folder.lastIndexOf('/')))
  const isStart = folder === start
  useEffect(() => {
    if (isStart) return
    return app.onBack(() => {
      goUp()
      return true
    })
  })

  return (
    <>
      <ScreenTitleBar title={fileNameOf(folder)} onBack={isStart ? onClose : goUp} />
      <p className={styles.path}>{folder}</p>
      {rows?.length === 0 && <p className={styles.empty}>还没有文件</p>}
      <ul className={styles.list}>
        {rows?.map(({ path, file }) =>
          file ? (
            <FileRow key={path} path={path} file={file} />
          ) : (
            <li key={path}>
              <button type="button" className={styles.row} onClick={() => setFolder(path)}>
                <FolderIcon />
                <span className={styles.name}>{fileNameOf(path)}</span>
              </button>
            </li>
          ),
        )}
      </ul>
    </>
  )
}

export async function showFolder(path: string) {
  const fileHandle = await fileAt(path).catch(() => null)
  const start = fileHandle ? path.slice(0, path.lastIndexOf('/')) : path
  await folderAt(start, true)
  await showScreen<void>('文件', undefined, (close) => <FolderScreen start={start} onClose={close} />, { isNonModal: true })
}
