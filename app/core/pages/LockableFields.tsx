import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { areFieldsLocked } from './lockFields'
import { useRoute } from './NavigatorView'

/** Wraps form fields, which are disabled while they are being sent. The page or dialog can still be closed. */
export const LockableFields = observer(function LockableFields({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <div className={className} inert={areFieldsLocked(useRoute())}>
      {children}
    </div>
  )
})
