import type { CSSProperties, ReactNode } from 'react'

interface FieldFrameProps {
  className?: string
  style?: CSSProperties
  children: ReactNode
}

/** What stands around a field: its title, its unit, its line. A tap on any of it begins typing. */
export function FieldFrame({ children, ...frame }: FieldFrameProps) {
  // biome-ignore lint/a11y/noLabelWithoutControl: the field is among the children
  return <label {...frame}>{children}</label>
}
