/** Whether a text is a valid address of a web page. */
export const isWebAddress = (url: string | null | undefined) => /^https?:\/\//i.test(url ?? '') && URL.canParse(url!)
const isMarket = (url: string) => url.startsWith('market://')

/** Opens the dialler, web pages and the app store. */
export const links = {
  dial(number: string) {
    location.href = `tel:${encodeURIComponent(number)}`
  },
  canOpen: async (url: string) => isWebAddress(url) || (isMarket(url) && /Android/.test(navigator.userAgent)),
  /** Opens nothing but web pages and the app store. */
  open(url: string) {
    if (isMarket(url)) location.href = url
    else if (isWebAddress(url)) window.open(url, '_blank', 'noopener')
  },
}
