import type { downloadToFile } from '../../downloads/downloadToFile'
import type { files } from '../../files'

/** Resolves to the file functions that the chat needs, which are loaded on first use. */
export type Disk = () => Promise<Pick<typeof files, 'tempDir' | 'exists' | 'list' | 'read' | 'delete'> & { toFile: typeof downloadToFile }>
