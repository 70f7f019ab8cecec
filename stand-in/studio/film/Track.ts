/** A picture, or a moment's sound, as it lies in its file. */
export interface Sample {
  at: number
  size: number
  /** In the track's own units. */
  duration: number
  /** How much later than decoded it is shown. */
  delay: number
  /** It can be decoded without those before it. */
  isKey: boolean
}

export interface Track {
  unitsPerSecond: number
  /** How its samples are to be read, as the file says it. */
  description: Uint8Array
  /** How the picture is turned, and its size. */
  shape?: Uint8Array
  samples: Sample[]
}

export const secondsOf = ({ samples, unitsPerSecond }: Track) => samples.reduce((sum, { duration }) => sum + duration, 0) / unitsPerSecond
