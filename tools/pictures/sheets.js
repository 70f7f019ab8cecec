import { readFileSync } from 'node:fs'

const [across, down] = [5, 2]

/** Arranges the pictures on sheets, each below its name. Returns the paths of the sheets. */
export async function laySheets(browser, pictures, folder) {
  const page = await browser.newPage({ viewport: { width: across * 400 + 10, height: 100 } })
  const sheets = []
  for (let first = 0; first < pictures.length; first += across * down) {
    const figures = pictures
      .slice(first, first + across * down)
      .map(({ name, path }) => `<figure>${name}<img src="data:image/png;base64,${readFileSync(path, 'base64')}"></figure>`)
    await page.setContent(`<style>
      body { display: grid; grid-template-columns: repeat(${across}, 390px); gap: 10px; margin: 10px; background: #8a8f98 }
      figure { margin: 0; color: white; font: 16px sans-serif }
      img { display: block }
    </style>${figures.join('')}`)
    const path = `${folder}/sheet-${String(sheets.length + 1).padStart(2, '0')}.png`
    await page.screenshot({ path, fullPage: true })
    sheets.push(path)
  }
  return sheets
}
