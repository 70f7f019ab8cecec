import { navigator, type Route } from '../../core/pages/navigator'

/** An open page and its title. */
export interface Breadcrumb {
  page: Route
  name: string
}

/** Returns the open pages with the same route as `page`, ending with `page`. Empty if the user came from the page `search`. */
export function breadcrumbsTo<Args>(page: Route, search: string, nameOf: (args: Args) => string | null | undefined): Breadcrumb[] {
  const pages = navigator.routes.slice(0, navigator.routes.indexOf(page) + 1)
  if (pages.some(({ name }) => name === search)) return []
  return pages
    .filter(({ name, args }) => name === page.name && args)
    .map((route) => ({ page: route, name: nameOf(route.args as Args) ?? '' }))
}
