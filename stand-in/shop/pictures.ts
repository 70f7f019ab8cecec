/*
 * Draws goods, categories and banners as SVG. A goods or category picture starts from a shape,
 * gets its colour filled in and is set on a pale square. Colours and backgrounds follow from the
 * id by remainder, so the same arguments lead to the same picture and nothing needs to be stored.
 */
import { svgFile } from '../shared/drawings'

/** Drawings of kinds of goods, 200 units wide and high. `C` is replaced by the colour. */
const shapes: Record<string, string> = {
  papers:
    '<rect x="62" y="34" width="92" height="124" rx="4" fill="C" opacity=".35" transform="rotate(7 108 96)"/><rect x="52" y="36" width="96" height="128" rx="4" fill="#fff" stroke="C" stroke-width="3"/><path d="M66 92h68M66 106h68M66 120h44" stroke="C" stroke-width="4" opacity=".45"/><circle cx="124" cy="142" r="11" fill="none" stroke="#d9534f" stroke-width="3"/>',
  book: '<path d="M48 40q0-8 8-8h90v124H56q-8 0-8 8z" fill="C"/><path d="M48 164q0-8 8-8h90v14H56q-8 0-8-6z" fill="#fff" stroke="C" stroke-width="2"/><path d="M60 32v124" stroke="#fff" stroke-width="2" opacity=".5"/><rect x="70" y="62" width="66" height="36" rx="2" fill="#fff" opacity=".92"/>',
  notebook:
    '<rect x="52" y="34" width="98" height="132" rx="8" fill="C"/><path d="M132 34v132" stroke="#fff" stroke-width="5" opacity=".7"/><path d="M46 54h14M46 78h14M46 102h14M46 126h14M46 150h14" stroke="#889" stroke-width="5" stroke-linecap="round"/><rect x="68" y="62" width="56" height="36" rx="2" fill="#fff" opacity=".92"/>',
  pen: '<g transform="rotate(38 100 100)"><rect x="88" y="28" width="24" height="104" rx="5" fill="C"/><path d="M88 132h24l-12 34z" fill="#c9a456"/><path d="M108 36v52" stroke="#fff" stroke-width="4" opacity=".7"/></g><rect x="22" y="142" width="84" height="28" rx="4" fill="#fff"/>',
  seal: '<rect x="80" y="30" width="40" height="52" rx="16" fill="C"/><path d="M66 82h68l8 30H58z" fill="C"/><rect x="54" y="112" width="92" height="14" rx="3" fill="#d9534f"/><rect x="58" y="134" width="84" height="34" rx="4" fill="#fff" stroke="#d9534f" stroke-width="2"/>',
  box: '<rect x="40" y="66" width="120" height="98" rx="4" fill="C"/><rect x="34" y="50" width="132" height="28" rx="4" fill="C" stroke="#fff" stroke-width="2"/><path d="M100 50v114" stroke="#f2cf73" stroke-width="10"/><path d="M100 50q-34-32-38-8 2 12 38 8 36 4 38-8-4-24-38 8" fill="none" stroke="#f2cf73" stroke-width="7"/><rect x="52" y="100" width="96" height="36" rx="3" fill="#fff" opacity=".94"/>',
  cup: '<path d="M52 56h84v70q0 32-32 32H84q-32 0-32-32z" fill="C"/><path d="M136 74q28-2 26 22-2 24-30 24" fill="none" stroke="C" stroke-width="9"/><path d="M76 44q-6-10 2-18M100 44q-6-10 2-18" stroke="#aab" stroke-width="4" fill="none" stroke-linecap="round"/><rect x="60" y="82" width="68" height="34" rx="3" fill="#fff" opacity=".92"/>',
  scales:
    '<circle cx="100" cy="96" r="72" fill="C"/><path d="M100 40v62M62 54h76M62 54l-16 32h32zM138 54l-16 32h32z" stroke="#fff" stroke-width="4" fill="none" stroke-linejoin="round"/><rect x="52" y="104" width="96" height="36" rx="18" fill="#fff"/>',
  device:
    '<rect x="38" y="48" width="124" height="104" rx="12" fill="C"/><rect x="50" y="60" width="100" height="56" rx="4" fill="#fff" opacity=".94"/><circle cx="64" cy="134" r="7" fill="#fff"/><circle cx="86" cy="134" r="7" fill="#fff" opacity=".6"/><path d="M112 134h36" stroke="#fff" stroke-width="5" stroke-linecap="round"/>',
  bag: '<path d="M74 62V48q0-14 14-14h24q14 0 14 14v14" fill="none" stroke="C" stroke-width="9"/><rect x="34" y="60" width="132" height="100" rx="10" fill="C"/><path d="M34 96h132" stroke="#fff" stroke-width="3" opacity=".5"/><rect x="56" y="106" width="88" height="36" rx="3" fill="#fff" opacity=".92"/>',
  shirt:
    '<path d="M74 36 40 54 26 96l24 8 6-14v74h88V90l6 14 24-8-14-42-34-18q-26 22-52 0z" fill="C"/><path d="m80 38 20 26 20-26" fill="none" stroke="#fff" stroke-width="4"/><rect x="66" y="98" width="68" height="34" rx="3" fill="#fff" opacity=".92"/>',
}
/** Vertical position of the word on the drawing. */
const wordAt: Record<string, number> = {
  papers: 76,
  book: 86,
  notebook: 86,
  pen: 161,
  seal: 156,
  scales: 128,
  device: 94,
  cup: 105,
  shirt: 121,
}
const colours = ['#2f6fdb', '#b5533c', '#2c8a6b', '#8657c5', '#b98a2f', '#34495e', '#b0465f']
const backgrounds = ['#eef3fb', '#fbf1ec', '#edf6f2', '#f4f0fa']

