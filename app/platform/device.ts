import { version } from '../../package.json'

interface AgentData {
  getHighEntropyValues(names: string[]): Promise<{ model?: string; platformVersion?: string }>
}

/** One random text a phone stands for the ids that only a native app can read. */
function stableId(): string {
  const known = localStorage.getItem('deviceId')
  if (known) return known
  const made = Array.from(crypto.getRandomValues(new Uint8Array(8)), (byte) => byte.toString(16).padStart(2, '0')).join('')
  localStorage.setItem('deviceId', made)
  return made
}

/** Facts of the phone and the package. The ids may be read only after the privacy agreement. */
export const device = {
  register: async () => {},
  androidId: async () => stableId(),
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
}
