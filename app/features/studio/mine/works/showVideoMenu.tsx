import { copyContext } from '../../../../core/helpers/copyContext'
import { showTextToast } from '../../../../core/pages/toast'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { SavePhoto } from '../../../../ui/media/SavePhoto'
import { showSheet } from '../../../../ui/sheets/showSheet'
import styles from './showVideoMenu.module.css'

export const saveVideo = (url: string | null | undefined) => (url ? SavePhoto.saveVideo(url) : showTextToast('链接有误'))

interface VideoActions {
  /** Opens the form for a new video with this digital human. */
  use?: () => unknown
  rename: () => unknown
  remove: () => unknown
}

/** The menu of a video or a digital human. With a `link`, the video can be downloaded, which leaves the menu open. */
export function showVideoMenu(name: string, link: string | null, { use, rename, remove }: VideoActions) {
  showSheet(
    (close) => {
      const closeAnd = (action: () => unknown) => () => {
        close()
        void action()
      }
      return (
        <div className={styles.rows}>
          {use && <TapButton onTap={closeAnd(use)}>立即去创作</TapButton>}
          <TapButton onTap={closeAnd(rename)}>重命名</TapButton>
          {link && <TapButton onTap={() => saveVideo(link)}>下载视频</TapButton>}
          {link && <TapButton onTap={() => copyContext(link)}>复制下载地址</TapButton>}
          <TapButton data-dangerous onTap={closeAnd(remove)}>
            删除
          </TapButton>
        </div>
      )
    },
    { label: `${name}的操作` },
  )
}
