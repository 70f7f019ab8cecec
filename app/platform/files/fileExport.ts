import { fileNameOf, readFileAt } from './disk'

/** Whether the user chose no app in the share sheet, or another share sheet is still open. */
export const isShareUnfinished = (error: unknown) => ['AbortError', 'InvalidStateError'].includes((error as Error).name)

/** Passes files from the app to the phone: to its download folder, or to other apps. */
export const fileExport = {
  /** Saves a copy in the phone's download folder, which its gallery and file manager show. */
  save(file: Blob, name: string) {
    const link = document.createElement('a')
    link.href = URL.createObjectURL(file)
    link.download = name
    link.click()
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  },

  /** Shows the phone's share sheet. Resolves to false if the file can't be shared, or there was no recent touch. */
  async share(file: File): Promise<boolean> {
    if (!navigator.userActivation?.isActive || !navigator.canShare?.({ files: [file] })) return false
    try {
      await navigator.share({ files: [file] })
    } catch (error) {
      return isShareUnfinished(error)
    }
    return true
  },

  /** Shares the file with another app. If that is not possible, saves it in the phone's download folder. */
  async open(path: string, name = fileNameOf(path)) {
    const content = await readFileAt(path)
    const file = new File([content], name, { type: content.type })
    if (!(await fileExport.share(file))) fileExport.save(file, name)
  },
}
