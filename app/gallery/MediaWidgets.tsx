/*
 * Shows images, lists, file pickers, the preview and the video player, including how they look
 * while loading, when empty and after a failure. The addresses at the top provide the cases for
 * images and videos, and `createList` those for lists, without a server. `MediaWidgets` puts the
 * parts together; they share no state, so each can be changed alone.
 */
import { observer } from 'mobx-react-lite'
import { useMemo, useState } from 'react'
import { PagedList } from '../core/lists/PagedList'
import { BaseResponse } from '../core/requests/BaseResponse'
import type { Picked } from '../platform/pickers'
import { wait } from '../platform/wait'
import { publicFileUrl } from '../services/files/fileHosts'
import { CustomButton } from '../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../ui/images/QLYNetworkImage'
import { SvgImage } from '../ui/images/SvgImage'
import { buildBillNoData } from '../ui/lists/buildBillNoData'
import { NoDataLine } from '../ui/lists/NoDataLine'
import { RefreshableList } from '../ui/lists/RefreshableList'
import { SectionedListView } from '../ui/lists/SectionedListView'
import { groupByFirstLetter, usePinyin } from '../ui/lists/sections'
import { ImagePickerManager } from '../ui/media/ImagePickerManager'
import { ImageVideoPreview } from '../ui/media/ImageVideoPreview'
import { VideoPlayWidget } from '../ui/video/VideoPlayWidget'
import styles from './MediaWidgets.module.css'
import { Section } from './Section'
import pageStyles from './WidgetsPage.module.css'

/**
 * The names contain Chinese characters, so they are encoded before they become part of an address.
 */
const exampleUrl = (name: string) => publicFileUrl(`examples/${encodeURIComponent(name)}`)
const posterUrl = exampleUrl('宣传海报.svg')
/**
 * Built from the current origin, so it works wherever the app is served.
 */
const iconUrl = `${location.origin}/icons/icon-512.png`
const videoUrl = exampleUrl('平台介绍.mp4')
/**
 * Names a picture that is not supposed to exist, to show the failed state. The video player gets
 * it too, for the same purpose.
 */
const missingUrl = exampleUrl('没有这张图片.png')
/** A reserved address that never responds, to show images while they load. */
const pendingUrl = 'https://192.0.2.1/picture.png'

/**
 * The encoding is needed: the `#` of the colour would otherwise start a fragment and cut the
 * picture off there.
 */
