/** In order of preference. Phones and servers handle the first ones best. Every browser can record one of them. */
const formats = {
  audio: ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4', 'audio/webm'],
  video: ['video/mp4;codecs=avc1,mp4a.40.2', 'video/mp4;codecs=avc1,opus', 'video/mp4', 'video/webm'],
}

export interface Recording {
  /** Resolves when the recording ends, by `stop` or because the phone has taken the microphone away. */
  whole: Promise<Blob>
  stop(): void
}

export function startRecording(stream: MediaStream, kind: keyof typeof formats): Recording {
  const recorder = new MediaRecorder(stream, { mimeType: formats[kind].find((format) => MediaRecorder.isTypeSupported(format)) })
  const pieces: Blob[] = []
  recorder.ondataavailable = ({ data }) => pieces.push(data)
  const whole = new Promise<Blob>((resolve) => {
    recorder.onstop = () => resolve(new Blob(pieces, { type: recorder.mimeType.split(';')[0] }))
  })
  recorder.start()
  return {
    whole,
    stop() {
      if (recorder.state !== 'inactive') recorder.stop()
    },
  }
}

export function stopStream(stream: MediaStream | undefined) {
  for (const track of stream?.getTracks() ?? []) track.stop()
}
