/** Reports the volume of a stream ten times a second, from 0 to 1. Returns a function that stops this. */
export function watchLevel(stream: MediaStream, report: (level: number) => void) {
  const context = new AudioContext()
  const analyser = context.createAnalyser()
  const samples = new Float32Array(analyser.fftSize)
  context.createMediaStreamSource(stream).connect(analyser)

  const timer = setInterval(() => {
    analyser.getFloatTimeDomainData(samples)
    const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length
    const decibels = 10 * Math.log10(power || 1e-9)
    report(Math.min(1, Math.max(0, 1 + decibels / 50))) // speech is between -50 and 0 dB
  }, 100)
  return () => {
    clearInterval(timer)
    void context.close()
  }
}
