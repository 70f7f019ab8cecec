import { useEffect, useState } from 'react'
import { files, missingFileUrl } from '../../platform/files'
import { replaceRetiredHost } from '../../services/files/fileHosts'

/** Returns the address from which the browser can load an image or a video. For a file on the phone, it is undefined at first. */
export function useMediaUrl(pathOrUrl: string): string | undefined {
  const [loaded, setLoaded] = useState({ of: '', address: '' })
  const isPath = pathOrUrl.startsWith('/')
  useEffect(() => {
    if (!isPath) return
    let isCurrent = true
    const updateAddress = (address: string) => isCurrent && setLoaded({ of: pathOrUrl, address })
    void files.url(pathOrUrl).then(updateAddress, () => updateAddress(missingFileUrl))
    return () => {
      isCurrent = false
    }
  }, [pathOrUrl, isPath])
  if (!isPath) return replaceRetiredHost(pathOrUrl)
  return loaded.of === pathOrUrl ? loaded.address : undefined
}
