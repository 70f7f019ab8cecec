import { version } from '../../package.json'
import { stableId } from './simulation/stableId'

interface AgentData {
  getHighEntropyValues(names: string[]): Promise<{ model?: string; platformVersion?: string }>
}

interface NetworkInformation {
  type?: string
  saveData?: boolean
}

/** Facts about the device and the app. Read the ids only after the user has accepted the privacy terms. */
export const device = {
  register: async () => {},
  androidId: async () => stableId('device').slice(0, 16), // the length of a real Android id
  imei: async () => '',
  oaid: async () => '',
  userAgent: async () => navigator.userAgent,

  async facts() {
    const agentData = (navigator as { userAgentData?: AgentData }).userAgentData
    const { model = '', platformVersion = '' } = (await agentData?.getHighEntropyValues(['model', 'platformVersion'])) ?? {}
    const brand = model.split(' ')[0] ?? ''
    return { brand, manufacturer: brand, model, release: platformVersion, buildId: '', sdkLevel: 33 }
  },

  package: async () => ({
    appName: 'Quillory协作端',
    version,
    buildNumber: import.meta.env.VITE_BUILD_NUMBER as string,
    applicationId: import.meta.env.VITE_APPLICATION_ID as string,
  }),

  locale: () => navigator.language,

  /** Whether the phone uses mobile data, or the user has turned on data saving. */
  hasMeteredConnection() {
    const { connection } = navigator as { connection?: NetworkInformation }
    return connection?.type === 'cellular' || connection?.saveData === true
  },
}
