import { contentOf, nameOf } from './disk'

/** The phone offers its apps, and none was chosen: the user has thought better of it, or is still choosing from a first tap. */
export const isUndecided = (error: unknown) => ['AbortError', 'InvalidStateError'].includes((error as Error).name)

/** The ways out of the app's own disk into the phone. */
export const handOver = {
  /** Puts a copy into the phone's download folder, which its gallery and file manager list. */
  save(file: Blob, name: string) {
    const link = document.createElement('a')
    link.href = URL.createObjectURL(file)
    link.download = name
    link.click()
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  },

  /** Offers the file to the phone's other apps; false when the phone can't, or no touch has just asked for it. */
  async share(file: File): Promise<boolean> {
    if (!navigator.userActivation?.isActive || !navigator.canShare?.({ files: [file] })) return false
    try {
      await navigator.share({ files: [file] })
    } catch (error) {
      return isUndecided(error)
    }
    return true
  },

  /** Lets another app open the file; where it can't be shared, it goes to the phone's download folder, from where it opens. */
  async open(path: string, name = nameOf(path)) {
    const content = await contentOf(path)
    const file = new File([content], name, { type: content.type })
    if (!(await handOver.share(file))) handOver.save(file, name)
  },
}
