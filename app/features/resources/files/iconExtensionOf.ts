/** A name may contain several of these extensions. The first one of this list decides the icon. */
const iconExtensions = ['.mp3', '.mp4', '.jpg', '.png', '.jpeg', '.ppt', '.doc', '.zip', '.rar', '.pdf']

/** Returns the extension that decides on a file's icon, even from the middle of the name. Empty for an unknown type. */
export function iconExtensionOf(name: string): string {
  const lowerCaseName = name.toLowerCase()
  return iconExtensions.find((extension) => lowerCaseName.includes(extension)) ?? ''
}
