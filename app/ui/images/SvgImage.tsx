import { useTint } from './useTint'

interface SvgImageProps {
  /** The address that importing an .svg file returns. */
  assetName: string
  width?: number | string
  height?: number | string
  /** Draws the whole image in this colour. */
  color?: string
  alt?: string
}

/** One of the app's own vector images. */
export function SvgImage({ assetName, width, height, color, alt = '' }: SvgImageProps) {
  const tint = useTint(color)
  return (
    <>
      {tint.definition}
      <img src={assetName} alt={alt} style={{ width, height, ...tint.style }} />
    </>
  )
}
