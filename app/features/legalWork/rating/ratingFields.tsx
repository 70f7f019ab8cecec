import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import { field } from '../../../ui/forms/fields'
import styles from './CommentPage.module.css'
import { Stars } from './Stars'

const percentOfStar = 20

export const opinionField = field({
  title: '服务感受',
  hint: '多多描述客服的服务感受，我们会进步得更快哦~',
  missing: '请填写服务感受',
  empty: '',
  draw: ({ hint, value, change, aria }) => (
    <FieldFrame className={styles.opinion}>
      <Input {...aria} value={value} onChange={change} hintText={hint} minLines={4} maxLines={7} />
    </FieldFrame>
  ),
})

/** One to five stars. The request parameter `name` contains them as a percentage. */
export const starsField = (title: string, name: string) =>
  field<number | null>({
    title,
    missing: `请给${title}评分`,
    empty: null,
    toParams: (count) => ({ [name]: count! * percentOfStar }),
    draw: ({ value, change }) => <Stars label={title} count={value} onChoose={change} />,
  })
