import type { ReactNode } from 'react'

/** One entry of the panel behind "+". */
export interface MorePanelItem {
  id: string
  title: string
  icon: ReactNode
  onTap: () => void
}

/** The entries of the panel behind "+". Those that are set to false are hidden. */
export interface MorePanelConfig {
  allowPhoto?: boolean
  allowCamera?: boolean
  allowFile?: boolean
  allowVoiceCall?: boolean
  allowVideoCall?: boolean
  /** Shown after the default entries. */
  extraItems?: MorePanelItem[]
}

const configKeys: Record<string, Exclude<keyof MorePanelConfig, 'extraItems'>> = {
  photo: 'allowPhoto',
  screen: 'allowCamera',
  file: 'allowFile',
  voiceCall: 'allowVoiceCall',
  videoCall: 'allowVideoCall',
}

export const isAllowed = ({ id }: MorePanelItem, config: MorePanelConfig) => {
  const name = configKeys[id]
  return !name || config[name] !== false
}
