/** How the installed app takes part in the phone's sharing: the "share_target" of its manifest. It takes what can be a chat's file. */
export const shareTarget = {
  action: '/shared-in',
  method: 'POST' as const,
  enctype: 'multipart/form-data',
  params: { files: [{ name: 'files', accept: ['application/*', 'text/*', 'audio/*'] }] },
}
