import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-fill'
import VoiceIcon from '~icons/ph/speaker-high-fill'
import { type EvidenceLibKeywordsList, evidenceTypes } from '../../../../records/evidence'
import { DownOpenShareTools } from '../../../../services/files/DownOpenShareTools'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { CustomText } from '../../../../ui/files/CustomText'
import { KitFileIcon } from '../../../../ui/files/KitFileIcon'
import { showVoicePlayback } from '../../../../ui/files/VoicePlayback'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { VideoThumbnail } from '../../../../ui/media/VideoThumbnail'
import styles from './EvidenceContent.module.css'

/** The content of a piece of evidence, depending on its type, and the remark on it. */
export const EvidenceContent = observer(function EvidenceContent({ item }: { item: EvidenceLibKeywordsList }) {
  return (
    <div className={styles.content}>
      <Content item={item} />
      {item.remark && <p className={styles.remark}>备注：{item.remark}</p>}
    </div>
  )
})

function Content({ item }: { item: EvidenceLibKeywordsList }) {
  const url = item.evidenceContent ?? ''
  const preview = (type: 'image' | 'video') => () => ImageVideoPreview.openPreview([{ url, type }])
  switch (item.evidenceType) {
    case evidenceTypes.text:
      return <p className={styles.bubble}>{url}</p>
    case evidenceTypes.image:
      return (
        <button type="button" className={styles.tile} aria-label="查看图片" onClick={preview('image')}>
          <QLYNetworkImage url={url} width="100%" height="100%" />
        </button>
      )
    case evidenceTypes.voice:
      return (
        <button type="button" className={styles.bubble} aria-label="播放语音" onClick={() => showVoicePlayback(url)}>
          <VoiceIcon />
        </button>
      )
    case evidenceTypes.video:
      return (
        <button type="button" className={styles.tile} aria-label="播放视频" onClick={preview('video')}>
          {item.evidenceSnapshot ? (
            <QLYNetworkImage url={item.evidenceSnapshot} width="100%" height="100%" />
          ) : (
            <VideoThumbnail src={url} />
          )}
          <PlayIcon className={styles.play} />
        </button>
      )
    case evidenceTypes.file:
      return <FileButton name={item.evidenceFileName ?? ''} url={url} />
    default:
      return null
  }
}

function FileButton({ name, url }: { name: string; url: string }) {
  const openFile = async () => {
    if (url) await DownOpenShareTools.downloadOpenShareFile(url, { fileName: name, operationType: 'open' })
  }
  return (
    <TapButton className={styles.file} onTap={openFile}>
      <KitFileIcon fileName={name} size={36} />
      <CustomText text={name} />
    </TapButton>
  )
}
