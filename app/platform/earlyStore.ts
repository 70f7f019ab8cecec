const ofThisRun = new Map<string, string>()

/** Small texts that are at hand before anything is open. Where the browser keeps none for us, they last as long as the run. */
export const earlyStore = {
  get(name: string): string | null {
    try {
      return localStorage.getItem(name) ?? ofThisRun.get(name) ?? null
    } catch {
      return ofThisRun.get(name) ?? null
    }
  },
  set(name: string, text: string) {
    ofThisRun.set(name, text)
    try {
      localStorage.setItem(name, text)
    } catch {
      // refused, or full
    }
  },
}
