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
import ways from './WidgetsPage.module.css'

const example = (name: string) => publicFileUrl(`examples/${encodeURIComponent(name)}`)
const poster = example('宣传海报.svg')
const icon = `${location.origin}/icons/icon-512.png`
const video = example('平台介绍.mp4')
const missingFile = example('没有这张图片.png')
/** A reserved address that never responds, to show images while they load. */
const pendingImage = 'https://192.0.2.1/picture.png'

const scales = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#0151ca" stroke-width="1.5"><path d="M12 4v16M8 20h8M5 7l14-2M5 7l-3 7h6L5 7Zm14-2-3 7h6l-3-7Z"/></svg>',
)}`

/** Images, lists, viewers and players in their states. */
export function MediaWidgets() {
  return (
    <>
      <Images />
      <Lists />
      <Picking />
      <Section title="视频">
        <VideoPlayWidget videoUrl={video} />
        <VideoPlayWidget videoUrl={missingFile} />
      </Section>
    </>
  )
}

const Images = () => (
  <Section title="图片">
    <div className={styles.pictures}>
      <QLYNetworkImage url={poster} height={96} borderRadius="var(--radius)" />
      <QLYNetworkImage url={pendingImage} height={96} borderRadius="var(--radius)" />
      <QLYNetworkImage url={missingFile} height={96} borderRadius="var(--radius)" />
    </div>
    <div className={styles.faces}>
      <QLYNetworkImage url={icon} width={48} height={48} shape="circle" isHeadImg />
      <QLYNetworkImage url={pendingImage} width={48} height={48} shape="circle" isHeadImg />
      <QLYNetworkImage url={missingFile} width={48} height={48} shape="circle" isHeadImg />
      <SvgImage assetName={scales} width={48} />
      <SvgImage assetName={scales} width={48} color="var(--orange)" />
    </div>
  </Section>
)

const rowsOf = (count: number, code = 200) =>
  new PagedList<number>(50, async ({ pageNum, pageSize }) => {
    await wait(600)
    const first = (pageNum - 1) * pageSize
    const result = Array.from({ length: Math.max(0, Math.min(pageSize, count - first)) }, (_, index) => first + index + 1)
    return new BaseResponse({ code, result })
  })

const Lists = observer(function Lists() {
  const [lists] = useState(() => {
    const made = { many: rowsOf(10_000), few: rowsOf(3), none: rowsOf(0), broken: rowsOf(0, 500) }
    for (const list of Object.values(made)) void list.reload()
    return made
  })
  const row = (number: number) => <div className={styles.row}>第{number}位客户</div>
  return (
    <Section title="列表">
      <div className={styles.lists}>
        <div>
          <RefreshableList list={lists.many} row={row} rowKey={Number} divided />
        </div>
        <div>
          <RefreshableList list={lists.few} row={row} rowKey={Number} divided end={<NoDataLine />} />
        </div>
        <div>
          <RefreshableList list={lists.none} row={row} />
        </div>
        <div>
          <RefreshableList list={lists.broken} row={row} />
        </div>
      </div>
      <SectionedNames />
      <NoDataLine text="或者" />
      {buildBillNoData()}
    </Section>
  )
})

const surnames = '安白陈丁方高何江康林马聂欧彭秦任苏田王徐杨周'
const names = Array.from({ length: 10_000 }, (_, index) => `${surnames[index % surnames.length]}先生${index + 1}`)

function SectionedNames() {
  const isReady = usePinyin()
  const entries = useMemo(() => (isReady ? groupByFirstLetter(names, String) : []), [isReady])
  return (
    <div className={styles.names}>
      <SectionedListView entries={entries} row={(name) => <div className={styles.row}>{name}</div>} rowKey={String} />
    </div>
  )
}

function Picking() {
  const [picked, setPicked] = useState<Picked[]>([])
  const take = (items: Picked | null | Picked[]) => setPicked([items ?? []].flat())
  const pickers: Record<string, () => Promise<Picked | null | Picked[]>> = {
    选择图片: () => ImagePickerManager.selectMultiImage(),
    拍照或相册: () => ImagePickerManager.albumPhotographGetImages(),
    文件或照片: () => ImagePickerManager.selectFileOrImage(),
    选择视频: () => ImagePickerManager.selectVideo(),
  }
  const shown = picked.filter(({ kind }) => kind !== 'file').map(({ path, kind }) => ({ url: path, type: kind as string }))
  return (
    <Section title="选取与预览">
      <div className={ways.ways}>
        {Object.entries(pickers).map(([name, pick]) => (
          <CustomButton key={name} text={name} kind="secondary" onTap={async () => take(await pick())} />
        ))}
        <CustomButton
          text="预览"
          onTap={() => ImageVideoPreview.openPreview(shown.length ? shown : [poster, { url: video, type: 'video' }, icon, missingFile])}
        />
      </div>
      {picked.map(({ path, name }) => (
        <span key={path}>{name}</span>
      ))}
    </Section>
  )
}
