import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import ListenIcon from '~icons/ph/headphones'
import MicrophoneIcon from '~icons/ph/microphone-fill'
import StopIcon from '~icons/ph/stop-fill'
import { TapButton } from '../../../ui/buttons/TapButton'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { UploadState } from '../../../ui/media/UploadState'
import type { Playback } from './Playback'
import type { SoundInput } from './SoundInput'
import styles from './SoundPanel.module.css'

/** Lets the user record a sound or pick an audio file, and play it. */
export const SoundPanel = observer(function SoundPanel({ sound, playback }: { sound: SoundInput; playback: Playback }) {
  const { isRecording, seconds, level, upload, toggleRecording, pick } = sound
  const { file } = upload
  const isPlaying = file !== undefined && playback.playing === file.path
  return (
    <div className={styles.panel}>
      {file && (
        <button type="button" className={styles.listen} onClick={() => void playback.toggle(file.path, file.path)}>
          <ListenIcon />
          {isPlaying ? `${playback.seconds}"` : '点击试听'}
        </button>
      )}
      <TapButton className={styles.record} onTap={toggleRecording}>
        <span className={styles.sign} data-recording={isRecording || undefined} style={{ '--level': level } as CSSProperties}>
          {isRecording ? <StopIcon /> : <MicrophoneIcon />}
        </span>
        {isRecording ? '结束录音' : '开始录音'}
      </TapButton>
      {isRecording ? (
        <b role="timer">{seconds}"</b>
      ) : (
        <>
          <NoDataLine text="或者" />
          <TapButton className={styles.pick} onTap={pick}>
            {file && <span>当前选择: {sound.title}</span>}
            从文件中选择 &gt;
          </TapButton>
          {file && <UploadState file={file} onRetry={upload.address} />}
        </>
      )}
    </div>
  )
})
