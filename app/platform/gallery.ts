import { files } from './files'
import { fileNameOf } from './files/disk'
import { fileExport } from './files/fileExport'
import { toJpeg } from './pickers/pictures'
import { util } from './util'

const attempt = async (save: () => Promise<void>) => ({
  isSuccess: await save().then(
    () => true,
    () => false,
  ),
})

/** Saves files to the phone's download folder, which its gallery shows. */
export const gallery = {
  /** Saves an image as a JPEG. */
  saveImage: (bytes: Blob | BufferSource, quality = 80, name = `pyq_${util.microTime()}`) =>
    attempt(async () => fileExport.save(await toJpeg(new Blob([bytes as BlobPart]), { quality }), `${name}.jpg`)),

  /** Saves an image or a video as it is. */
  saveFile: (path: string) => attempt(async () => fileExport.save(await files.read(path), fileNameOf(path))),
}
