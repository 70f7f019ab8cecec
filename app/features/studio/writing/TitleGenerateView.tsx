import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { TitleGenerateController } from './TitleGenerateController'
import { WrittenText } from './WrittenText'

export const TitleGenerateView = observer(function TitleGenerateView() {
  const controller = useController(TitleGenerateController)
  const { model, form, showForm } = controller
  if (!model.value || !form) {
    return (
      <BasePage title="生成">
        <DataPlaceholder source={model} />
      </BasePage>
    )
  }
  const { title, price } = model.value
  const buttonText = showForm ? (price === 0 ? '免费创作' : `${price ?? 0}点生成创作`) : '重新生成'
  return (
    <BasePage
      title={title || '生成'}
      bottom={<CustomButton text={buttonText} onTap={showForm ? controller.generate : controller.backToForm} />}
    >
      {showForm ? (
        <RowCards>
          <FieldCard>
            <FormRows form={form} />
          </FieldCard>
        </RowCards>
      ) : (
        <WrittenText controller={controller} />
      )}
    </BasePage>
  )
})
