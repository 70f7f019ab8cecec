/*
 * Provides contents for library files according to their extension, not their name, so that all
 * Word files, for instance, are the same document. Some contents are bundled samples, while others
 * are built on demand: posters, zip archives, and videos padded to a given size.
 * `exampleContentOf` is the way in and keeps what it has created for later calls.
 */
import audio from '../samples/audio.m4a?inline'
import video from '../samples/video.mp4?inline'
import { bytesOfDataUrl } from '../shared/base64'
import { zip } from '../shared/zip'
import { exampleFiles } from '../storage/exampleFiles'
import { drawPoster } from './drawPoster'

/**
 * One block of zeros that long videos repeat as their padding.
 */
const megabyte = new Blob([new Uint8Array(2 ** 20)])

/** Makes the example video larger by appending a `free` box, which players skip. */
function longVideo(megabytes: number) {
  const boxHeader = new Uint8Array(8)
  // A box's size includes its own 8 bytes of header, so 64 megabytes give 67108872. The field has
  // 32 bits, which limits `megabytes` to 4095.
  new DataView(boxHeader.buffer).setUint32(0, 8 + megabytes * megabyte.size)
  boxHeader.set(new TextEncoder().encode('free'), 4)
  return new Blob([bytesOfDataUrl(video), boxHeader, ...Array(megabytes).fill(megabyte)], { type: 'video/mp4' })
}

const encodeXml = (text: string) => new TextEncoder().encode(`<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${text}`)
const schemas = 'http://schemas.openxmlformats.org'

function wordDocument() {
  const lines = [
    '法律服务合同（范本）',
    '甲方（委托人）：',
    '乙方（受托人）：Quillory法律服务平台',
    '一、服务内容',
    '二、服务期限',
    '三、服务费用',
  ]
  // The lines go into the XML unescaped, so they must not contain `<` or `&`.
  const paragraphs = lines.map((line) => `<w:p><w:r><w:t>${line}</w:t></w:r></w:p>`).join('')
  const mainType = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'
  // A small but complete Word package: the content types, the relationship that points to the main
  // document, and the document itself.
  return zip([
    {
      name: '[Content_Types].xml',
      content: encodeXml(
        `<Types xmlns="${schemas}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/word/document.xml" ContentType="${mainType}.main+xml"/></Types>`,
      ),
    },
    {
      name: '_rels/.rels',
      content: encodeXml(
        `<Relationships xmlns="${schemas}/package/2006/relationships"><Relationship Id="r1" Type="${schemas}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`,
      ),
    },
    {
      name: 'word/document.xml',
      content: encodeXml(`<w:document xmlns:w="${schemas}/wordprocessingml/2006/main"><w:body>${paragraphs}</w:body></w:document>`),
    },
  ])
}

const contract = () => exampleFiles['examples/法律服务合同.pdf']!()
const sampleText = new TextEncoder().encode('本案中，双方对货款金额无争议，争议在于违约金的计算方式。')

/** Example contents by file extension. */
const contents: Record<string, () => Blob | Promise<Blob>> = {
  pdf: contract,
  txt: () => new Blob([sampleText], { type: 'text/plain;charset=utf-8' }),
  docx: wordDocument,
  zip: () => zip([{ name: 'cases.txt', content: sampleText }]),
  // The sample is an M4A file, hence the type `audio/mp4` despite the extension.
  mp3: () => new Blob([bytesOfDataUrl(audio)], { type: 'audio/mp4' }),
  mp4: () => new Blob([bytesOfDataUrl(video)], { type: 'video/mp4' }),
  png: () => drawPoster('contract', '#0151ca', 'https://quillory.example'),
  jpg: () => drawPoster('adviser', '#0b6e5a', 'https://quillory.example'),
}

const createdFiles = new Map<string, Promise<Blob>>()

/** Returns the example content for a file name. With `megabytes`, it is a video of this size. Contents are cached. */
export function exampleContentOf(name: string, megabytes = 0): Promise<Blob> {
  // Lower case lets `审核海报.PNG` find the entry `png`. An extension used in the library needs an
  // entry in `contents`.
  const ending = name.split('.').at(-1)!.toLowerCase()
  const key = `${ending} ${megabytes}`
  // The promise itself is cached under a key such as `mp4 64`, so calls that arrive while a file
  // is still being created share the work.
  const content = createdFiles.get(key) ?? Promise.resolve(megabytes ? longVideo(megabytes) : contents[ending]!())
  createdFiles.set(key, content)
  return content
}
