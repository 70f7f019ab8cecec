import { CustomButton } from '../buttons/CustomButton'

/** Another way to log in, at the lower edge of the login screens. */
export function buildBottomButton(text: string, onTap: () => unknown) {
  return <CustomButton text={text} kind="outline" onTap={onTap} style={{ height: 45, fontSize: 14 }} />
}
