import { readFileSync } from 'node:fs'

const [columns, rows] = [5, 2]

/** Arranges the pictures on sheets, each below its name. Returns the paths of the sheets. */
export async function laySheets(browser, pictures, folder) {
  const page = await browser.newPage({ viewport: { width: columns * 400 + 10, height: 100 } })
  const sheets = []
  for (let firstIndex = 0; firstIndex < pictures.length; firstIndex += columns * rows) {
    const figures = pictures
      .slice(firstIndex, firstIndex + columns * rows)
      .map(({ name, path }) => `<figure>${name}<img src="data:image/png;base64,${readFileSync(path, 'base64')}"></figure>`)
    await page.setContent(`<style>
      body { display: grid; grid-template-columns: repeat(${columns}, 390px); gap: 10px; margin: 10px; background: #8a8f98 }
      figure { margin: 0; color: white; font: 16px sans-serif }
      img { display: block }
    </style>${figures.join('')}`)
    const path = `${folder}/sheet-${String(sheets.length + 1).padStart(2, '0')}.png`
    await page.screenshot({ path, fullPage: true })
    sheets.push(path)
  }
  return sheets
}
