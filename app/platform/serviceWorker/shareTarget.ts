/** The "share_target" of the app's manifest. It adds the app to the phone's share sheet, for files that can be sent in chats. */
export const shareTarget = {
  action: '/shared-in',
  method: 'POST' as const,
  enctype: 'multipart/form-data',
  params: { files: [{ name: 'files', accept: ['application/*', 'text/*', 'audio/*'] }] },
}
