import { newerBuild } from '../../platform/serviceWorker/newerBuild'
import { readJson, writeJson } from '../../records/json'
import { accountStore } from '../account/accountStore'
import { navigator, pushNamed } from '../pages/navigator'

interface Place {
  name: string
  args?: unknown
}

/** What a start can bring back. Of live objects only the shell would be left. */
function isData(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return typeof value !== 'function'
  const isPlain = Array.isArray(value) || [Object.prototype, null].includes(Object.getPrototypeOf(value))
  return isPlain && Object.values(value).every(isData)
}

/**
 * A build that has been put up since the app was opened takes the present one's files away. The app then starts anew with it,
 * and comes back to the page where the user is. Answers whether it does.
 */
export async function openNewerBuild(): Promise<boolean> {
  if (!(await newerBuild.isThere())) return false
  const places = navigator.routes.slice(1).flatMap(({ name, args }): Place[] => (name ? [{ name, args }] : []))
  const lost = places.findIndex(({ args }) => !isData(args))
  await accountStore.set('place', writeJson(lost < 0 ? places : places.slice(0, lost)))
  await newerBuild.open()
  return true
}

/** At the start after that. */
export function comeBackToPlace() {
  const places = readJson((accountStore.get('place') as string | null) ?? '[]') as Place[]
  if (places.length > 0) void accountStore.remove('place')
  for (const { name, args } of places) void pushNamed(name, { args, preventDuplicates: false })
}
