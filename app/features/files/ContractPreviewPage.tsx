import { useLayoutEffect } from 'react'
import { BasePage } from '../../core/BasePage'
import { useController, useRoute } from '../../core/NavigatorView'
import { navigator } from '../../core/navigator'
import { ContractPreviewController } from './ContractPreviewController'
import styles from './ContractPreviewPage.module.css'

export function ContractPreviewPage() {
  const route = useRoute()
  const controller = useController(ContractPreviewController)
  useLayoutEffect(() => {
    controller.leave = () => navigator.close(route)
  }, [controller, route])
  return (
    <BasePage
      title="预览文件"
      right={
        <button type="button" className={styles.downloads} onClick={controller.openDownloads}>
          我的下载
        </button>
      }
    >
      {null}
    </BasePage>
  )
}
