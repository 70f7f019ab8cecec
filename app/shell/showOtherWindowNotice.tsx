import { BasePage } from '../core/pages/BasePage'
import { navigator } from '../core/pages/navigator'
import { reopenApp } from '../core/running/oneWindow'
import { NoDataWidget } from '../ui/lists/NoDataWidget'

/** The only page of a window while the app is used in another window. */
export const showOtherWindowNotice = () =>
  navigator.show(
    <BasePage title="Quillory-协作端" showBack={false}>
      <NoDataWidget text="已在其他窗口打开，点击在此继续使用" onTap={reopenApp} />
    </BasePage>,
    { name: '/elsewhere' },
  )
