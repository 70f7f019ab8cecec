import { observer } from 'mobx-react-lite'
import EditIcon from '~icons/ph/arrow-u-up-left'
import CopyIcon from '~icons/ph/copy'
import VideoIcon from '~icons/ph/video-camera'
import { Spinner } from '../../../ui/images/Spinner'
import type { TitleGenerateController } from './TitleGenerateController'
import styles from './WrittenText.module.css'

const failureText = '抱歉，Quilly暂时遇到了一点技术问题，请稍后再试'

/** The text of an assistant, with a cursor at its end while it is streamed. */
export const WrittenText = observer(function WrittenText({ controller }: { controller: TitleGenerateController }) {
  const { streamedText, result, isShortAnswer, model } = controller
  return (
    <section className={styles.result}>
      {!isShortAnswer && (
        <header className={styles.head}>
          <h2>{model.value?.title}</h2>
          <button type="button" aria-label="返回修改" onClick={controller.backToForm}>
            <EditIcon />
          </button>
        </header>
      )}
      {streamedText.isStreaming && (
        <p className={styles.waiting} role="status">
          <Spinner size={16} />
          正在生成您的问题...
        </p>
      )}
      <p className={styles.text}>
        {streamedText.hasFailed ? failureText : result}
        {streamedText.isStreaming && !streamedText.hasFailed && <b>_</b>}
      </p>
      {result && (
        <footer className={styles.links}>
          <button type="button" onClick={controller.copy}>
            <CopyIcon />
            复制
          </button>
          <button type="button" onClick={controller.makeVideo}>
            <VideoIcon />
            立即创作
          </button>
        </footer>
      )}
    </section>
  )
})
