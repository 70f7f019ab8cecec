import { connectPage } from '../../app/platform/webView/connectPage'

const channels = ['uploadFileFromFlutter', 'openFileFromFlutter', 'backFlutter', 'telephoneCall', 'openFlutterOutbound']

const style = `
*{box-sizing:border-box}
body{margin:0;background:#f6f6f6;color:#333;font:15px/1.75 "PingFang SC","Noto Sans CJK SC","Noto Sans SC",system-ui,sans-serif}
header{position:sticky;top:0;display:grid;place-items:center;height:49px;font-weight:bold;font-size:18px;background:#0151ca;color:white}
header.light{background:#f6f6f6;color:#333}
header svg{position:absolute;left:14px;width:20px;height:20px}
article{padding:8px 20px 40px}
h1,h2,p{margin:0;overflow-wrap:anywhere}
h2{margin:20px 0 6px;font-size:16px}
article p{margin:0 0 10px;color:#555;text-align:justify}
.card{margin:12px;padding:16px;border-radius:12px;background:white}
.centre{display:grid;justify-items:center;gap:12px;margin-top:72px;padding:40px 24px;text-align:center;color:#666}
.centre h1{color:#333;font-size:20px}
.logo{display:grid;place-items:center;width:72px;height:72px;border-radius:18px;background:#0151ca;color:white;font-size:40px}
a,button{display:block;width:100%;min-height:44px;border:0;border-radius:22px;background:#eaf1fe;color:#0151ca;font:inherit;line-height:44px;text-align:center;text-decoration:none}
.main{background:#0151ca;color:white}
dl{display:grid;grid-template-columns:auto 1fr;gap:8px 16px;margin:12px 0 0}
dt{color:#999}dd{margin:0;text-align:right}
.row{display:grid;grid-template-columns:1fr 1fr;gap:12px;margin-top:16px}
`

const backArrow =
  '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2.4" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true"><path d="M15 4 7 12l8 8"/></svg>'

interface Page {
  /** Address of the app. The page exchanges messages with no other address. */
  app: string
  title: string
  /** Makes the header grey, like the app's strip above it. */
  light?: boolean
  /** Leaves out the header, because the app shows its own title bar. */
  bare?: boolean
  body: string
  script?: string
  /** Names of the functions in `script` that the app may call. */
  functions?: string[]
}

/** Repeats the event for the user's token, because the token may have arrived before the page's script could listen. */
const repeatTokenEvent = `;if (Object.hasOwn(navigator, 'userAgent')) dispatchEvent(new Event('useragentchange'))`

/** Builds a page that can call the app, and finds the user's token in `navigator.userAgent`. The app handles taps on the back arrow. */
export function pageHtml({ app, title, light, bare, body, script = '', functions = [] }: Page) {
  const head = bare ? '' : `<header class="${light ? 'light' : ''}">${backArrow}${title}</header>`
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}</style><script>(${connectPage})(${JSON.stringify({ app, channels, functions })})</script><body>${head}${body}<script>${script}${repeatTokenEvent}</script></body></html>`
}
