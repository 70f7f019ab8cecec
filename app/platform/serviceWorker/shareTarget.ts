/** How the installed app takes part in the phone's sharing: the "share_target" of its manifest. */
export const shareTarget = {
  action: '/shared-in',
  method: 'POST' as const,
  enctype: 'multipart/form-data',
  params: { files: [{ name: 'files', accept: ['*/*'] }] },
}
