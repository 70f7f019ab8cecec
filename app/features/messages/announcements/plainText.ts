/** Returns the text of a notice, whose content may be HTML. Scripts don't run, and nothing is loaded. */
export function plainText(content: string): string {
  if (!content.includes('<p>')) return content
  const { body } = new DOMParser().parseFromString(content.replace(/<\/(p|li)>/g, '$& '), 'text/html')
  for (const element of body.querySelectorAll('style, script')) element.remove()
  return body.textContent.trim()
}
