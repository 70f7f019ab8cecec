import { Observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import { navigator } from '../../core/pages/navigator'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { TapButton } from '../../ui/buttons/TapButton'
import { isWide } from '../core/wideLayout'
import styles from './showPageOrWindow.module.css'
import { showPopupWindow } from './showPopupWindow'

interface PageOptions {
  name: string
  title: () => string
  content: ReactNode
  /** On phones, the text of the button that calls `onSure`. */
  sureText?: string
  /** Called when the user confirms. The page closes if it returns true. */
  onSure?: () => boolean | Promise<boolean>
  /** Shows "取消" instead of the back arrow. */
  canCancel?: boolean
  /** Makes the title bar light instead of blue. */
  hasLightBar?: boolean
  /** The size of the window in the wide layout. */
  size?: { width: number | string; height: number | string }
}

const defaultSize = { width: '50vw', height: '80vh' }

/** Opens a page, or a window in the wide layout. */
export function showPageOrWindow(options: PageOptions) {
  const { name, title, content, sureText = '完成', onSure, canCancel, hasLightBar, size = defaultSize } = options
  const confirm = async () => {
    if (await onSure?.()) view.close()
  }
  const view = isWide
    ? showPopupWindow(
        () => (
          <>
            <div className={styles.content}>{content}</div>
            {onSure && (
              <footer className={styles.sure}>
                <CustomButton text="确定" onTap={confirm} />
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
              <TapButton className={styles.end} onTap={confirm}>
                {sureText}
              </TapButton>
            )
          }
        >
          {content}
        </BasePage>,
        { name },
      )
  return view
}
