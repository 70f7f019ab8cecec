/*
 * Builds the page that shows a customer's details inside the app. The server turns `run` into
 * script text, and in the browser it waits for the user's token, fetches the facts and fills the
 * empty sections. Calls, visits and files go to the app as messages on named channels, and the app
 * returns upload results by calling functions on `window`.
 */
import type { Sites } from '../World'
import { pageHtml } from './pageHtml'

const body = `
<section class="card" id="facts"><p>请稍后…</p></section>
<section class="card" id="work" hidden>
  <b>资料</b>
  <dl id="files"></dl>
  <div class="row"><button id="upload">上传文件</button><button id="licence">识别营业执照</button></div>
  <div class="row"><button id="open">查看服务合同</button><button id="done">返回列表</button></div>
</section>`

/** Runs in the web page, which calls the app for every action. */
function run(id: string, files: string) {
  // The source of `run` is copied into the page, so it may use only its parameters, its own names
  // and browser globals. An import or a constant of this module would be undefined there.
  const element = (name: string) => document.getElementById(name)!
  const page = window as unknown as Record<string, any>
  const sendToApp = (channel: string, message: object) => page[channel].postMessage(JSON.stringify(message))
  const createRow = (name: string, value: string) => {
    const [term, detail] = [document.createElement('dt'), document.createElement('dd')]
    term.textContent = name
    detail.textContent = value
    return [term, detail]
  }
  const createButton = (text: string, onclick: () => void) =>
    Object.assign(document.createElement('button'), { textContent: text, onclick })

  async function show() {
    const response = await fetch(`/agent/client_facts/${id}`, { headers: { token: navigator.userAgent } })
    // Read before the status is checked, because a refusal also carries JSON, whose `msg` is shown
    // instead of the facts.
    const customer = await response.json()
    if (!response.ok) {
      element('facts').textContent = customer.msg
      return
    }
    const { name, mobile, company, province, city, owner, userType, intentionLevelStr } = customer
    const title = Object.assign(document.createElement('b'), { textContent: name })
    const list = document.createElement('dl')
    // Names a city once when it is its own province: "北京市" and "北京市" give "北京市", not "北京市北京市".
    const region = province === city ? city : province + city
    list.append(...createRow('手机号', mobile), ...createRow('公司', company), ...createRow('地区', region), ...createRow('跟进人', owner))
    const row = Object.assign(document.createElement('div'), { className: 'row' })
    const createVisit = () => sendToApp('openFlutterOutbound', { mobile, userType, intentionLevelStr, id })
    row.append(
      createButton('拨打电话', () => sendToApp('telephoneCall', { phone: mobile })),
      createButton('创建外访', createVisit),
    )
    // Replaces the old content, so a repeated token event refreshes the facts instead of adding
    // them twice.
    element('facts').replaceChildren(title, list, row)
    element('work').hidden = false
  }

  // The app finds this function by the name sent as `returnFunName`, which must also be listed in
  // `functions` below.
  page.showUploaded = (text: string) => {
    const { fileName } = JSON.parse(text)
    element('files').append(...createRow('已上传', fileName))
  }
  page.showLicence = (text: string) => {
    const { unitName, socialCreditCode } = JSON.parse(text)
    element('files').append(...createRow('公司', unitName), ...createRow('信用代码', socialCreditCode))
  }
  element('upload').onclick = () => sendToApp('uploadFileFromFlutter', { returnFunName: 'showUploaded', type: '1' })
  element('licence').onclick = () => sendToApp('uploadFileFromFlutter', { returnFunName: 'showLicence', type: '2' })
  element('open').onclick = () => {
    const fileUrl = `${files}/stand-in-files/examples/${encodeURIComponent('法律服务合同.txt')}`
    sendToApp('openFileFromFlutter', { fileUrl, fileName: '法律服务合同' })
  }
  element('done').onclick = () => sendToApp('backFlutter', {})
  const showOffline = () => {
    element('facts').textContent = '网络异常，请返回后重试'
  }
  // Nothing is fetched before this event, since the request needs the token. If the token came
  // earlier, `pageHtml` repeats the event after this script.
  window.addEventListener('useragentchange', () => void show().catch(showOffline))
}

/**
 * Only the digits of the id reach the script, so "50a1" becomes "501". Both arguments are written
 * as JSON, which makes them valid literals in the script text.
 */
export const customerPage = (id: string, { app, files }: Sites) =>
  pageHtml({
    app,
    title: '用户详情',
    body,
    script: `(${run})(${JSON.stringify(id.replace(/\D/g, ''))}, ${JSON.stringify(files)})`,
    functions: ['showUploaded', 'showLicence'],
  })
