// The browser's own way back passes over what a page has put there by itself. No script of a page can take it.
self.goBack = async () => {
  const [tab] = await chrome.tabs.query({ active: true })
  await chrome.tabs.goBack(tab.id)
}
