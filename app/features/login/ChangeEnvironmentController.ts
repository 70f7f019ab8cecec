import { observable } from 'mobx'
import shippedList from '../../assets/domain.json'
import { BaseController } from '../../core/BaseController'
import { domains } from '../../core/requests/domains'
import { app } from '../../platform/app'
import { store } from '../../platform/store'

const productionUrl = new URL(shippedList.result[0]!.domainUrl, location.origin).origin

export const environmentList = [
  { title: 'relsease', url: productionUrl },
  { title: '甲', url: 'http://192.168.1.21:8080' },
  { title: '乙', url: 'http://192.168.1.22:8080' },
]

export class ChangeEnvironmentController extends BaseController {
  @observable accessor selectedUrl = (environmentList.find(({ url }) => url === domains.baseUrl) ?? environmentList[0]!).url

  /** Saves the choice and closes the app, because the choice applies from the next start. */
  setBaseURL = async () => {
    if (this.selectedUrl === productionUrl) await store.remove('baseURL')
    else await store.set('baseURL', this.selectedUrl)
    domains.baseUrl = this.selectedUrl
    this.leave()
    app.exit(0)
  }
}
