import { speechModes } from './speechModes'
import styles from './TextOrSoundChoice.module.css'

const modes = [
  { mode: speechModes.text, name: '文本驱动', description: '输入文字生成视频' },
  { mode: speechModes.sound, name: '音频驱动', description: '上传音频生成视频' },
]

/** Lets the user choose whether the digital human in the video speaks a text or a recorded sound. */
export const TextOrSoundChoice = ({ mode, onChange }: { mode: number; onChange: (mode: number) => void }) => (
  <div className={styles.modes} role="tablist">
    {modes.map(({ mode: optionMode, name, description }) => (
      <button key={optionMode} type="button" role="tab" aria-selected={optionMode === mode} onClick={() => onChange(optionMode)}>
        <strong>{name}</strong>
        {description}
      </button>
    ))}
  </div>
)
