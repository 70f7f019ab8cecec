import { version } from '../../package.json'
import { stableId } from './simulation/stableId'

interface AgentData {
  getHighEntropyValues(names: string[]): Promise<{ model?: string; platformVersion?: string }>
}

interface Line {
  type?: string
  saveData?: boolean
}

/** Facts of the phone and the package. The ids may be read only after the privacy agreement. */
export const device = {
  register: async () => {},
  androidId: async () => stableId('device').slice(0, 16), // as long as Android's own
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

  /** The user pays by the megabyte, or has asked for little to be loaded. */
  hasMeteredLine() {
    const { connection } = navigator as { connection?: Line }
    return connection?.type === 'cellular' || connection?.saveData === true
  },
}
