/** The words of a notice, whose content may be HTML. Nothing of it is run or loaded. */
export function plainText(content: string): string {
  if (!content.includes('<p>')) return content
  const { body } = new DOMParser().parseFromString(content.replace(/<\/(p|li)>/g, '$& '), 'text/html')
  for (const code of body.querySelectorAll('style, script')) code.remove()
  return body.textContent.trim()
}
