import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { isHeld } from './hold'
import { useRoute } from './NavigatorView'

/** What a user fills in. It stands still while it is being sent; the way out of its page or dialog stays open. */
export const Held = observer(function Held({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <div className={className} inert={isHeld(useRoute())}>
      {children}
    </div>
  )
})
