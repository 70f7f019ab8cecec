import type { ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import { onTestFinished } from 'vitest'
import '../app/core/theme.css'
import '../app/core/pages/AppRoot' // sets MobX up as the app has it

/** Draws a part of the app by itself, for one test. What fills its room is 600 high. */
export function draw(part: ReactNode) {
  document.body.innerHTML = '<div style="height: 600px"></div>'
  const root = createRoot(document.body.firstElementChild!)
  root.render(part)
  onTestFinished(() => root.unmount())
  return root
}
