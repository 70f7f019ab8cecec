// Only an extension can press the browser's back button, which skips history entries that were added without a touch.
self.goBack = async () => {
  const [tab] = await chrome.tabs.query({ active: true })
  await chrome.tabs.goBack(tab.id)
}
