/** What files are shown in, and what the user is asked about them. */
export interface FileScreens {
  openImage(path: string): void
  openAudio(path: string): void
  openVideo(path: string): void
  /** Whether the app may keep files on the phone; offers the phone's settings when it may not. */
  askForStorage(): Promise<boolean>
}

let load: () => Promise<FileScreens>

/** These screens stand above the services, so they are handed in when the app is put together. */
export function showFilesIn(screens: typeof load) {
  load = screens
}

export const fileScreens = () => load()
