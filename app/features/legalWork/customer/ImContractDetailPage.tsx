import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import type { ImUserDetail2Signfiles } from '../../../records/chatCustomers'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import styles from './ImContractDetailPage.module.css'

/** The scanned pages of a signed contract. */
export function ImContractDetailPage() {
  const { args: contract } = useRoute<ImUserDetail2Signfiles | undefined>()
  const pages = contract?.files?.map(({ resources }) => resources ?? '') ?? []
  return (
    <BasePage title={contract?.grouping ?? 'Quillory服务合同'}>
      {pages.length === 0 && <NoDataWidget />}
      <div className={styles.grid}>
        {pages.map((page, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: a picture may be repeated, and the order never changes
            key={index}
            type="button"
            aria-label={`第${index + 1}页`}
            onClick={() => ImageVideoPreview.openPreview(pages, index)}
          >
            <QLYNetworkImage url={page} width="100%" height="100%" />
          </button>
        ))}
      </div>
    </BasePage>
  )
}
