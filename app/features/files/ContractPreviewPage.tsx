import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { ContractPreviewController } from './ContractPreviewController'
import styles from './ContractPreviewPage.module.css'

export function ContractPreviewPage() {
  const { openDownloads } = useController(ContractPreviewController)
  return (
    <BasePage
      title="预览文件"
      right={
        <button type="button" className={styles.downloads} onClick={openDownloads}>
          我的下载
        </button>
      }
    >
      {null}
    </BasePage>
  )
}
