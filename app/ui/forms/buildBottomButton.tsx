import { CustomButton } from '../buttons/CustomButton'

/** A button for another login method, at the bottom of the login pages. */
export function buildBottomButton(text: string, onTap: () => unknown) {
  return <CustomButton text={text} kind="outline" onTap={onTap} style={{ height: 45, fontSize: 14 }} />
}
