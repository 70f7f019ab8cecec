import { page } from 'vitest/browser'

/** Finds a button by its full name or a pattern. */
export const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

/** One of the tabs at the bottom of the main screen. */
export const bottomTab = (name: string) => page.getByRole('navigation').getByRole('button', { name, exact: true })
