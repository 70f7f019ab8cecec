/** Receives the messages that the back end would send to this device through a vendor. Only the stand-in sends them. */
export function listenToBackEnd(event: 'pushes', phone: string, onText: (text: string) => void) {
  const source = new EventSource(`/publicApi/simulated/${event}/${phone}`)
  source.onmessage = ({ data }) => onText(data)
}
