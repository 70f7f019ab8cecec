import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StorageManager } from '../../core/account/StorageManager'
import { fetchPage, LazyPage } from '../../core/pages/LazyPage'
import { FirstLaunchCard } from './FirstLaunchCard'

const isFirstLaunch = () => StorageManager.isFirstLaunch === null
const loadForm = async () => (await import('./PassWdLoginPage')).PassWdLoginPage

/** The first start shows the terms at once, and loads the login form's JavaScript while the user reads them. */
const LoginPage = observer(function LoginPage() {
  useEffect(() => {
    const fetchForm = () => fetchPage(loadForm).catch(() => {}) // after a failure, `LazyPage` tries again
    requestAnimationFrame(() => requestIdleCallback(fetchForm))
  }, [])
  return isFirstLaunch() ? <FirstLaunchCard /> : <LazyPage load={loadForm} />
})

export async function loadLoginPage() {
  if (!isFirstLaunch()) await fetchPage(loadForm)
  return LoginPage
}
