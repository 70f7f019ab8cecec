import { account } from '../../../chat-kit/core/account'

let latest: string | null = null
account.begin(() => {
  latest = null
})

/** What the user's messages carry along, as the back end last told it. A chat that has been told nothing of its own sends this. */
export const latestCustomData = {
  get: () => latest,
  set(text: string) {
    latest = text
  },
}
