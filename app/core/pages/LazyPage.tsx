import { type ComponentType, useEffect, useState } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import styles from './BasePage.module.css'
import { loading } from './loading'

export type LoadPage = () => Promise<ComponentType>

const loadedPages = new Map<LoadPage, ComponentType>()

export async function fetchPage(load: LoadPage): Promise<ComponentType> {
  const page = loadedPages.get(load) ?? (await load())
  loadedPages.set(load, page)
  return page
}

interface LazyPageProps {
  load: LoadPage
  /** Handles the back arrow that is shown until the page has loaded. */
  onLeave?: () => void
}

/** Loads a page's code when it is first opened. `React.lazy` would delay the loaded page by up to 300 ms. */
export function LazyPage({ load, onLeave }: LazyPageProps) {
  const [Page, setPage] = useState(() => loadedPages.get(load))
  useEffect(() => {
    const fail = (error: unknown) =>
      setPage(() => {
        throw error
      })
    if (Page) return
    const { promise: pageLoaded, resolve: stopWaiting } = Promise.withResolvers<void>()
    void loading.during(pageLoaded, '加载中')
    fetchPage(load).then((page) => setPage(() => page), fail)
    return stopWaiting
  }, [load, Page])
  if (Page) return <Page />
  return (
    onLeave && (
      <header className={styles.bar}>
        <button type="button" className={styles.back} aria-label="返回" onClick={onLeave}>
          <BackIcon />
        </button>
      </header>
    )
  )
}
