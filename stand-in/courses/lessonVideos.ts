import { Hono } from 'hono'
import { util } from '../../app/platform/util'
import { bytesOfDataUrl } from '../shared/base64'
import { sendFile } from '../shared/sendFile'
import voice from '../studio/samples/man.m4a?inline'
import { makeVideo } from '../studio/video/makeVideo'
import type { Lesson } from './chapters'
import picture from './lesson.mp4?inline'

const signatureOf = (fileId: string) => util.hmacSha1Hex(fileId, 'lessons')

/** Returns the id and signature with which the app requests a lesson's video. Lessons of equal length share a video. */
export function videoAccessOf({ kind, seconds }: Lesson) {
  if (kind !== 'video') return { appId: null, fileId: null, psign: null }
  const fileId = `lessons/${seconds}.mp4`
  return { appId: 1400, fileId, psign: signatureOf(fileId) }
}

/** The video service. It requires the back end's signature. */
export function lessonVideos() {
  const createdVideos = new Map<string, Blob>()
  return new Hono().get('/stand-in-files/lessons/:name{\\d+\\.mp4}', (context) => {
    const name = context.req.param('name')
    if (context.req.query('psign') !== signatureOf(`lessons/${name}`)) return context.text('psign error', 403)
    if (!createdVideos.has(name))
      createdVideos.set(name, makeVideo(bytesOfDataUrl(picture), bytesOfDataUrl(voice), Number.parseInt(name, 10))!)
    return sendFile(context, createdVideos.get(name)!)
  })
}
