const settleMs = 600
let settling: ReturnType<typeof setTimeout> | undefined

/** While the system asks the user something, the app is covered; coming back from there is no return to the app. */
export const permissionPrompt = {
  isRequestingPermission: false,

  async during<T>(asking: Promise<T>): Promise<T> {
    clearTimeout(settling) // of a question just before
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
