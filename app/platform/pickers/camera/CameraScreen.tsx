import { useEffect, useMemo, useState } from 'react'
import TurnIcon from '~icons/ph/camera-rotate'
import CloseIcon from '~icons/ph/x'
import { showScreen } from '../../screens/screen'
import screenStyles from '../../screens/screen.module.css'
import styles from './CameraScreen.module.css'
import { Shutter } from './Shutter'
import { takePhoto } from './takePhoto'
import { useCamera } from './useCamera'

interface Limits {
  minSeconds: number
  maxSeconds: number
}

interface Shot {
  content: Blob
  editChosen: boolean
}

function Viewfinder({ minSeconds, maxSeconds, onTaken, onClose }: Limits & { onTaken(content: Blob): void; onClose(): void }) {
  const { view, stream, hasFailed, turnRound } = useCamera()
  const [hasFrame, setHasFrame] = useState(false)
  const [isTaking, setTaking] = useState(false)
  const readyStream = hasFrame && !isTaking ? stream : undefined // before the first frame, a photo would be empty
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a change of the stream, the pending photo never comes
  useEffect(() => setTaking(false), [stream])

  const photograph = async () => {
    setTaking(true)
    view.current!.pause() // freezes the preview while the photo is taken
    onTaken(await takePhoto(stream!, view.current!))
  }
  return (
    <>
      <video
        ref={view}
        className={styles.view}
        autoPlay
        muted
        playsInline
        onLoadedData={() => setHasFrame(true)}
        onEmptied={() => setHasFrame(false)}
      />
      {hasFailed && <p className={styles.failure}>无法打开相机，请检查相机权限</p>}
      <button type="button" className={styles.close} aria-label="关闭" onClick={onClose}>
        <CloseIcon />
      </button>
      <button type="button" className={styles.turn} aria-label="切换摄像头" onClick={turnRound}>
        <TurnIcon />
      </button>
      {readyStream && <p className={styles.hint}>轻触拍照，长按摄像</p>}
      {readyStream && <Shutter stream={readyStream} minSeconds={minSeconds} maxSeconds={maxSeconds} onTap={photograph} onVideo={onTaken} />}
    </>
  )
}

function Review({ content, onAgain, onDone }: { content: Blob; onAgain(): void; onDone(shot: Shot): void }) {
  const address = useMemo(() => URL.createObjectURL(content), [content])
  useEffect(() => () => URL.revokeObjectURL(address), [address])
  const isVideo = content.type.startsWith('video/')
  const isEmpty = content.size === 0
  return (
    <>
      {isEmpty ? (
        <p className={styles.failure}>拍摄失败，请重拍</p>
      ) : isVideo ? (
        <video className={styles.view} src={address} autoPlay loop muted playsInline />
      ) : (
        <img className={styles.view} src={address} alt="刚拍的照片" />
      )}
      <footer className={styles.choices}>
        <button type="button" onClick={onAgain}>
          重拍
        </button>
        {!isVideo && (
          <button type="button" onClick={() => onDone({ content, editChosen: true })}>
            编辑
          </button>
        )}
        {!isEmpty && (
          <button type="button" className={styles.main} onClick={() => onDone({ content, editChosen: false })}>
            确认
          </button>
        )}
      </footer>
    </>
  )
}

function CameraScreen({ onDone, ...limits }: Limits & { onDone(shot: Shot | null): void }) {
  const [content, setContent] = useState<Blob>()
  if (content) return <Review content={content} onAgain={() => setContent(undefined)} onDone={onDone} />
  return <Viewfinder {...limits} onTaken={setContent} onClose={() => onDone(null)} />
}

export const showCamera = (limits: Limits) =>
  showScreen<Shot | null>('相机', null, (close) => <CameraScreen {...limits} onDone={close} />, { className: screenStyles.dark })
