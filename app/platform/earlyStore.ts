const inMemory = new Map<string, string>()

/** Small texts that can be read before `store` is open. If the browser refuses to store them, they last until the app closes. */
export const earlyStore = {
  get(name: string): string | null {
    try {
      return localStorage.getItem(name) ?? inMemory.get(name) ?? null
    } catch {
      return inMemory.get(name) ?? null
    }
  },
  set(name: string, text: string) {
    inMemory.set(name, text)
    try {
      localStorage.setItem(name, text)
    } catch {
      // the browser refuses to store anything, or its storage is full
    }
  },
}
