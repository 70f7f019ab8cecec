const resumeDelayMs = 600
let resetTimer: ReturnType<typeof setTimeout> | undefined

/** A system prompt pauses and resumes the app. `isRequestingPermission` marks this, so that the resume can be ignored. */
export const permissionPrompt = {
  isRequestingPermission: false,

  async during<T>(promptResult: Promise<T>): Promise<T> {
    clearTimeout(resetTimer) // of the previous prompt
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
