import { extensionOf } from './fileNames'
import { loadFileScreens } from './loadFileScreens'
import { openDocument } from './openDocument'

/** Opens a file in the viewer for its type. Documents open in the reader. */
export async function openFile({ path, name, url }: { path: string; name: string; url: string }) {
  const screens = await loadFileScreens()
  switch (extensionOf(path)) {
    case 'mp4':
      return screens.openVideo(path)
    case 'mp3':
      return screens.openAudio(path)
    case 'jpg':
    case 'jpeg':
    case 'png':
    case 'gif':
      return screens.openImage(path)
    default:
      return openDocument(path, name, url)
  }
}
