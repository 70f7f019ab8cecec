import type { ReactNode } from 'react'

/**
 * Rows that are found while the user types. A tap on one leaves the focus in the search, with the word that is being spelled
 * there: its end would find others, and move the row away from under the finger.
 */
export const FoundWhileTyping = ({ className, children }: { className?: string; children: ReactNode }) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the focus where it is
  <div className={className} onMouseDown={(event) => event.preventDefault()}>
    {children}
  </div>
)
