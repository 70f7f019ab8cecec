import type { CSSProperties, ReactNode } from 'react'

interface FieldFrameProps {
  className?: string
  style?: CSSProperties
  children: ReactNode
}

/** The area around a field, with its title, unit or underline. A tap anywhere on it focuses the field. */
export function FieldFrame({ children, ...frame }: FieldFrameProps) {
  // biome-ignore lint/a11y/noLabelWithoutControl: the field is among the children
  return <label {...frame}>{children}</label>
}
