import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StorageManager } from '../../core/account/StorageManager'
import { fetchPage, LatePage } from '../../core/pages/LatePage'
import { FirstLaunchCard } from './FirstLaunchCard'

const isFirstLaunch = () => StorageManager.isFirstLaunch === null
const loadForm = async () => (await import('./PassWdLoginPage')).PassWdLoginPage

/** A new phone shows the terms at once, and gets the login form while the user reads them. */
const LoginPage = observer(function LoginPage() {
  useEffect(() => {
    const fetchForm = () => fetchPage(loadForm).catch(() => {}) // asked for again once it is wanted
    requestAnimationFrame(() => requestIdleCallback(fetchForm))
  }, [])
  return isFirstLaunch() ? <FirstLaunchCard /> : <LatePage load={loadForm} />
})

export async function loadLoginPage() {
  if (!isFirstLaunch()) await fetchPage(loadForm)
  return LoginPage
}
