import { useEffect, useLayoutEffect, useState } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { Zoom, type ZoomActions } from './Zoom'

interface ZoomOptions extends ZoomActions {
  /** What is out of view is not zoomed. */
  isFocus: boolean
  zoomsByTaps?: boolean
}

/** Lets fingers zoom what a viewer shows, or pull it away, which closes the viewer. Gives what ties its frame to them. */
export function useZoom({ isFocus, zoomsByTaps, ...actions }: ZoomOptions) {
  const route = useRoute()
  const [zoom] = useState(() => new Zoom({ zoomsByTaps }))
  useLayoutEffect(() => {
    zoom.actions = { onPullAway: () => navigator.close(route), ...actions }
  })
  useEffect(() => {
    if (!isFocus) zoom.reset()
  }, [isFocus, zoom])
  return zoom.connect
}
