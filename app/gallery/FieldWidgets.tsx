/*
 * Shows the text fields with different keyboards, hidden text, a suffix, growing height and a
 * filter on characters. The fields share one observable object, and `bind` connects each of them
 * to one key of it.
 */
import { observer, useLocalObservable } from 'mobx-react-lite'
import ClearIcon from '~icons/ph/x-circle-fill'
import { bind } from '../ui/fields/bind'
import { CustomTextField } from '../ui/fields/CustomTextField'
import { CustomTextFieldNew } from '../ui/fields/CustomTextFieldNew'
import { Section } from './Section'

export const FieldWidgets = observer(function FieldWidgets() {
  // `found` starts filled, so its clear button is visible from the start.
  const texts = useLocalObservable(() => ({ phone: '', password: 'quillory', found: '浦东', note: '', amount: '' }))
  // The negative margin cancels the padding: the area to tap grows by 13 pixels on each side
  // without taking more room in the field.
  const clearButton = (
    <button
      type="button"
      aria-label="清空"
      onClick={() => (texts.found = '')}
      style={{ display: 'grid', padding: 13, margin: -13, color: 'var(--text-faint)' }}
    >
      <ClearIcon />
    </button>
  )
  // The component has to be an observer: it reads `texts.found` here to decide on the suffix. Once
  // the text is empty, the expression gives an empty string and no button is drawn.
  return (
    <Section title="输入框">
      <CustomTextField {...bind(texts, 'phone')} hintText="请输入手机号" keyboardType="phone" />
      <CustomTextField {...bind(texts, 'password')} hintText="请输入密码" keyboardType="text" obscureText />
      <CustomTextField
        {...bind(texts, 'found')}
        hintText="备注"
        keyboardType="text"
        filled
        height={42}
        suffix={texts.found && clearButton}
      />
      <CustomTextField {...bind(texts, 'note')} hintText="随内容增高，最多五行" keyboardType="text" maxLines={5} />
      <CustomTextFieldNew {...bind(texts, 'amount')} hintText="请输入金额，只收数字和小数点" keyboardType="number" allowed={/[0-9.]/} />
    </Section>
  )
})
