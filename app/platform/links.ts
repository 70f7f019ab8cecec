/** Whether an address from outside leads to a web page. */
export const isWebAddress = (url: string | null | undefined) => /^https?:\/\//i.test(url ?? '') && URL.canParse(url!)
const isMarket = (url: string) => url.startsWith('market://')

/** The dialler and other apps. */
export const links = {
  dial(number: string) {
    location.href = `tel:${encodeURIComponent(number)}`
  },
  canOpen: async (url: string) => isWebAddress(url) || (isMarket(url) && /Android/.test(navigator.userAgent)),
  /** Anything else than a web page or the app market stays closed. */
  open(url: string) {
    if (isMarket(url)) location.href = url
    else if (isWebAddress(url)) window.open(url, '_blank', 'noopener')
  },
}
