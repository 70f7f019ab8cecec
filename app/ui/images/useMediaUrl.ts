import { useEffect, useState } from 'react'
import { files, missingFileUrl } from '../../platform/files'
import { withCurrentHost } from '../../services/files/fileHosts'

/** Returns the address from which the browser can load an image or a video. For a file on the phone, it is undefined at first. */
export function useMediaUrl(pathOrUrl: string): string | undefined {
  const [found, setFound] = useState({ of: '', address: '' })
  const isPath = pathOrUrl.startsWith('/')
  useEffect(() => {
    if (!isPath) return
    let isWanted = true
    const take = (address: string) => isWanted && setFound({ of: pathOrUrl, address })
    void files.url(pathOrUrl).then(take, () => take(missingFileUrl))
    return () => {
      isWanted = false
    }
  }, [pathOrUrl, isPath])
  if (!isPath) return withCurrentHost(pathOrUrl)
  return found.of === pathOrUrl ? found.address : undefined
}
