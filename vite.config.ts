import { readFileSync } from 'node:fs'
import { getRequestListener } from '@hono/node-server'
import react from '@vitejs/plugin-react'
import Icons from 'unplugin-icons/vite'
import { defineConfig, type Plugin } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import { shareTarget } from './app/platform/serviceWorker/shareTarget.ts'
import type { World } from './stand-in/World'

/** For `npm run dev`: serves the stand-in at the same address as the pages, and restarts it when its code changes. */
function standIn(): Plugin {
  return {
    name: 'stand-in',
    apply: 'serve',
    async configureServer(server) {
      const begin = async (earlier?: World) => {
        const { createStandIn } = (await server.ssrLoadModule('/stand-in/server.ts')) as typeof import('./stand-in/server')
        return createStandIn(`http://localhost:${server.config.server.port}`, earlier)
      }
      let standIn = await begin()
      server.watcher.on('change', async (file) => {
        if (!file.includes('/stand-in/')) return
        server.environments.ssr.moduleGraph.invalidateAll()
        standIn = await begin(standIn.world)
        server.ws.send({ type: 'full-reload' })
      })
      server.httpServer?.on('upgrade', (request, line, head) => standIn.handleUpgrade(request, line, head))
      const handleRequest = getRequestListener((request) => standIn.fetch(request))
      server.middlewares.use((request, response, next) => {
        if (/^\/(appapi|publicApi|chat\/files|stand-in-files|article|agent|h5|echarts|invite_download)\b/.test(request.url ?? ''))
          void handleRequest(request, response)
        else next()
      })
    },
  }
}

/** Makes the browser compile each script completely while loading, instead of each function when the user first needs it. */
const compiledEarly: Plugin = {
  name: 'compiled-early',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_options, files) {
      for (const file of Object.values(files)) {
        if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
}

/** Includes the app's logo and first styles in the page itself, so that on a slow connection something is visible at once. */
const shownAtOnce: Plugin[] = [
  {
    name: 'sign-within',
    apply: 'build',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) =>
        html.replace(/<img id="sign".*?>/, readFileSync('public/icons/icon.svg', 'utf8').replace('<svg', '<svg id="sign"')),
    },
  },
  {
    name: 'styles-within',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      // Keeps the link to the included styles, but disabled. Otherwise a later page would load them again, after its own styles.
      handler: (html, { bundle = {} }) =>
        html.replace(/<link rel="stylesheet"(.*?href="\/(.*?)")>/g, (_link, rest, file) => {
          const styles = bundle[file]
          return `<style>${styles?.type === 'asset' ? styles.source : ''}</style>\n    <link rel="stylesheet" disabled${rest}>`
        }),
    },
  },
]

/** Warns after a production build if the files' addresses are the stand-in's, because no real server has them. */
const fileHostWarning: Plugin = {
  name: 'file-host-warning',
  apply: 'build',
  closeBundle() {
    const { env, mode, logger } = this.environment.config
    const unset = ['VITE_PUBLIC_FILE_HOST', 'VITE_PRIVATE_FILE_HOST'].filter((name) => /^\/stand-in-files/.test(env[name]))
    if (mode === 'production' && unset.length)
      logger.warn(`\nNot set: ${unset.join(', ')}. Course videos and users' files will be missing. See SERVER.md.`)
  },
}

/** Bundles code that many pages share, so that each page needs only a few files. */
const sharedFiles = [
  { name: 'react', test: /node_modules\/(react|react-dom|scheduler|mobx|mobx-react-lite)\//, priority: 4 },
  { name: 'start', test: /\/app\/main\.tsx|preload-helper/, priority: 3 },
  // The styles of widgets must precede those of pages, which may override them.
  { name: 'widgetStyles', test: /\/app\/(core|platform|ui|features\/login)\/.*\.css$/, priority: 2.9 },
  // The first page after a login, with everything that it needs.
  { name: 'shell', test: /\/app\/shell\/IndexPage\.tsx/, priority: 2.7 },
  { name: 'pageStyles', test: /\.css$/, priority: 2.5 },
  { name: 'shared', test: /\/app\/(core|ui|services|platform|records)\//, minShareCount: 25, priority: 2 },
  { name: 'login', test: /\/app\/features\/login\/(?!routes)/, priority: 1 },
  { name: 'common', test: /\/app\/(core|ui|services|platform|records)\//, minShareCount: 8, priority: 0.5 },
]

export default defineConfig({
  plugins: [
    react(),
    Icons({ compiler: 'jsx', jsx: 'react' }),
    standIn(),
    shownAtOnce,
    compiledEarly,
    fileHostWarning,
    VitePWA({
      strategies: 'injectManifest',
      srcDir: 'app',
      filename: 'serviceWorker.ts',
      injectRegister: false,
      injectManifest: {
        globPatterns: ['**/*.{html,js,css,svg,png}'],
        // The service worker has its own build, which does not heed the option --logLevel.
        buildPlugins: { vite: [{ name: 'quiet', config: () => ({ logLevel: 'error' }) }] },
      },
      manifest: {
        name: 'Quillory协作端',
        short_name: 'Quillory',
        description: '让法律服务触手可及',
        lang: 'zh-CN',
        start_url: '/',
        display: 'standalone',
        orientation: 'portrait',
        theme_color: '#0151ca',
        background_color: '#ffffff',
        icons: [
          { src: '/icons/icon-192.png', sizes: '192x192', type: 'image/png' },
          { src: '/icons/icon-512.png', sizes: '512x512', type: 'image/png' },
          { src: '/icons/icon-512.png', sizes: '512x512', type: 'image/png', purpose: 'maskable' },
        ],
        share_target: shareTarget,
      },
    }),
  ],
  build: {
    chunkImportMap: true,
    rolldownOptions: {
      output: { codeSplitting: { groups: sharedFiles } },
      // All other files import the shared ones. The import map in the app's page has the names of the shared files, so that a
      // change in one of them doesn't rename nearly every file.
      experimental: { chunkImportMap: { include: ['rolldown-runtime', ...sharedFiles.map(({ name }) => name)] } },
    },
  },
  server: { port: Number(process.env.PORT || 5173) },
})
