import PlusIcon from '~icons/ph/plus-bold'
import { FloatingButton, FloatingButtons } from '../../../ui/buttons/FloatingButtons'

interface AddButtonProps {
  label: string
  onTap?: () => void
}

/** A floating button to add something to a list. */
export const AddButton = ({ label, onTap }: AddButtonProps) => (
  <FloatingButtons bottom="calc(46px + var(--bottom-bar))">
    <FloatingButton isMain label={label} icon={<PlusIcon />} onTap={onTap} />
  </FloatingButtons>
)
