const resumeDelayMs = 600
let resetTimer: ReturnType<typeof setTimeout> | undefined

/**
 * The phone pauses the app during a permission prompt, and resumes it afterwards. `isRequestingPermission` is still true then, so
 * that the app can ignore this resume.
 */
export const permissionPrompt = {
  isRequestingPermission: false,

  async during<T>(promptResult: Promise<T>): Promise<T> {
    clearTimeout(resetTimer) // the previous prompt may have started this timer
    this.isRequestingPermission = true
    try {
      return await promptResult
    } finally {
      resetTimer = setTimeout(() => {
        this.isRequestingPermission = false
      }, resumeDelayMs)
    }
  },
}
