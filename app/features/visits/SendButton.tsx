import { CustomButton } from '../../ui/buttons/CustomButton'

/** At the right of the title bar: sends what the page holds. */
export const SendButton = ({ text, onTap }: { text: string; onTap: () => unknown }) => (
  <CustomButton
    text={text}
    onTap={onTap}
    style={{ width: 45, height: 24, padding: 0, borderRadius: 4, background: '#005be3', fontSize: 12 }}
  />
)
