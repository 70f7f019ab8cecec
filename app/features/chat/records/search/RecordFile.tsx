import PlayIcon from '~icons/ph/play-fill'
import type { ChatRecordList } from '../../../../records/chatRecords'
import { DownOpenShareTools, type OperationType } from '../../../../services/files/DownOpenShareTools'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { KitFileIcon } from '../../../../ui/files/KitFileIcon'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { isPicture, previewSourceOf, recordContentOf, recordThumbnailOf } from '../recordContent'
import styles from './RecordFile.module.css'

const cardTexts: Record<string, string> = { ContractElem: '确认合同信息', PayElem: '支付信息', companyHealthElem: '公司体检信息' }

/** A file, picture, video or card of a chat. A tap outside its own buttons opens the file. */
export function RecordFile({ record }: { record: ChatRecordList }) {
  const { resource, msgType } = record
  const { FileName: fileName } = recordContentOf(record)
  const download = (operationType: OperationType) =>
    DownOpenShareTools.downloadOpenShareFile(resource!, { fileName: fileName || '文件', operationType })
  return (
    <div className={styles.file}>
      {resource && msgType !== 'ContractElem' && (
        <TapButton className={styles.open} aria-label={`打开${fileName || '文件'}`} onTap={() => download('open')} />
      )}
      <Body record={record} name={fileName ?? ''} onDownload={() => download('down')} />
    </div>
  )
}

function Body({ record, name, onDownload }: { record: ChatRecordList; name: string; onDownload: () => Promise<void> }) {
  const { msgType, resource } = record
  if (msgType === 'TIMImageElem' || msgType === 'TIMVideoFileElem')
    return (
      <button
        type="button"
        className={styles.thumbnail}
        aria-label={isPicture(record) ? '查看图片' : '播放视频'}
        onClick={() => ImageVideoPreview.openPreview([previewSourceOf(record)])}
      >
        <QLYNetworkImage url={recordThumbnailOf(record)} width={60} height={60} />
        {!isPicture(record) && <PlayIcon className={styles.play} />}
      </button>
    )
  const cardText = cardTexts[msgType ?? '']
  if (cardText) return <p className={styles.card}>{cardText}</p>
  return (
    <>
      <KitFileIcon fileName={name} size={44} />
      <span className={styles.name}>{name}</span>
      {resource && (
        <TapButton className={styles.download} onTap={onDownload}>
          下载
        </TapButton>
      )}
    </>
  )
}
