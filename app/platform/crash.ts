let userId = ''

function send(message: string, detail: string) {
  const address = import.meta.env.VITE_CRASH_ADDRESS as string
  if (!address) return console.error(message, detail)
  const report = { app: import.meta.env.VITE_CRASH_APP_ID, userId, message, detail }
  navigator.sendBeacon(address, JSON.stringify(report))
}

/** Sends error reports to the crash service or, without its address, to the console. */
export const crash = {
  setUserId(text: string) {
    userId = text
  },
  upload: send,
}
