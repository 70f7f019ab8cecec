import { expect, test, vi } from 'vitest'
import { files } from './files'
import { fileExport } from './files/fileExport'
import { gallery } from './gallery'

test('saves images as JPEG and files unchanged, and reports failures', async () => {
  const save = vi.spyOn(fileExport, 'save').mockImplementation(() => {})
  const canvas = new OffscreenCanvas(10, 10)
  canvas.getContext('2d')
  expect(await gallery.saveImage(await canvas.convertToBlob())).toEqual({ isSuccess: true })
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ type: 'image/jpeg' }), expect.stringMatching(/^pyq_\d{16}\.jpg$/))

  const svg = '<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"/>'
  expect(await gallery.saveImage(new TextEncoder().encode(svg))).toEqual({ isSuccess: true })
  expect(await createImageBitmap(save.mock.lastCall![0] as Blob)).toMatchObject({ width: 20, height: 10 })

  const path = `${await files.tempDir()}/temp.mp4`
  await files.write(path, 'film')
  expect(await gallery.saveFile(path)).toEqual({ isSuccess: true })
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ size: 4 }), 'temp.mp4')

  expect(await gallery.saveImage(new TextEncoder().encode('<html>'))).toEqual({ isSuccess: false })
  expect(await gallery.saveFile('/temp/missing.mp4')).toEqual({ isSuccess: false })
  expect(save).toHaveBeenCalledTimes(3)
})
