import DownloadIcon from '~icons/ph/download-simple'
import ShareIcon from '~icons/ph/share-network'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import { timeText } from '../../../core/helpers/timeText'
import type { ResourceLibRows } from '../../../records/resources'
import { FileAction, FileRow } from './FileRow'
import { isFolder, isViewOnly, type ResourceController } from './ResourceController'

interface ResourceRowProps {
  entry: ResourceLibRows
  controller: ResourceController<any>
}

/** A folder or file of the library, with buttons to download and share it. */
export function ResourceRow({ entry, controller: { openEntry, share, download } }: ResourceRowProps) {
  const { resourceName, createTime, objectSize } = entry
  const name = resourceName ?? ''
  const facts = (
    <>
      {createTime && <span>{timeText(createTime)}</span>}
      <span>{calculateSize(/^\d+$/.test(objectSize ?? '') ? Number(objectSize) : null)}</span>
    </>
  )
  return (
    <FileRow name={name} isFolder={isFolder(entry)} facts={!isFolder(entry) && facts} onOpen={() => openEntry(entry)}>
      {!isViewOnly(entry) && <FileAction label="下载" name={name} icon={<DownloadIcon />} onTap={() => download(entry)} />}
      {!isViewOnly(entry) && !isFolder(entry) && <FileAction label="分享" name={name} icon={<ShareIcon />} onTap={() => share(entry)} />}
    </FileRow>
  )
}
