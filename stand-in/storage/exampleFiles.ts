/*
 * Provides the files that exist before anyone uploads one. Pictures are drawn as SVG, documents
 * are written as minimal PDF or text, and the media samples are bundled as data URLs by the
 * `?inline` imports. The table maps keys to functions, so a file is built only when it is
 * requested, and anew each time.
 */
import audio from '../samples/audio.m4a?inline'
import video from '../samples/video.mp4?inline'
import { bytesOfDataUrl } from '../shared/base64'
import { paperPhoto, svgFile } from '../shared/drawings'
import { backdrop } from '../studio/backdrop'

/**
 * The caller states the media type; the one within the data URL is not used.
 */
const fromDataUrl = (url: string, type: string) => new Blob([bytesOfDataUrl(url)], { type })

/** Creates a picture with a title, for posters and banners. */
function createPicture(title: string, subtitle = '', [top, bottom] = ['#0151ca', '#0b2f6b'], [width, height] = [750, 1000]) {
  // Centres a line horizontally at the height `y`. The words enter the markup unescaped, so they
  // must not contain characters such as "<" or "&".
  const text = (y: number, size: number, words: string) =>
    `<text x="${width / 2}" y="${y}" font-size="${size}" fill="white" text-anchor="middle" font-family="sans-serif">${words}</text>`
  // Sizes follow the width, so one layout serves posters and flat banners. At 750 by 1000 the
  // title has size 62.5 at height 500, and the subtitle has size 31.25 about 68 lower.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs><rect width="100%" height="100%" fill="url(#g)"/><circle cx="${width}" cy="0" r="${width / 2.4}" fill="white" opacity=".08"/><circle cx="0" cy="${height}" r="${width / 3}" fill="white" opacity=".06"/>${text(height / 2, width / 12, title)}${text(height / 2 + width / 11, width / 24, subtitle)}</svg>`
  return svgFile(svg)
}

/**
 * Writes each character as four hexadecimal digits, "A" as 0041, which is what the font's encoding
 * UniGB-UCS2-H reads. Characters beyond 16 bits don't fit this form.
 */
const utf16 = (text: string) => [...text].map((letter) => letter.charCodeAt(0).toString(16).padStart(4, '0')).join('')

/** Creates a PDF file with one page of lines. The font needs no embedding, because PDF readers provide it for Chinese. */
function createPdf(lines: string[]) {
  const [title, ...bodyLines] = lines
  // PDF measures heights from the bottom of the page, so later lines have smaller values: the
  // first body line is at 710, the fourth at 710 - 3 * 26 = 632. Long lines are not wrapped.
  const page = [
    `BT /F 20 Tf 200 760 Td <${utf16(title!)}> Tj ET`,
    ...bodyLines.map((line, index) => `BT /F 12 Tf 72 ${710 - index * 26} Td <${utf16(line)}> Tj ET`),
  ].join('\n')
  // An object's number is its position here plus one, and references such as "5 0 R" rely on that.
  // Adding or moving an object means changing the references, and the count 8 in the trailer and
  // table.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${page.length}>>stream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[6 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/FontDescriptor 7 0 R>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 4/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
  ]
  // The text must stay pure ASCII, because its length in characters serves as the byte offset.
  // Chinese text meets this as hexadecimal digits.
  let text = '%PDF-1.4\n'
  // Appends the objects while it notes where each begins; the first is at 9, right after the
  // header. The format demands entries of exactly 20 bytes, hence the padding and the space before
  // the line break.
  const offsets = objects.map((object, index) => {
    const offset = text.length
    text += `${index + 1} 0 obj${object}endobj\n`
    return `${String(offset).padStart(10, '0')} 00000 n \n`
  })
  // Entry 0 is the obligatory free one, so seven objects make a size of 8. `text.length` is still
  // the position at which this table starts.
  const end = `xref\n0 8\n0000000000 65535 f \n${offsets.join('')}trailer<</Size 8/Root 1 0 R>>\nstartxref\n${text.length}\n%%EOF`
  return new Blob([text + end], { type: 'application/pdf' })
}

/** An example contract. It names neither the customer nor an amount. */
const contract = [
  '法律服务合同',
  '甲方：委托人',
  '乙方：Quillory法律服务平台',
  '一、乙方为甲方提供常年法律咨询、合同审核与律师函服务。',
  '二、服务期限为一年，自双方签字之日起计算。',
  '三、服务费用于签约时一次付清。',
  '四、双方对履行合同中知悉的商业秘密负有保密义务。',
]

/** Files that are in the storage from the start, by key. */
export const exampleFiles: Record<string, () => Blob> = {
  'examples/法律服务合同.pdf': () => createPdf(contract),
  'examples/法律服务合同.txt': () => new Blob([contract.join('\n\n')], { type: 'text/plain;charset=utf-8' }),
  'examples/宣传海报.svg': () => createPicture('有法律问题，问Quillory', '合同审核 · 律师函 · 债务追收'),
  'examples/竞业限制协议.svg': () => paperPhoto(['竞业限制协议', '期限：离职后12个月', '补偿金：每月3,000元', '违约金：100,000元']),
  'examples/对账单.svg': () => paperPhoto(['对 账 单', '货款合计：186,000元', '已付：0元', '确认日期：3月12日', '（盖章）']),
  'examples/转账凭证.pdf': () => createPdf(['电子回单', '摘要：竞业限制补偿金', '金额：人民币3,000.00元', '状态：交易成功']),
  'examples/平台介绍.mp4': () => fromDataUrl(video, 'video/mp4'),
  'examples/服务介绍.mp3': () => fromDataUrl(audio, 'audio/mp4'), // players detect the format from the content, not from the name
  'static/lawyer_human_banner.png': () => createPicture('律师数字人', '一分钟生成口播视频', ['#3a2fb8', '#7b5cf0'], [702, 180]),
  'static/it_accept_orders_banner.png': () => createPicture('IT解决方案', '律所与法务的系统定制', ['#0b6e7c', '#17a2a8'], [702, 180]),
  'brn/static/images/ai/index_bg.jpg': backdrop,
  'package/quillory.apk': () => new Blob(['quillory']),
  'private/examples/委托书.pdf': () => createPdf(['授权委托书', '委托人授权乙方律师代为处理合同纠纷一案。', '代理权限：一般代理。']),
}
