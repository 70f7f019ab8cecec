import { addPlugins, createHandlerBoundToURL, precacheAndRoute } from 'workbox-precaching'
import { NavigationRoute, registerRoute } from 'workbox-routing'
import './platform/olderBrowsers'
import './platform/serviceWorker/notifications'
import './platform/serviceWorker/sharedIn'
import { cacheValidationPlugin } from './platform/serviceWorker/cacheValidationPlugin'
import './platform/serviceWorker/takeOver'

declare const self: { __WB_MANIFEST: Parameters<typeof precacheAndRoute>[0] }

// The last complete build starts at once. A newer build is downloaded meanwhile, and used from the next start on.
addPlugins([cacheValidationPlugin])
precacheAndRoute(self.__WB_MANIFEST)
registerRoute(new NavigationRoute(createHandlerBoundToURL('index.html'), { allowlist: [/^\/(\?|$)/] }))
