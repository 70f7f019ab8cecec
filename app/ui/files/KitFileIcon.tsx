import type { ComponentType, SVGProps } from 'react'
import AudioIcon from '~icons/ph/file-audio-fill'
import WordIcon from '~icons/ph/file-doc-fill'
import UnknownIcon from '~icons/ph/file-fill'
import ImageIcon from '~icons/ph/file-image-fill'
import PdfIcon from '~icons/ph/file-pdf-fill'
import PptIcon from '~icons/ph/file-ppt-fill'
import TextIcon from '~icons/ph/file-text-fill'
import VideoIcon from '~icons/ph/file-video-fill'
import ExcelIcon from '~icons/ph/file-xls-fill'
import ZipIcon from '~icons/ph/file-zip-fill'

interface Kind {
  name: string
  Icon: ComponentType<SVGProps<SVGSVGElement>>
  color: string
  extensions: string[]
}

const unknownKind: Kind = { name: '文件', Icon: UnknownIcon, color: '#9aa3af', extensions: [] }
const kinds: Kind[] = [
  { name: 'Word文档', Icon: WordIcon, color: '#2b6cd4', extensions: ['doc', 'docx'] },
  { name: '演示文稿', Icon: PptIcon, color: '#e0592a', extensions: ['ppt', 'pptx'] },
  { name: '表格', Icon: ExcelIcon, color: '#1f9254', extensions: ['xls', 'xlsx'] },
  { name: 'PDF文档', Icon: PdfIcon, color: '#e5403a', extensions: ['pdf'] },
  { name: '压缩文件', Icon: ZipIcon, color: '#d99a1c', extensions: ['zip', 'rar', '7z', 'tar', 'gz', 'xz', 'bz2'] },
  { name: '文本', Icon: TextIcon, color: '#5b7ba6', extensions: ['txt'] },
  { name: '图片', Icon: ImageIcon, color: '#19a5b8', extensions: ['jpg', 'bmp', 'gif', 'png', 'jpeg', 'tif', 'wmf', 'dib'] },
  { name: '音频', Icon: AudioIcon, color: '#ff8a1f', extensions: ['mp3'] },
  { name: '视频', Icon: VideoIcon, color: '#7d5fd3', extensions: ['mp4', 'avi', 'mov', 'wmv', 'flv'] },
]

/** An icon for the type of a file, by its extension. */
export function KitFileIcon({ fileName, size = 50 }: { fileName: string; size?: number }) {
  const extension = fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase()
  const { name, Icon, color } = kinds.find(({ extensions }) => extensions.includes(extension)) ?? unknownKind
  return <Icon role="img" aria-label={name} style={{ flex: 'none', width: size, height: size, padding: 4, color }} />
}
