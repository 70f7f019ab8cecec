/** Types of paid services: 1 clones looks, 2 creates videos, 3 clones voices, 5 writes texts. */
export const serviceTypeNames = { 1: '形象克隆', 2: '创作视频', 3: '声音克隆', 5: 'AI文案' } as const
export type ServiceType = keyof typeof serviceTypeNames

export interface Service {
  id: number
  type: ServiceType
  name: string
  description: string
  /** In points, for one use. */
  price: number
  /** Price of a video with a digital human of this service, in points. */
  videoPrice?: number
}

export const services: Service[] = [
  { id: 11, type: 1, name: '标准形象', description: '一段5秒以上的视频，即可生成分身', price: 200, videoPrice: 20 },
  { id: 12, type: 1, name: '高清形象', description: '支持4K画质，口型更自然', price: 400, videoPrice: 40 },
  { id: 31, type: 3, name: '标准音色', description: '10秒录音，还原您的声音', price: 50 },
  { id: 32, type: 3, name: '高保真音色', description: '语气与停顿更接近真人', price: 100 },
]

export const serviceWith = (id: unknown) => services.find((service) => String(service.id) === String(id))

/** Returns the service that creates videos. Its price depends on the service that has cloned the digital human. */
export const videoServiceOf = ({ id, name, videoPrice }: Service): Service => ({
  id,
  type: 2,
  name: `${name}视频`,
  description: '',
  price: videoPrice ?? 0,
})
