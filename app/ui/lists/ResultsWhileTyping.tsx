import type { ReactNode } from 'react'

/**
 * Search results that appear while the user types. A tap on a result leaves the focus in the search field. If the field lost the
 * focus, the browser would end the composition of a word. That would start another search, and move the result away from the
 * finger.
 */
export const ResultsWhileTyping = ({ className, children }: { className?: string; children: ReactNode }) => (
  // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the focus where it is
  <div className={className} onMouseDown={(event) => event.preventDefault()}>
    {children}
  </div>
)
