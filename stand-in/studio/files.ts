/*
 * Serves the studio's fixed files and the text of its terms. The samples are built into the
 * program as data URLs and turned back into bytes for each request, while the QR code is drawn
 * from the address of the customer service page. Its route must stay before the one with a name
 * parameter: Hono tries handlers in the order of registration, and the general route would answer
 * "customerService.svg" with not found.
 */
import { Hono } from 'hono'
import { bytesOfDataUrl } from '../shared/base64'
import { qrCodeImage } from '../shared/codes'
import { svgFile } from '../shared/drawings'
import { respond } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import type { World } from '../World'
import manSpeaks from './samples/man.m4a?inline'
import man from './samples/man.mp4?inline'
import manCover from './samples/man.webp?inline'
import womanSpeaks from './samples/woman.m4a?inline'
import woman from './samples/woman.mp4?inline'
import womanCover from './samples/woman.webp?inline'

/** The sounds are MP4 files named ".mp3", like recordings from the app. Players detect the format from the content. */
const samples: Record<string, [content: string, type: string]> = {
  'man.mp3': [manSpeaks, 'audio/mp4'],
  'man.mp4': [man, 'video/mp4'],
  'man.webp': [manCover, 'image/webp'],
  'woman.mp3': [womanSpeaks, 'audio/mp4'],
  'woman.mp4': [woman, 'video/mp4'],
  'woman.webp': [womanCover, 'image/webp'],
}

/**
 * The content is HTML, and the last route returns this object unchanged.
 */
const article = {
  id: 1,
  title: '数字人使用协议',
  content: `<p>欢迎使用数字人创作服务。开始前，请您了解：</p>
<p><b>一、肖像与声音</b><br>您只能使用本人的肖像和声音，或已取得书面授权的肖像和声音。</p>
<p><b>二、内容</b><br>生成的视频应当真实、合法，不得用于误导他人。</p>
<p><b>三、点数</b><br>生成失败的作品，点数自动退回。</p>`,
}

/** The studio's own files: example digital humans and voices, and the terms of use. */
export const files = ({ sites }: World) =>
  new Hono()
    .get('/publicApi/studioFiles/customerService.svg', (context) =>
      sendFile(context, svgFile(qrCodeImage(`${sites.pages}/h5/customer_service`))),
    )
    .get('/publicApi/studioFiles/:name', (context) => {
      // An unknown name gives an empty list, so content is undefined and the answer is not found.
      const [content, type] = samples[context.req.param('name')] ?? []
      return content ? sendFile(context, new Blob([bytesOfDataUrl(content)], { type })) : context.notFound()
    })
    .post('/publicApi/article/getDetailsByCode//human_use_protocol', (context) => respond(context, article))
