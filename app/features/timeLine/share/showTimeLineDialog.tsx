import TickIcon from '~icons/ph/check-circle-fill'
import ShareIcon from '~icons/ph/share-network-fill'
import CloseIcon from '~icons/ph/x'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { showDialog } from '../../../ui/dialogs/showDialog'
import styles from './showTimeLineDialog.module.css'

/**
 * Says whether the images and the text of a post are ready to be posted in WeChat. `clear` deletes the downloaded images.
 * Resolves to whether the user wants to open WeChat.
 */
export async function showTimeLineDialog(clear: () => unknown, { hasPictures = true, hasText = true } = {}): Promise<boolean> {
  const { closed } = showDialog<boolean>(
    (close) => (
      <>
        <div className={styles.card}>
          <span className={styles.badge}>
            <ShareIcon />
          </span>
          <h2>分享至朋友圈</h2>
          <div className={styles.done}>
            {hasPictures && (
              <p>
                <TickIcon /> 图片已下载至手机
              </p>
            )}
            {hasText && (
              <p>
                <TickIcon /> 文案已复制成功
              </p>
            )}
          </div>
          <CustomButton text="去发朋友圈" onTap={() => close(true)} style={{ marginTop: 8 }} />
          <CustomButton text="清理已下载图片" kind="plain" onTap={clear} style={{ color: 'var(--blue)', fontSize: 14 }} />
        </div>
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => close(false)}>
          <CloseIcon />
        </button>
      </>
    ),
    { closing: 'locked', label: '分享至朋友圈', isBare: true },
  )
  return (await closed) === true
}
