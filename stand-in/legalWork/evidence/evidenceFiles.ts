/*
 * Turns stored evidence into what a client can open and into files for an archive.
 * `evidenceFileOf` relies on `evidenceContentOf` for the full address, then decides whether to
 * fetch it or to write the content into a .txt file.
 */
import { evidenceTypes } from '../../../app/records/evidence'
import type { ArchivedFile } from '../../shared/zip'
import { fileAddress, signedAddress } from '../../storage'
import type { World } from '../../World'
import type { Evidence } from './EvidenceLibrary'

/** Returns the text, or the address of the file. */
export function evidenceContentOf(
  world: World,
  { evidenceType, evidenceContent }: Pick<Evidence, 'evidenceType' | 'evidenceContent'>,
): string {
  // Empty content counts as an address too, and so is returned unchanged instead of becoming the
  // address of a nameless file.
  const isAddress = /^(\w+:|$)/.test(evidenceContent)
  return evidenceType === evidenceTypes.text || isAddress ? evidenceContent : fileAddress(world, encodeURI(evidenceContent))
}

export async function evidenceFileOf(world: World, item: Evidence): Promise<ArchivedFile> {
  const { evidenceType, evidenceFileName: name } = item
  const content = evidenceContentOf(world, item)
  // Evidence can contain any address. Fetching it would let users read what only this machine can reach.
  const isStored = content.startsWith(`${world.sites.files}/`)
  if (evidenceType === evidenceTypes.text || !isStored) return { name: `${name}.txt`, content: new TextEncoder().encode(content) }
  const file = await fetch(signedAddress(content))
  // `decodeURI` undoes the `encodeURI` above. "公司章程.TXT" keeps its name for a ".txt" file, since
  // case is ignored.
  const ending = /\.\w+$/.exec(decodeURI(new URL(content).pathname))?.[0] ?? ''
  const hasEnding = name.toLowerCase().endsWith(ending.toLowerCase())
  return { name: hasEnding ? name : name + ending, content: new Uint8Array(await file.arrayBuffer()) }
}
