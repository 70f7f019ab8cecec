import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { isHeld } from './hold'
import { useRoute } from './NavigatorView'

/** Wraps form fields, which are disabled while they are being sent. The page or dialog can still be closed. */
export const Held = observer(function Held({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <div className={className} inert={isHeld(useRoute())}>
      {children}
    </div>
  )
})
