import { chooseOutcome } from './simulation/chooseOutcome'

export interface FaceRequest {
  faceId: string
  orderNo: string
  nonce: string
  sign: string
  userId: string
  appId: string
}

/** Shows the front camera, where the user lets it, until it is switched off again. */
function mirror() {
  const picture = document.createElement('video')
  picture.autoplay = true
  picture.muted = true
  picture.playsInline = true
  const camera = (async () => navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } }))()
  camera.then(
    (stream) => {
      picture.srcObject = stream
    },
    () => {
      picture.hidden = true
    },
  )
  const switchOff = async () => {
    for (const track of (await camera).getTracks()) track.stop()
  }
  return { picture, switchOff: () => void switchOff().catch(() => {}) }
}

export const face = {
  /** Passed only with "1". */
  async start(_request: FaceRequest): Promise<{ success: string }> {
    const { picture, switchOff } = mirror()
    const outcome = await chooseOutcome('模拟人脸核验', { passed: '核验通过', failed: '核验未通过', cancelled: '取消' }, { picture })
    switchOff()
    return { success: outcome === 'passed' ? '1' : '0' }
  },
}
