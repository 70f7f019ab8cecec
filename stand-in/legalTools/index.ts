/*
 * Serves the list of legal tools and a web page for each fee calculator. The page's key selects an
 * entry of `calculators`, which supplies both the title and the rates.
 */
import { Hono } from 'hono'
import { respond } from '../shared/responses'
import type { Area } from '../World'
import { pageHtml } from '../webPages/pageHtml'
import { calculate, calculators } from './calculators'
import { toolbox } from './toolbox'

const inputStyle = 'width:100%;height:44px;margin-top:8px;padding:0 12px;border:1px solid #ddd;border-radius:8px;font:inherit'

export const legalTools: Area = ({ sites }) =>
  new Hono()
    .get('/publicApi/toolboxApp/getToolbox', (context) => respond(context, toolbox(sites.pages)))
    .get('/article/calculators/:key', (context) => {
      const calculator = calculators[context.req.param('key')]
      if (!calculator) return context.notFound()
      const { name } = calculator
      // The script consists of the source text of `calculate`, called with the calculator as JSON.
      // Entries must therefore hold plain data, because JSON would drop a function.
      return context.html(
        pageHtml({
          app: sites.app,
          title: name,
          bare: true,
          body: `<section class="card"><label>争议金额（元）<input inputmode="decimal" type="number" min="0" style="${inputStyle}"></label><dl><dt>${name}</dt><dd></dd></dl></section>`,
          script: `(${calculate})(${JSON.stringify(calculator)})`,
        }),
      )
    })
