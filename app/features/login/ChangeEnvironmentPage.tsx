import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { ChangeEnvironmentController, environmentList } from './ChangeEnvironmentController'
import styles from './ChangeEnvironmentPage.module.css'

export const ChangeEnvironmentPage = observer(function ChangeEnvironmentPage() {
  const controller = useController(ChangeEnvironmentController)
  return (
    <BasePage title="切换环境">
      <div className={styles.page}>
        {environmentList.map(({ title, url }) => (
          <button
            key={title}
            type="button"
            className={styles.environment}
            aria-pressed={url === controller.selectedUrl}
            onClick={() => (controller.selectedUrl = url)}
          >
            {title}
            {url}
          </button>
        ))}
        <CustomButton text="提交" onTap={controller.setBaseURL} className={styles.submit} />
      </div>
    </BasePage>
  )
})
