export const clipboard = {
  writeText: (text: string) => navigator.clipboard.writeText(text),
}
