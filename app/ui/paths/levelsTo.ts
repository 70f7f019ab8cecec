import { navigator, type Route } from '../../core/pages/navigator'

/** An open page, and what it shows. */
export interface Level {
  page: Route
  name: string
}

/** The pages of this one's kind through which the user has come, and itself at the end; none where a search has led here. */
export function levelsTo<Args>(page: Route, search: string, nameOf: (args: Args) => string | null | undefined): Level[] {
  const pages = navigator.routes.slice(0, navigator.routes.indexOf(page) + 1)
  if (pages.some(({ name }) => name === search)) return []
  return pages.filter(({ name, args }) => name === page.name && args).map((one) => ({ page: one, name: nameOf(one.args as Args) ?? '' }))
}
