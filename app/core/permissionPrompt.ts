const settleMs = 600

/** While the system asks the user something, the app is covered; coming back from there is no return to the app. */
export const permissionPrompt = {
  isRequestingPermission: false,

  async during<T>(asking: Promise<T>, settle = settleMs): Promise<T> {
    this.isRequestingPermission = true
    try {
      return await asking
    } finally {
      setTimeout(() => {
        this.isRequestingPermission = false
      }, settle)
    }
  },
}
