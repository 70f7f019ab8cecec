import styles from './ModeChoice.module.css'
import { speechModes } from './speechModes'

const choices = [
  { mode: speechModes.text, name: '文本驱动', what: '输入文字生成视频' },
  { mode: speechModes.sound, name: '音频驱动', what: '上传音频生成视频' },
]

/** Lets the user choose whether the digital human in the video speaks a text or a recorded sound. */
export const ModeChoice = ({ mode, onChange }: { mode: number; onChange: (mode: number) => void }) => (
  <div className={styles.modes} role="tablist">
    {choices.map(({ mode: choice, name, what }) => (
      <button key={choice} type="button" role="tab" aria-selected={choice === mode} onClick={() => onChange(choice)}>
        <strong>{name}</strong>
        {what}
      </button>
    ))}
  </div>
)
