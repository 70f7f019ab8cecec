import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { StorageManager } from '../../../core/account/StorageManager'
import { domains } from '../../../core/requests/domains'
import { wait } from '../../../platform/wait'
import { type WebView, webView } from '../../../platform/webView'
import styles from './DynamicBgImage.module.css'

const forgettingMs = 200

/** It lives on, unseen, until it has forgotten what it kept. Browsers before Chromium 133 can't move it, and it ends at once. */
async function letGo(view: WebView) {
  view.element.style.display = 'none'
  if (view.element.isConnected) document.body.moveBefore?.(view.element, null)
  await view.clearLocalStorage()
  await view.clearCache()
  await wait(forgettingMs)
  view.dispose()
}

/** A chart that is a page of the platform's web site, as large as its place. It knows the user by their login. */
export const DynamicBgImage = observer(function DynamicBgImage({ page }: { page: string }) {
  const place = useRef<HTMLDivElement>(null)
  const { domainUrl } = domains.chartDomain ?? {}
  useLayoutEffect(() => {
    if (!domainUrl) return
    let view: WebView | undefined
    let isLeft = false
    void webView.create({ trusts: domains.trustedFromNow() }).then((made) => {
      if (isLeft) return made.dispose()
      view = made
      made.element.title = '经销商分布'
      made.element.className = styles.frame!
      place.current!.append(made.element)
      const { token } = StorageManager.userLoginEntity ?? {}
      if (token) void made.setUserAgent(token)
      void made.load(domainUrl + page)
    })
    return () => {
      isLeft = true
      if (view) void letGo(view)
    }
  }, [domainUrl, page])
  return <div ref={place} className={styles.frame} />
})
