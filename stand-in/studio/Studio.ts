import type { User } from '../people'
import { formatTime } from '../shared/times'
import type { World } from '../World'
import { StudioAccount } from './StudioAccount'
import type { Service } from './services'
import { makeVideo } from './video/makeVideo'

interface Work {
  id: number
  /** null if everybody may use the work. */
  userId: string | null
  name: string
  createTime: string
}

interface Clone extends Work {
  service: Service
  sex: number
  /** Address of the recorded video or audio. */
  source: string
}

export interface DigitalHuman extends Clone {
  cover: string
}

export interface Voice extends Clone {
  description: string
}

interface VideoOrder {
  figure: DigitalHuman
  /** Address of the audio. */
  sound: string
  /** Default: the duration of the audio. */
  seconds?: number
}

export interface Video extends Work, VideoOrder {
  startedAt: number
  getFile: () => Promise<Blob | undefined>
  failure?: string
}

/** How long a video waits in the queue, and how long its creation takes. */
const [waitingMs, makingMs] = [8000, 10_000]

/** 0 waiting, 1 being made, 2 done, 3 failed. */
export function videoStateOf({ failure, startedAt }: Video) {
  const age = Date.now() - startedAt
  if (age < waitingMs + makingMs) return age < waitingMs ? 0 : 1
  return failure ? 3 : 2
}

/** Digital humans, voices and videos, the newest first, and the users' accounts. */
export class Studio {
  figures: DigitalHuman[] = []
  voices: Voice[] = []
  videos: Video[] = []
  private readonly accounts = new Map<string, StudioAccount>()
  private lastId = 7000

  constructor(readonly world: World) {}

  accountOf({ userId, avatar }: User): StudioAccount {
    const account = this.accounts.get(userId) ?? new StudioAccount(avatar)
    this.accounts.set(userId, account)
    return account
  }

  /** Returns the address of one of the studio's own files. */
  address = (name: string) => `${this.world.origins[0]}/publicApi/studioFiles/${name}`

  /** Returns the address of an uploaded file, by its path in the storage. */
  storedAddress = (path: unknown) => `${this.world.sites.files}${path ?? ''}`

  /** Returns the bytes of a file, or none if it doesn't exist. */
  async read(address: string): Promise<Uint8Array> {
    const response = await fetch(address)
    return new Uint8Array(response.ok ? await response.arrayBuffer() : [])
  }

  addFigure = (figure: Omit<DigitalHuman, 'id' | 'createTime'>, createTime = formatTime()) =>
    this.figures.unshift({ ...figure, id: ++this.lastId, createTime })

  addVoice = (voice: Omit<Voice, 'id' | 'createTime'>, createTime = formatTime()) =>
    this.voices.unshift({ ...voice, id: ++this.lastId, createTime })

  addVideo(video: VideoOrder & { userId: string; name: string }, createTime = formatTime()): Video {
    const { figure, sound, seconds } = video
    let file: Promise<Blob | undefined> | undefined
    const createFile = async () => makeVideo(await this.read(figure.source), await this.read(sound), seconds)
    const added: Video = {
      ...video,
      id: ++this.lastId,
      createTime,
      startedAt: new Date(createTime).getTime(),
      getFile: () => {
        file ??= createFile()
        return file
      },
    }
    this.videos.unshift(added)
    return added
  }
}
