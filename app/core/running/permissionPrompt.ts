const settleMs = 600
let settling: ReturnType<typeof setTimeout> | undefined

/** A system prompt pauses and resumes the app. `isRequestingPermission` marks this, so that the resume can be ignored. */
export const permissionPrompt = {
  isRequestingPermission: false,

  async during<T>(asking: Promise<T>): Promise<T> {
    clearTimeout(settling) // of the previous prompt
    this.isRequestingPermission = true
    try {
      return await asking
    } finally {
      settling = setTimeout(() => {
        this.isRequestingPermission = false
      }, settleMs)
    }
  },
}