/**
 * The quote belongs to the search text, so that only a C at the end of an attribute is replaced
 * and a curve command within a path would remain. The shape must be a key of shapes, as an unknown
 * one has no text to replace in.
 */
const colourShape = (shape: string, colour: string) => shapes[shape]!.replaceAll('C"', `${colour}"`)

/**
 * Content is drawn in units from 0 to 200 and shown at three times that size. Whatever a transform
 * moves outside is cut off.
 */
function square(content: string, background: string) {
  return svgFile(
    `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 200 200"><rect width="200" height="200" fill="${background}"/>${content}</svg>`,
  )
}

/** Returns a picture of goods. View 1 shows the plain drawing, 2 a rotated and 3 an enlarged one. */
export function goodsPicture({ id, shape, word }: { id: number; shape: string; word: string }, view: number) {
  // With seven colours, id 101 gets the one at index 101 % 7 = 3.
  const colour = colours[id % colours.length]!
  // The middle of the white label on which the word is centred. The pen's label starts at 22 and
  // is 84 wide, so its middle is 64. A label that is moved in shapes needs a new value here.
  const x = shape === 'pen' ? 64 : shape === 'notebook' ? 96 : shape === 'book' ? 103 : shape === 'cup' ? 94 : 100
  // Keeps words of full-width characters within about 62 units: three characters get the maximum
  // of 18, four get 15.5 and five 12.4.
  const size = Math.min(18, 62 / word.length)
  // Box and bag have no entry in wordAt and use 124. The value is the baseline of the text, so it
  // lies below the middle of the label.
  const text = `<text x="${x}" y="${wordAt[shape] ?? 124}" font-size="${size}" font-weight="bold" fill="${colour}" text-anchor="middle" font-family="sans-serif">${word}</text>`
  // SVG applies the last transform first. In view 2, the shift by 11 makes up for the scaling, as
  // (100 + 11) * .9 is 99.9, so the drawing stays centred. In view 3, the middle moves to 100 *
  // 1.6 - 60 = 100 across and 110 down.
  const transforms = ['', 'rotate(-8 100 100) scale(.9) translate(11 11)', 'translate(-60 -50) scale(1.6)']
  // The word is inside the group and so turns and grows with the drawing. A view outside 1 to 3
  // gets no transform. Adding the view to the id gives the views of the same goods different
  // backgrounds: 2, 3 and 0 for id 101.
  return square(
    `<g transform="${transforms[view - 1] ?? ''}">${colourShape(shape, colour)}${text}</g>`,
    backgrounds[(id + view) % backgrounds.length]!,
  )
}

/**
 * At scale .7 the drawing is 140 units wide, which leaves a margin of 30 on each side. It carries
 * no word, so the label stays blank.
 */
export const categoryPicture = (id: number, shape: string) =>
  square(
    `<g transform="translate(30 30) scale(.7)">${colourShape(shape, colours[id % colours.length]!)}</g>`,
    backgrounds[id % backgrounds.length]!,
  )

export function bannerPicture(title: string, line: string, index: number) {
  // Steps of two keep neighbouring banners apart in the list of colours. As seven is odd, all
  // colours are used before one returns: indexes 0 to 6 give 0, 2, 4, 6, 1, 3 and 5.
  const colour = colours[(index * 2) % colours.length]
  return svgFile(
    `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="430" viewBox="0 0 375 215" preserveAspectRatio="xMidYMid slice"><rect width="375" height="215" fill="${colour}"/><circle cx="320" cy="40" r="110" fill="#fff" opacity=".13"/><circle cx="40" cy="215" r="80" fill="#fff" opacity=".1"/><g font-family="sans-serif" fill="#fff"><text x="28" y="104" font-size="27" font-weight="bold">${title}</text><text x="28" y="134" font-size="14" opacity=".9">${line}</text></g></svg>`,
  )
}
