import { useId } from 'react'

/**
 * Returns what an image needs to be drawn in one colour: its `style`, and a `definition` to render beside it. Transparent parts
 * stay transparent.
 */
export function useTint(color: string | undefined) {
  const id = useId()
  if (!color) return {}
  const definition = (
    <svg width="0" height="0" style={{ position: 'absolute' }} aria-hidden="true">
      <filter id={id} colorInterpolationFilters="sRGB">
        <feFlood floodColor={color} />
        <feComposite in2="SourceAlpha" operator="in" />
      </filter>
    </svg>
  )
  return { style: { filter: `url("#${id}")` }, definition }
}
