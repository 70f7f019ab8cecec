import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { StorageManager } from '../../../core/account/StorageManager'
import { domains } from '../../../core/requests/domains'
import { http } from '../../../platform/http'
import { wait } from '../../../platform/wait'
import { type WebView, webView } from '../../../platform/webView'
import { TryAgain } from '../../../ui/lists/TryAgain'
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
  const { domainUrl } = domains.chartDomain ?? {}
  const [isMissing, setMissing] = useState(false)
  if (isMissing) return <TryAgain onTap={() => setMissing(false)} />
  return domainUrl && <Chart url={domainUrl + page} setMissing={setMissing} />
})

function Chart({ url, setMissing }: { url: string; setMissing: (isMissing: boolean) => void }) {
  const place = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    let view: WebView | undefined
    let isLeft = false
    const onPageFinished = async () => {
      const isThere = view!.isOwnPage || (await http.isThere(url))
      if (!isThere && !isLeft) setMissing(true)
    }
    void webView.create({ trusts: domains.trustedFromNow(), onPageFinished }).then((made) => {
      if (isLeft) return made.dispose()
      view = made
      made.element.title = '经销商分布'
      made.element.className = styles.frame!
      place.current!.append(made.element)
      const { token } = StorageManager.userLoginEntity ?? {}
      if (token) void made.setUserAgent(token)
      void made.load(url)
    })
    return () => {
      isLeft = true
      if (view) void letGo(view)
    }
  }, [url, setMissing])
  return <div ref={place} className={styles.frame} />
}
