/** The viewers for files, and the request for the permission to store them. */
export interface FileScreens {
  openImage(path: string): void
  openAudio(path: string): void
  openVideo(path: string): void
  /** Resolves to whether the app may store files. If not, offers to open the phone's settings. */
  askForStorage(): Promise<boolean>
}

let loadScreens: () => Promise<FileScreens>

/** Called when the app starts, because services can't import these screens from the UI. */
export function setFileScreens(loader: typeof loadScreens) {
  loadScreens = loader
}

export const loadFileScreens = () => loadScreens()
