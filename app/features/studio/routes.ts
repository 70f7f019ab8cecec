import type { RouteTable } from '../../core/pages/navigator'

export const studioRoutes = {
  '/digitalHumanIndex': async () => (await import('./tabs/DigitalHumanIndexView')).DigitalHumanIndexView,
  '/createDigitalHuman': async () => (await import('./making/CreateDigitalHumanView')).CreateDigitalHumanView,
  '/titleGenerate': async () => (await import('./writing/TitleGenerateView')).TitleGenerateView,
  '/selectService': async () => (await import('./services/SelectServiceView')).SelectServiceView,
  '/voiceClone': async () => (await import('./cloning/voice/VoiceCloneView')).VoiceCloneView,
  '/createClone': async () => (await import('./cloning/figure/CreateCloneView')).CreateCloneView,
  '/serviceDetail': async () => (await import('./services/ServiceDetailView')).ServiceDetailView,
  '/myGoldCoin': async () => (await import('./points/MyGoldCoinView')).MyGoldCoinView,
  '/goldCoinDetail': async () => (await import('./points/GoldCoinDetailView')).GoldCoinDetailView,
  '/digitalHumanVip': async () => (await import('./membership/DigitalHumanVipView')).DigitalHumanVipView,
  '/huManPay': async () => (await import('./payment/HuManPayView')).HuManPayView,
  '/myCarmine': async () => (await import('./codes/MyCarmineView')).MyCarmineView,
  '/accountCenter': async () => (await import('./account/AccountCenterView')).AccountCenterView,
  // Nothing in the app opens these three pages yet.
  '/digitalAccountInfo': async () => (await import('./account/DigitalAccountInfoView')).DigitalAccountInfoView,
  '/authorizedVideo': async () => (await import('./unlisted/AuthorizedVideoView')).AuthorizedVideoView,
  '/extractAudio': async () => (await import('./unlisted/ExtractAudioView')).ExtractAudioView,
} satisfies RouteTable
