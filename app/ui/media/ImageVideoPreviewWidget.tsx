import { useLayoutEffect, useRef, useState } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import MoreIcon from '~icons/ph/dots-three-bold'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { Overlay } from '../overlays/Overlay'
import styles from './Preview.module.css'
import { PreviewImageItem } from './PreviewImageItem'
import { isVideo, type PreviewSourceEntity } from './PreviewSourceEntity'
import { PreviewVideoItem } from './PreviewVideoItem'
import { savePhotoBottomSheet } from './savePhotoBottomSheet'

interface ImageVideoPreviewWidgetProps {
  sources: PreviewSourceEntity[]
  initIndex?: number
  /** Whether a long press on an image offers to save it, and not only the button at the top. */
  longPressSave?: boolean
  /** False for images and videos that must not be saved. */
  canSave?: boolean
}

/** Shows images and videos on black, one at a time. The user swipes from one to the next. */
export function ImageVideoPreviewWidget({ sources, initIndex = 0, longPressSave = true, canSave = true }: ImageVideoPreviewWidgetProps) {
  const route = useRoute()
  const [index, setIndex] = useState(initIndex)
  const pager = useRef<HTMLUListElement>(null)
  useLayoutEffect(() => {
    const { style, clientWidth } = pager.current!
    pager.current!.scrollLeft = initIndex * clientWidth
    style.scrollBehavior = 'smooth' // set last, because the jump to the first position must not be animated
  }, [initIndex])

  const turn = (direction: -1 | 1) => pager.current!.scrollBy({ left: direction * pager.current!.clientWidth })
  const currentSource = sources[index]!
  return (
    <Overlay
      closing="guarded"
      label="预览"
      card={{ className: styles.viewer }}
      onLeave={() => navigator.close(route)}
      content={() => (
        <>
          <ul
            ref={pager}
            className={styles.pager}
            onScroll={({ currentTarget: { scrollLeft, clientWidth } }) => setIndex(Math.round(scrollLeft / clientWidth))}
          >
            {sources.map((source, sourceIndex) => {
              const isFocus = sourceIndex === index
              return (
                // biome-ignore lint/suspicious/noArrayIndexKey: an image may occur twice, and the order never changes
                <li key={sourceIndex} aria-hidden={!isFocus}>
                  {Math.abs(sourceIndex - index) < 2 &&
                    (isVideo(source) ? (
                      <PreviewVideoItem source={source} isFocus={isFocus} longPressSave={canSave} onSwipe={turn} />
                    ) : (
                      <PreviewImageItem source={source} isFocus={isFocus} longPressSave={longPressSave && canSave} onSwipe={turn} />
                    ))}
                </li>
              )
            })}
          </ul>
          <header className={styles.top}>
            <button type="button" aria-label="返回" onClick={() => navigator.close(route)}>
              <BackIcon />
            </button>
            <output>
              {index + 1}/{sources.length}
            </output>
            {canSave && (
              <button
                type="button"
                aria-label="更多"
                onClick={() => void savePhotoBottomSheet(currentSource.url, (currentSource.type ?? 'image') === 'image')}
              >
                <MoreIcon />
              </button>
            )}
          </header>
        </>
      )}
    />
  )
}
