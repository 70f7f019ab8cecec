import type { ReactNode } from 'react'
import type { OverlayOptions } from '../overlays/Overlay'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'

interface ChoiceOptions extends OverlayOptions {
  cancelText?: string
  sureText?: string
  /** Coloured buttons with round ends, in place of plain texts. */
  round?: boolean
}

/** A dialog with two buttons. Answers which one was tapped: true, false, or nothing when the user left it otherwise. */
export function showChoice(body: ReactNode, { cancelText = '取消', sureText = '确定', round, ...overlay }: ChoiceOptions) {
  return showDialog<boolean>(
    (close) => (
      <>
        {body}
        <DialogButtons
          round={round}
          buttons={[
            { text: cancelText, onTap: () => close(false) },
            { text: sureText, onTap: () => close(true), primary: true },
          ]}
        />
      </>
    ),
    overlay,
  ).closed
}
