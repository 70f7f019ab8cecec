import { useEffect, useLayoutEffect, useState } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { Zoom, type ZoomActions } from './Zoom'

interface ZoomOptions extends ZoomActions {
  /** False resets the zoom, because the image is not visible. */
  isFocus: boolean
  zoomsByTaps?: boolean
}

/** Lets the user zoom the content of a viewer, and pull it away to close the viewer. Returns the `ref` of the frame. */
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
