/** What the back end has a vendor bring to this phone. Only the development back end, which serves the app, sends here. */
export function hearBackEnd(event: 'pushes', phone: string, onText: (text: string) => void) {
  const line = new EventSource(`/publicApi/simulated/${event}/${phone}`)
  line.onmessage = ({ data }) => onText(data)
}
