/** A frame of a video, or a piece of sound. `at` is its position in the file. */
export interface Sample {
  at: number
  size: number
  /** In time units of the track, like `delay`. */
  duration: number
  /** Time between decoding and showing the sample. */
  delay: number
  /** Whether the sample can be decoded without the previous ones. */
  isKey: boolean
}

export interface Track {
  unitsPerSecond: number
  /** Content of the `stsd` box, which describes the codec. */
  description: Uint8Array
  /** End of the `tkhd` box: rotation, width and height. */
  shape?: Uint8Array
  samples: Sample[]
}

export const trackSeconds = ({ samples, unitsPerSecond }: Track) =>
  samples.reduce((sum, { duration }) => sum + duration, 0) / unitsPerSecond
