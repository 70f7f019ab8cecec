import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import BrowserIcon from '~icons/ph/arrow-square-out'
import BackIcon from '~icons/ph/caret-left-bold'
import ShareIcon from '~icons/ph/share-network'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { isWebAddress, links } from '../../platform/links'
import type { WebView } from '../../platform/webView'
import { TitleButton } from '../../ui/buttons/TitleButton'
import { Spinner } from '../../ui/images/Spinner'
import { TryAgain } from '../../ui/lists/TryAgain'
import { QLYWebViewController, type WebViewArgs } from './QLYWebViewController'
import { ShareRow } from './ShareRow'
import { showAppShareSheet } from './showAppShareSheet'
import styles from './WebViewPage.module.css'

export const WebViewPage = observer(function WebViewPage() {
  const controller = useController(QLYWebViewController)
  const { title, view, page, stepBack, args, isUnexpectedThirdParty } = controller
  const hasOwnHeader = !args.thirdLink && !isUnexpectedThirdParty
  const goesBackInPage = controller.isAiSite || controller.isPayment || isUnexpectedThirdParty
  return (
    <BasePage
      title={title}
      label={title || args.title || '网页'}
      right={<PageButton {...args} />}
      onBack={goesBackInPage ? () => void stepBack() : controller.leave}
      background="#f6f6f6"
    >
      <div className={styles.page}>
        {hasOwnHeader && <div className={styles.strip} style={{ background: args.color ? '#f6f6f6' : 'var(--blue)' }} />}
        <div className={styles.web}>
          {view && <Frame key={args.url} view={view} title={args.title || '网页'} />}
          {page === 'missing' && (
            <div className={styles.missing}>
              <TryAgain reason="网络异常，请检查您的网络" onTap={controller.load} />
            </div>
          )}
          {page === 'loading' && (
            <div className={styles.waiting} role="status">
              <Spinner size={32} />
              请稍后
            </div>
          )}
          {args.share !== undefined && page === 'shown' && <ShareRow url={args.url} title={controller.sharedTitle} />}
        </div>
        {hasOwnHeader && (
          <button type="button" className={styles.corner} aria-label="返回" onClick={() => void stepBack({ skipsAiList: false })}>
            {page !== 'shown' && <BackIcon />}
          </button>
        )}
      </div>
    </BasePage>
  )
})

/** Shares the app, or opens a third-party page in the browser, because some sites refuse to be shown in a frame. */
function PageButton({ url, thirdLink, isShare }: WebViewArgs) {
  if (isShare) return <TitleButton label="分享" icon={<ShareIcon />} onTap={showAppShareSheet} />
  if (!thirdLink || !isWebAddress(url)) return null
  return <TitleButton label="在浏览器中打开" icon={<BrowserIcon />} onTap={() => links.open(url)} />
}

function Frame({ view, title }: { view: WebView; title: string }) {
  const container = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    view.element.title = title
    view.element.className = styles.frame!
    container.current!.append(view.element)
  }, [view, title])
  return <div ref={container} className={styles.place} />
}
