import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { UntilRead } from '../../../ui/lists/UntilRead'
import { QuestionField } from './QuestionField'
import { TitleGenerateController } from './TitleGenerateController'
import { WrittenText } from './WrittenText'

export const TitleGenerateView = observer(function TitleGenerateView() {
  const controller = useController(TitleGenerateController)
  const { modelDetail, questions, showForm, state } = controller
  if (!modelDetail) {
    return (
      <BasePage title="生成">
        <UntilRead state={state} read={controller.getHumanChatModelDetail} />
      </BasePage>
    )
  }
  const { title, price } = modelDetail
  const button = showForm ? (price === 0 ? '免费创作' : `${price ?? 0}点生成创作`) : '重新生成'
  return (
    <BasePage
      title={title || '生成'}
      bottom={<CustomButton text={button} onTap={showForm ? controller.generate : controller.backToForm} />}
    >
      {showForm ? (
        <RowCards>
          <FieldCard>
            {questions.map((question, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a question is its place
              <QuestionField key={place} question={question} />
            ))}
          </FieldCard>
        </RowCards>
      ) : (
        <WrittenText controller={controller} />
      )}
    </BasePage>
  )
})
