/*
 * Serves a bare web page and the dealer counts that it draws as a tile map. The page's script is
 * the source text of `run`, called with the tile rows; once started, it fetches the counts and
 * builds an SVG. Tiles and counts meet through the one-character province names, which must match
 * in both constants.
 */
import { Hono } from 'hono'
import type { World } from '../World'
import { pageHtml } from '../webPages/pageHtml'

/** Provinces as tiles, arranged roughly as on a map. */
const tiles = [
  '........黑',
  '......蒙.吉',
  '.新.甘宁.京津辽',
  '..青.陕晋冀鲁.',
  '.藏川渝鄂豫皖苏沪',
  '..滇黔湘赣.浙.',
  '...桂粤.闽.台',
  '...琼澳港...',
]
/**
 * Keys must have exactly two characters, because the count looks up the first two of a dealer's
 * location.
 */
const provinces: Record<string, string> = {
  上海: '沪',
  浙江: '浙',
  江苏: '苏',
  广东: '粤',
  福建: '闽',
  广西: '桂',
  北京: '京',
  天津: '津',
  山东: '鲁',
  河北: '冀',
  湖北: '鄂',
  湖南: '湘',
  河南: '豫',
  江西: '赣',
  安徽: '皖',
  四川: '川',
  重庆: '渝',
  云南: '滇',
  贵州: '黔',
}

const style = `<style>
body{background:white}
svg{display:block;width:100%;height:calc(100vh - 4px)}
text{font-size:9px;text-anchor:middle}
.count{font-size:7px;font-weight:bold}
p{padding:40px;text-align:center;color:#666}
</style>`

/** Runs in the web page. The more dealers a province has, the darker its tile. */
function run(rows: string[]) {
  // Only `rows` and browser globals can be used here, since the function reaches the page as text
  // without this module's constants.
  async function show() {
    const response = await fetch('/echarts/dealers', { headers: { token: navigator.userAgent } })
    // Read before the status check, which works because the 401 response also carries JSON.
    const counts: Record<string, number> = await response.json()
    const container = document.getElementById('map')!
    if (!response.ok) {
      container.innerHTML = '<p>请登录后查看</p>'
      return
    }
    const maxCount = Math.max(...Object.values(counts))
    const drawnTiles = rows.flatMap((row, y) =>
      [...row].map((name, x) => {
        if (name === '.') return ''
        const count = counts[name] ?? 0
        const share = count / maxCount
        // With a maximum of 10, a count of 5 has share 0.5, hence opacity 0.2 + 0.4 = 0.6 and
        // white text.
        const colour = count ? `rgb(1 81 202 / ${0.2 + share * 0.8})` : '#eef1f5'
        const ink = share > 0.4 ? 'white' : '#333'
        const middle = x * 22 + 10
        return `<g fill="${ink}"><rect x="${x * 22}" y="${y * 22}" width="20" height="20" rx="3" fill="${colour}"/><text x="${middle}" y="${y * 22 + (count ? 9 : 13)}">${name}</text>${count ? `<text class="count" x="${middle}" y="${y * 22 + 17}">${count}</text>` : ''}</g>`
      }),
    )
    // Nine columns and eight rows of 22 units take 198 by 176; a larger map needs a larger
    // `viewBox`.
    container.innerHTML = `<svg viewBox="-2 -2 202 180" role="img" aria-label="经销商分布">${drawnTiles.join('')}</svg>`
  }
  // Nothing is drawn until this event arrives, as the user agent text serves as the token.
  window.addEventListener('useragentchange', () => void show())
}

/** Map of the dealers, for the chart pages of the investment-promotion board. */
export const dealerMap = ({ business, sessions, sites }: World) =>
  new Hono()
    .get('/echarts/:page{agent|agentH}', (context) =>
      context.html(
        pageHtml({
          app: sites.app,
          title: '经销商分布',
          bare: true,
          body: `${style}<div id="map"></div>`,
          script: `(${run})(${JSON.stringify(tiles)})`,
        }),
      ),
    )
    .get('/echarts/dealers', (context) => {
      if (!sessions.has(context.req.header('token') ?? '')) return context.json({}, 401)
      const counts: Record<string, number> = {}
      for (const { location, status } of business.sellers.dealers) {
        const name = provinces[location.slice(0, 2)]
        if (name && status) counts[name] = (counts[name] ?? 0) + 1
      }
      return context.json(counts)
    })
