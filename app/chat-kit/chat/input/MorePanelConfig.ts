import type { ReactNode } from 'react'

/** One entry of the panel behind "+". */
export interface MorePanelItem {
  id: string
  title: string
  icon: ReactNode
  onTap: () => void
}

/** What the panel behind "+" offers. What is not switched off is there. */
export interface MorePanelConfig {
  allowPhoto?: boolean
  allowCamera?: boolean
  allowFile?: boolean
  allowVoiceCall?: boolean
  allowVideoCall?: boolean
  /** Behind the kit's own. */
  extraItems?: MorePanelItem[]
}

const switches: Record<string, Exclude<keyof MorePanelConfig, 'extraItems'>> = {
  photo: 'allowPhoto',
  screen: 'allowCamera',
  file: 'allowFile',
  voiceCall: 'allowVoiceCall',
  videoCall: 'allowVideoCall',
}

export const isAllowed = ({ id }: MorePanelItem, config: MorePanelConfig) => {
  const name = switches[id]
  return !name || config[name] !== false
}
