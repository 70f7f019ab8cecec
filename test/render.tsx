import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import { onTestFinished } from 'vitest'
import '../app/core/theme.css'
import '../app/core/pages/AppRoot' // configures MobX as in the app

/** Renders a component by itself until the test ends, in a container that is 600 px high. */
export function render(element: ReactNode) {
  document.body.innerHTML = '<div style="height: 600px"></div>'
  const root = createRoot(document.body.firstElementChild!)
  root.render(element)
  onTestFinished(() => root.unmount())
  return root
}
