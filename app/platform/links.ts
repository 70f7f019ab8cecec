/** The dialler and other apps. */
export const links = {
  dial(number: string) {
    location.href = `tel:${encodeURIComponent(number)}`
  },
  canOpen: async (url: string) => /^https?:\/\//.test(url) || (url.startsWith('market://') && /Android/.test(navigator.userAgent)),
  open(url: string) {
    if (url.startsWith('market://')) location.href = url
    else window.open(url, '_blank', 'noopener')
  },
}
