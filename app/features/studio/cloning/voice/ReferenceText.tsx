import RandomIcon from '~icons/ph/shuffle'
import { TapButton } from '../../../../ui/buttons/TapButton'
import styles from './ReferenceText.module.css'

interface ReferenceTextProps {
  text: string | null
  onChange: () => Promise<unknown>
}

/** The text to read aloud for the recording, and a button for another one. */
export const ReferenceText = ({ text, onChange }: ReferenceTextProps) => (
  <section className={styles.text}>
    <header>
      <h3>参考文本</h3>
      <TapButton onTap={onChange}>
        <RandomIcon />
        随机
      </TapButton>
    </header>
    <p>
      请保持周围无噪音，其他声音，富有<em>愉悦</em>的情感地朗读以下文案：
    </p>
    {text && <blockquote>{text}</blockquote>}
  </section>
)
