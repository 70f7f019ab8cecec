import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { CommentController, qualities } from './CommentController'
import styles from './CommentPage.module.css'
import { Stars } from './Stars'

/** Rates someone who serves a group. */
export const CommentPage = observer(function CommentPage() {
  const { args: member, title, form, submitAppScore } = useController(CommentController)
  return (
    <BasePage title={title} bottom={<SendButton text="提交" send={submitAppScore} />}>
      <div className={styles.content}>
        <QLYNetworkImage url={member?.avatar} isHeadImg shape="circle" width={66} height={66} />
        <strong className={styles.name}>{member?.nickname}</strong>
        {title && <span className={styles.role}>{title}</span>}
        <FieldFrame className={styles.opinion}>
          <Input {...bind(form, 'content')} hintText="多多描述客服的服务感受，我们会进步的更快哦~" minLines={4} maxLines={7} />
        </FieldFrame>
        <div className={styles.scores}>
          {qualities.map(({ key, label }) => (
            <Stars key={key} label={label} count={form[key]} onChoose={(count) => (form[key] = count)} />
          ))}
        </div>
      </div>
    </BasePage>
  )
})
