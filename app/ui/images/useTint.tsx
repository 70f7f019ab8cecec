import { useId } from 'react'

/** Draws an image in one colour, but not its transparent parts. `style` is for the image, `definition` goes beside it. */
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
