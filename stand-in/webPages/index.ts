/*
 * Serves the pages that the app embeds: articles, a payment code, an invitation to download and a
 * customer's details. The details page itself is sent without a login and holds no customer data
 * beyond the id. Its script then requests the facts with the user's token, and that route checks
 * the session and the right to see the customer.
 */
import { Hono } from 'hono'
import { mayLookUpCustomer } from '../customers/intended'
import { levelNames } from '../customers/options'
import type { Area } from '../World'
import { articles } from './articles'
import { customerPage } from './customerPage'
import { pageHtml } from './pageHtml'
import { paymentCodePage } from './paymentCodePage'

/**
 * Turns plain text into HTML line by line: "# A\nB" becomes a heading "A" and a paragraph "B".
 * Lines are inserted as they are, so markup in a text takes effect.
 */
const paragraphs = (text: string) =>
  text
    .trim()
    .split('\n')
    .map((line) => (line.startsWith('# ') ? `<h2>${line.slice(2)}</h2>` : `<p>${line}</p>`))
    .join('')

/** The company's web pages, which the app embeds. */
export const webPages: Area = (world) => {
  const { people, sessions, sites } = world
  return new Hono()
    .get('/:kind{article|h5}/:name', (context) => {
      const article = articles[context.req.param('name')]
      if (!article) return context.notFound()
      return context.html(
        pageHtml({
          app: sites.app,
          title: article.title,
          light: true,
          bare: context.req.param('kind') === 'h5',
          body: `<article>${paragraphs(article.text)}</article>`,
        }),
      )
    })
    .get('/h5/payment_code/:userId', (context) => {
      // This path has three parts, so the article route above, which takes two, doesn't catch it.
      const user = people.users.find(({ userId }) => userId === context.req.param('userId'))
      return user ? context.html(paymentCodePage(user, sites)) : context.notFound()
    })
    .get('/invite_download', (context) => {
      // No link inside the app, because it would open the app in a second window, and only the newest window works.
      const link = context.req.query('app') ? '' : `<a class="main" href="${sites.app}" target="_blank">立即下载</a>`
      return context.html(
        pageHtml({
          app: sites.app,
          title: 'app分享',
          light: true,
          bare: true,
          body: `<section class="card centre"><b class="logo">Q</b><h1>Quillory协作端</h1><p>法律咨询、合同审核、合同定制、案件咨询，平台服务有保障</p>${link}</section>`,
        }),
      )
    })
    .get('/agent/client_details/:id', (context) => context.html(customerPage(context.req.param('id'), sites)))
    .get('/agent/client_facts/:id', (context) => {
      const user = sessions.get(context.req.header('token') ?? '')
      if (!user) return context.json({ msg: '请登录' }, 401)
      const customer = people.customers.find(({ id }) => String(id) === context.req.param('id'))
      // Gives the same answer for a missing customer and a forbidden one, so a user can't tell
      // which ids exist.
      if (!customer || !mayLookUpCustomer(world, user, customer)) return context.json({ msg: '客户不存在' }, 404)
      // A customer without an owner is in the common pool, and the page shows that label in place
      // of a name.
      const owner = people.userWith(customer.ownerId)
      const intentionLevelStr = levelNames[customer.intentionLevel]
      return context.json({ ...customer, intentionLevelStr, owner: owner?.nickname ?? '公海客户' })
    })
}
