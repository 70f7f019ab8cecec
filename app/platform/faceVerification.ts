import { stopStream } from './recorder/startRecording'
import { chooseOutcome } from './simulation/chooseOutcome'

interface FaceRequest {
  faceId: string
  orderNo: string
  nonce: string
  sign: string
  userId: string
  appId: string
}

const openCamera = async () => navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } })

/** Shows the front camera, if the user allows it. */
function showFrontCamera() {
  const picture = Object.assign(document.createElement('video'), { autoplay: true, muted: true, playsInline: true })
  const camera = openCamera().catch(() => undefined)
  void camera.then((stream) => {
    picture.srcObject = stream ?? null
    picture.hidden = !stream
  })
  return { picture, close: async () => stopStream(await camera) }
}

export const faceVerification = {
  /** `success` is "1" if the face was verified. */
  async start(_request: FaceRequest): Promise<{ success: string }> {
    const { picture, close } = showFrontCamera()
    const outcome = await chooseOutcome('模拟人脸核验', { passed: '核验通过', failed: '核验未通过', cancelled: '取消' }, { picture })
    void close()
    return { success: outcome === 'passed' ? '1' : '0' }
  },
}
