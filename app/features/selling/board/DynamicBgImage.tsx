import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { StorageManager } from '../../../core/account/StorageManager'
import { domains } from '../../../core/requests/domains'
import { http } from '../../../platform/http'
import { wait } from '../../../platform/wait'
import { type WebView, webView } from '../../../platform/webView'
import { TryAgain } from '../../../ui/lists/TryAgain'
import styles from './DynamicBgImage.module.css'

const clearingMs = 200

/**
 * Removes a web view after clearing its storage and its cache. Until then, the web view is hidden in the body, because React
 * removes its container. Browsers without `moveBefore` destroy the web view with the container, before its storage is cleared.
 */
async function clearAndDispose(view: WebView) {
  view.element.style.display = 'none'
  if (view.element.isConnected) document.body.moveBefore?.(view.element, null)
  await view.clearLocalStorage()
  await view.clearCache()
  await wait(clearingMs)
  view.dispose()
}

/** A chart from the company's web site, which fills its container. It gets the user's token as its user agent. */
export const DynamicBgImage = observer(function DynamicBgImage({ page }: { page: string }) {
  const { domainUrl } = domains.chartDomain ?? {}
  const [isMissing, setMissing] = useState(false)
  if (isMissing) return <TryAgain onTap={() => setMissing(false)} />
  return domainUrl && <Chart url={domainUrl + page} setMissing={setMissing} />
})

function Chart({ url, setMissing }: { url: string; setMissing: (isMissing: boolean) => void }) {
  const container = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    let view: WebView | undefined
    let isUnmounted = false
    const onPageFinished = async () => {
      const isReachable = view!.isOwnPage || (await http.isReachable(url))
      if (!isReachable && !isUnmounted) setMissing(true)
    }
    void webView.create({ trusts: domains.createOriginCheck(), onPageFinished }).then((createdView) => {
      if (isUnmounted) return createdView.dispose()
      view = createdView
      createdView.element.title = '经销商分布'
      createdView.element.className = styles.frame!
      container.current!.append(createdView.element)
      const { token } = StorageManager.userLoginEntity ?? {}
      if (token) void createdView.setUserAgent(token)
      void createdView.load(url)
    })
    return () => {
      isUnmounted = true
      if (view) void clearAndDispose(view)
    }
  }, [url, setMissing])
  return <div ref={container} className={styles.frame} />
}
