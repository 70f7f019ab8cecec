import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { CommentController } from './CommentController'
import styles from './CommentPage.module.css'

/** Rates a member of a group. */
export const CommentPage = observer(function CommentPage() {
  const { args: member, title, form, submitAppScore } = useController(CommentController)
  return (
    <BasePage title={title} bottom={<SendButton text="提交" send={submitAppScore} />}>
      <div className={styles.content}>
        <QLYNetworkImage url={member?.avatar} isHeadImg shape="circle" width={66} height={66} />
        <strong className={styles.name}>{member?.nickname}</strong>
        {title && <span className={styles.role}>{title}</span>}
        <div className={styles.words}>
          <FormRows form={form} only={['content']} />
        </div>
        <div className={styles.scores}>
          <FormRows form={form} except={['content']} />
        </div>
      </div>
    </BasePage>
  )
})