const scalesIconUrl = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#0151ca" stroke-width="1.5"><path d="M12 4v16M8 20h8M5 7l14-2M5 7l-3 7h6L5 7Zm14-2-3 7h6l-3-7Z"/></svg>',
)}`

/** Images, lists, viewers and players in their states. */
export function MediaWidgets() {
  return (
    <>
      <Images />
      <Lists />
      <FilePickers />
      <Section title="视频">
        <VideoPlayWidget videoUrl={videoUrl} />
        <VideoPlayWidget videoUrl={missingUrl} />
      </Section>
    </>
  )
}

/**
 * Both shapes get the same three cases in the same order: an image that loads, one that stays
 * pending and one that fails. The scales are drawn twice, in their own colour and with `color`
 * set.
 */
const Images = () => (
  <Section title="图片">
    <div className={styles.pictures}>
      <QLYNetworkImage url={posterUrl} height={96} borderRadius="var(--radius)" />
      <QLYNetworkImage url={pendingUrl} height={96} borderRadius="var(--radius)" />
      <QLYNetworkImage url={missingUrl} height={96} borderRadius="var(--radius)" />
    </div>
    <div className={styles.faces}>
      <QLYNetworkImage url={iconUrl} width={48} height={48} shape="circle" isHeadImg />
      <QLYNetworkImage url={pendingUrl} width={48} height={48} shape="circle" isHeadImg />
      <QLYNetworkImage url={missingUrl} width={48} height={48} shape="circle" isHeadImg />
      <SvgImage assetName={scalesIconUrl} width={48} />
      <SvgImage assetName={scalesIconUrl} width={48} color="var(--orange)" />
    </div>
  </Section>
)

/**
 * Makes a list that serves the numbers from 1 to `count` in pages of 50, in place of a request. A
 * `code` other than 200 imitates a failed response.
 */
const createList = (count: number, code = 200) =>
  new PagedList<number>(50, async ({ pageNum, pageSize }) => {
    // Long enough to see the loading state.
    await wait(600)
    const startIndex = (pageNum - 1) * pageSize
    // Pages count from 1. With a count of 3, page 1 gives 1, 2, 3; page 2 starts at 50, and 3 - 50
    // is below zero, so `Math.max` makes the page empty instead of passing a negative length.
    const result = Array.from({ length: Math.max(0, Math.min(pageSize, count - startIndex)) }, (_, index) => startIndex + index + 1)
    return new BaseResponse({ code, result })
  })

/**
 * Shows a very long list, a short one with an end line, an empty one and a broken one side by
 * side.
 */
const Lists = observer(function Lists() {
  // The initializer keeps the same lists across redraws. Creating them in the body would start
  // again from the first page each time.
  const [lists] = useState(() => {
    const newLists = { many: createList(10_000), few: createList(3), none: createList(0), broken: createList(0, 500) }
    // The first page has to be requested here. The four lists load at the same time, and `void`
    // marks that nobody waits for them.
    for (const list of Object.values(newLists)) void list.reload()
    return newLists
  })
  const drawRow = (number: number) => <div className={styles.row}>第{number}位客户</div>
  return (
    <Section title="列表">
      <div className={styles.lists}>
        <div>
          <RefreshableList list={lists.many} row={drawRow} rowKey={Number} divided />
        </div>
        <div>
          <RefreshableList list={lists.few} row={drawRow} rowKey={Number} divided end={<NoDataLine />} />
        </div>
        <div>
          <RefreshableList list={lists.none} row={drawRow} />
        </div>
        <div>
          <RefreshableList list={lists.broken} row={drawRow} />
        </div>
      </div>
      <SectionedNames />
      <NoDataLine text="或者" />
      {buildBillNoData()}
    </Section>
  )
})

/**
 * Sorted by their pinyin and spread over many first letters, so the sections are well filled.
 */
const surnames = '安白陈丁方高何江康林马聂欧彭秦任苏田王徐杨周'
/**
 * The surnames repeat after 22 names, so the 23rd is '安先生23'. The number keeps the names distinct,
 * which matters because they serve as row keys.
 */
const names = Array.from({ length: 10_000 }, (_, index) => `${surnames[index % surnames.length]}先生${index + 1}`)

/**
 * Draws 10,000 names in sections by first letter.
 */
function SectionedNames() {
  const isReady = usePinyin()
  // Grouping needs the pinyin data, so the list stays empty until it is ready. The memo avoids
  // grouping 10,000 names again on each redraw.
  const entries = useMemo(() => (isReady ? groupByFirstLetter(names, String) : []), [isReady])
  return (
    <div className={styles.names}>
      <SectionedListView entries={entries} row={(name) => <div className={styles.row}>{name}</div>} rowKey={String} />
    </div>
  )
}

/**
 * Runs the pickers and lists the names of what was picked. The latest result replaces the earlier
 * one and is also what the preview opens.
 */
function FilePickers() {
  const [picked, setPicked] = useState<Picked[]>([])
  // Brings the three shapes of result to one array: null becomes [], a single file becomes [file],
  // and an array is flattened back to itself. A null result therefore clears the earlier choice.
  const showPicked = (files: Picked | null | Picked[]) => setPicked([files ?? []].flat())
  const pickers: Record<string, () => Promise<Picked | null | Picked[]>> = {
    选择图片: () => ImagePickerManager.selectMultiImage(),
    拍照或相册: () => ImagePickerManager.albumPhotographGetImages(),
    文件或照片: () => ImagePickerManager.selectFileOrImage(),
    选择视频: () => ImagePickerManager.selectVideo(),
  }
  // Plain files are left out, because the preview is given just images and videos.
  const previewSources = picked.filter(({ kind }) => kind !== 'file').map(({ path, kind }) => ({ url: path, type: kind as string }))
  // With nothing to preview, the button falls back to four examples, among them a video and a
  // missing picture. They also show that the preview takes both bare addresses and objects with a
  // type.
  return (
    <Section title="选取与预览">
      <div className={pageStyles.buttons}>
        {Object.entries(pickers).map(([name, pickFiles]) => (
          <CustomButton key={name} text={name} kind="secondary" onTap={async () => showPicked(await pickFiles())} />
        ))}
        <CustomButton
          text="预览"
          onTap={() =>
            ImageVideoPreview.openPreview(
              previewSources.length ? previewSources : [posterUrl, { url: videoUrl, type: 'video' }, iconUrl, missingUrl],
            )
          }
        />
      </div>
      {picked.map(({ path, name }) => (
        <span key={path}>{name}</span>
      ))}
    </Section>
  )
}
