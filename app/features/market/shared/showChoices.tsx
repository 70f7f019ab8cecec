import { observer } from 'mobx-react-lite'
import CheckIcon from '~icons/ph/check-circle-fill'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import type { TextValue } from '../../../ui/fields/bind'
import { buildRowTextField } from '../../../ui/forms/buildRowTextField'
import { ClosableHeader } from '../../../ui/overlays/ClosableHeader'
import type { OverlayOptions } from '../../../ui/overlays/Overlay'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './showChoices.module.css'

interface ChoicesOptions<Choice> extends Pick<OverlayOptions, 'isDangerous'> {
  /** Shown above the choices. */
  note?: string
  choices: readonly Choice[]
  name: (choice: Choice) => string | null
  isChosen: (choice: Choice) => boolean
  /** The sheet closes when `onTap` or `onSure` resolves to true. */
  onTap: (choice: Choice) => unknown
  /** A text field, in case none of the choices fits. */
  other: TextValue
  onSure: () => unknown
}

/** Lets the user choose an option or type a text. Resolves to whether the user has decided. */
export async function showChoices<Choice>(title: string, options: ChoicesOptions<Choice>): Promise<boolean> {
  const { closed } = showSheet<boolean>(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={() => close()} />
        <Choices {...options} onDecided={() => close(true)} />
      </>
    ),
    { label: title, isDangerous: options.isDangerous },
  )
  return (await closed) === true
}

interface ChoicesProps<Choice> extends ChoicesOptions<Choice> {
  onDecided: () => void
}

const Choices = observer(function Choices<Choice>({ onDecided, ...options }: ChoicesProps<Choice>) {
  const { note, choices, name, isChosen, onTap, other, onSure } = options
  const closeIf = (action: () => unknown) => async () => (await action()) === true && onDecided()
  return (
    <div className={styles.choices}>
      {note && <p className={styles.note}>{note}</p>}
      {choices.map((choice, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
        <button key={index} type="button" className={styles.choice} aria-pressed={isChosen(choice)} onClick={closeIf(() => onTap(choice))}>
          {name(choice)}
          {isChosen(choice) && <CheckIcon />}
        </button>
      ))}
      {buildRowTextField('其他类型', '请输入8个字以内的类型信息', { ...other, must: false, titleColor: 'var(--text)' })}
      <div className={styles.sure}>
        <CustomButton text="确定" onTap={closeIf(onSure)} />
      </div>
    </div>
  )
})
