import type { ComponentType, SVGProps } from 'react'
import AudioIcon from '~icons/ph/file-audio-duotone'
import WordIcon from '~icons/ph/file-doc-duotone'
import UnknownIcon from '~icons/ph/file-duotone'
import PictureIcon from '~icons/ph/file-image-duotone'
import PdfIcon from '~icons/ph/file-pdf-duotone'
import TextIcon from '~icons/ph/file-txt-duotone'
import VideoIcon from '~icons/ph/file-video-duotone'
import SheetIcon from '~icons/ph/file-xls-duotone'

interface FileIcon {
  shape: ComponentType<SVGProps<SVGSVGElement>>
  color: string
}

/** The first that occurs in the name decides. */
const byEnding: [ending: RegExp, icon: FileIcon][] = [
  [/\.pdf/, { shape: PdfIcon, color: '#e5484d' }],
  [/\.(png|jpe?g)/, { shape: PictureIcon, color: '#17a673' }],
  [/\.doc/, { shape: WordIcon, color: '#2b6cd4' }],
  [/\.txt/, { shape: TextIcon, color: '#6b7a90' }],
  [/\.mp4/, { shape: VideoIcon, color: '#8c6bc9' }],
  [/\.xls/, { shape: SheetIcon, color: '#1d8a4e' }],
  [/\.mp3/, { shape: AudioIcon, color: '#ff8a1f' }],
]

export function fileIcon(name: string): FileIcon {
  const lower = name.toLowerCase()
  return byEnding.find(([ending]) => ending.test(lower))?.[1] ?? { shape: UnknownIcon, color: '#6b7a90' }
}
