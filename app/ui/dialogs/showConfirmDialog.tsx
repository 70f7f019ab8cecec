import type { ReactNode } from 'react'
import type { OverlayOptions } from '../overlays/Overlay'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'

interface ChoiceOptions extends OverlayOptions {
  cancelText?: string
  sureText?: string
  /** Coloured buttons with round ends, instead of plain texts. */
  round?: boolean
}

/** A dialog with two buttons. Resolves to whether the second one was tapped, or to undefined if neither was. */
export function showConfirmDialog(body: ReactNode, { cancelText = '取消', sureText = '确定', round, ...overlay }: ChoiceOptions) {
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
