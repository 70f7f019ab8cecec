/*
 * Fills a new studio with voices for everybody and with a history for its users. The history goes
 * through the same payment and creation methods as real requests, only with times in the past, so
 * that balances, records and works agree. Entries are added from the oldest to the newest, because
 * the studio's lists put each new one in front.
 */
import dayjs from 'dayjs'
import type { User } from '../people'
import { formatTime } from '../shared/times'
import type { Studio } from './Studio'
import { type Service, serviceWith, videoServiceOf } from './services'

/**
 * These ids must exist in the list of services. The assertion hides a missing one from the
 * compiler, and the payments below would then fail.
 */
const [standardFigure, fineFigure, standardVoice, fineVoice] = [11, 12, 31, 32].map((id) => serviceWith(id)!) as [
  Service,
  Service,
  Service,
  Service,
]

const scripts = [
  '签合同前必看的三个细节',
  '欠条和借条，差别有多大',
  '员工离职，竞业限制怎么写',
  '公司注册后第一件事',
  '对账单也能当证据',
  '被拖欠货款，先做这一步',
  '试用期辞退要不要赔偿',
  '电子合同有没有法律效力',
  '股东退出，股权怎么算',
  '收到律师函别慌',
  '发票丢了怎么办',
  '商标被抢注如何维权',
]

const writing: Service = { id: 101, type: 5, name: '口播文案', description: '', price: 5 }

/** Voices that everybody may use. */
export function addPublicVoices(studio: Studio) {
  // A null user makes the voices available to everybody.
  const publicVoice = { userId: null, service: fineVoice, description: '' }
  studio.addVoice({ ...publicVoice, name: '沉稳男声', sex: 1, source: studio.address('man.mp3') }, '2024-03-01 10:00:00')
  studio.addVoice({ ...publicVoice, name: '知性女声', sex: 2, source: studio.address('woman.mp3') }, '2024-03-01 10:05:00')
}

/** Gives a user free points. The director also gets digital humans, a voice, videos and payments from the last weeks. */
export function addExampleStudioData(studio: Studio, user: User) {
  const { userId, roles } = user
  const account = studio.accountOf(user)
  // Times count back from the start of the program, at 24 minutes past the given hour, so the
  // examples always look recent.
  const daysAgo = (days: number, hour = 10) => formatTime(dayjs().subtract(days, 'day').hour(hour).minute(24).second(0))
  account.addPoints(100, '新用户赠送', daysAgo(40))
  // Everybody gets the 100 points. The rest is only for users with this role.
  if (!roles.includes('secretary')) return

  // Has to come before the payments: pay returns undefined and records nothing if the points don't
  // suffice, and the result isn't checked here.
  account.addPoints(2000, '充值点数', daysAgo(39))
  const ownFields = { userId, sex: 2 }
  for (const [service, name, file, days] of [
    [standardFigure, '办公室·正装', 'woman', 38],
    [fineFigure, '书房·男律师', 'man', 30],
  ] as const) {
    account.pay(service, `克隆形象：${name}`, daysAgo(days))
    const [source, cover] = [studio.address(`${file}.mp4`), studio.address(`${file}.webp`)]
    studio.addFigure({ ...ownFields, sex: file === 'man' ? 1 : 2, service, name, source, cover }, daysAgo(days))
  }
  account.pay(standardVoice, '克隆音色：我的声音', daysAgo(29))
  const voice = { ...ownFields, service: standardVoice, name: '我的声音', description: '语速适中', source: studio.address('woman.mp3') }
  studio.addVoice(voice, daysAgo(29))

  // The man was added last and so stands first. This holds for later users too, as their figures
  // go in front of the earlier ones.
  const [male, female] = studio.figures as [Studio['figures'][0], Studio['figures'][0]]
  for (const [index, name] of scripts.entries()) {
    const figure = index % 3 === 1 ? male : female
    // Runs from 26 days ago for the first script to 4 days ago for the twelfth. The script is paid
    // an hour before its video.
    const time = daysAgo(26 - index * 2)
    account.pay(writing, writing.name, daysAgo(26 - index * 2, 9))
    const refund = account.pay(videoServiceOf(figure.service), `创作视频：${name}`, time)
    const video = studio.addVideo({ userId, name, figure, sound: studio.address(figure === male ? 'man.mp3' : 'woman.mp3') }, time)
    // Only the eleventh video, from 6 days ago, fails. Its payment is returned, so the account
    // shows both the charge and the refund.
    if (index !== 10) continue
    video.failure = '音频时长不足10秒，请重新上传'
    refund?.('视频合成失败，退回点数', time)
  }
}
