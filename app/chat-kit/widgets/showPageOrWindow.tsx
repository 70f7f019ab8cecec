import { Observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import { navigator } from '../../core/pages/navigator'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { TapButton } from '../../ui/buttons/TapButton'
import { isWide } from '../core/screenForm'
import styles from './showPageOrWindow.module.css'
import { showPopupWindow } from './showPopupWindow'

interface PageOptions {
  name: string
  title: () => string
  content: ReactNode
  /** What stands in the title bar to end the choosing. */
  sureText?: string
  /** It closes when this answers true. */
  onSure?: () => boolean | Promise<boolean>
  /** "取消" in place of the back arrow. */
  canCancel?: boolean
  /** Its title bar is light, in place of the app's blue. */
  hasLightBar?: boolean
  /** Of the window. */
  size?: { width: number | string; height: number | string }
}

const half = { width: '50vw', height: '80vh' }

/** Opens a further page of the kit: a page on phones, a window over the wide forms. */
export function showPageOrWindow(options: PageOptions) {
  const { name, title, content, sureText = '完成', onSure, canCancel, hasLightBar, size = half } = options
  const end = async () => {
    if (await onSure?.()) shown.close()
  }
  const shown = isWide
    ? showPopupWindow(
        () => (
          <>
            <div className={styles.content}>{content}</div>
            {onSure && (
              <footer className={styles.sure}>
                <CustomButton text="确定" onTap={end} />
              </footer>
            )}
          </>
        ),
        { title: title(), ...size },
      )
    : navigator.show(
        <BasePage
          title={<Observer>{() => <>{title()}</>}</Observer>}
          background="white"
          {...(hasLightBar && { barBackground: '#f2f3f5', barColor: 'black' })}
          back={canCancel && <span className={styles.cancel}>取消</span>}
          right={
            onSure && (
              <TapButton className={styles.end} onTap={end}>
                {sureText}
              </TapButton>
            )
          }
        >
          {content}
        </BasePage>,
        { name },
      )
  return shown
}
