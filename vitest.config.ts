import react from '@vitejs/plugin-react'
import { playwright } from '@vitest/browser-playwright'
import Icons from 'unplugin-icons/vite'
import { defineConfig } from 'vitest/config'
import packageFile from './package.json' with { type: 'json' }
import { findChromium } from './tools/chromium.js'

export default defineConfig({
  test: {
    reporters: 'dot',
    silent: 'passed-only', // only failed tests print their output
    projects: [
      {
        plugins: [react(), Icons({ compiler: 'jsx', jsx: 'react' })],
        // The code doesn't change during a run, so browsers may cache it instead of loading it again for each test file.
        server: { headers: process.argv.includes('run') ? { 'Cache-Control': 'max-age=3600' } : {} },
        publicDir: 'test/public', // contains MSW's service worker, created by `npx msw init test/public/msw`
        optimizeDeps: {
          // Listed here so that Vite bundles them at the start, and not again during a run.
          include: [
            ...Object.keys(packageFile.dependencies),
            ...['hmac', 'legacy', 'utils'].map((part) => `@noble/hashes/${part}.js`),
            'react-dom/client',
            'react/jsx-dev-runtime',
            'react/jsx-runtime',
            'hono',
            'msw',
            'msw/browser',
          ],
        },
        test: {
          name: 'app',
          setupFiles: 'test/emptyDisk.ts',
          maxWorkers: '50%', // each busy page needs two cores: one for itself, and one for the browser
          expect: { poll: { timeout: 10_000 } },
          testTimeout: 60_000, // longer than the timeout of a single step, so that a failure names the step
          hookTimeout: 60_000,
          retry: process.env.CI ? 2 : 0, // tests in a browser can fail on a busy machine
          include: ['{app,stand-in}/**/*.test.{ts,tsx}', 'test/*.test.{ts,tsx}'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: true,
            screenshotDirectory: 'pictures/failures',
            provider: playwright({
              actionTimeout: 10_000,
              launchOptions: {
                executablePath: findChromium(),
                args: [
                  '--use-fake-device-for-media-stream',
                  '--use-fake-ui-for-media-stream',
                  '--autoplay-policy=no-user-gesture-required', // otherwise autoplay depends on earlier touches
                ],
              },
              contextOptions: { hasTouch: true, locale: 'zh-CN', reducedMotion: 'reduce' },
            }),
            instances: [{ browser: 'chromium', viewport: { width: 375, height: 812 } }],
          },
        },
      },
      {
        test: {
          name: 'built',
          sequence: { groupOrder: 1 }, // runs these tests after the others, not in parallel
          maxWorkers: 1, // otherwise several test files would build the app at once
          include: ['test/built/**/*.test.ts'],
          expect: { poll: { timeout: 10_000 } },
          testTimeout: 60_000,
          hookTimeout: 120_000,
        },
      },
    ],
  },
})
