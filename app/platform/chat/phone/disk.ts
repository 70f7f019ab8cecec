import type { toFile } from '../../downloads/toFile'
import type { files } from '../../files'

/** The part of the app's own disk that messages need. It is loaded when the first one has a file. */
export type Disk = () => Promise<Pick<typeof files, 'tempDir' | 'exists' | 'list' | 'read' | 'delete'> & { toFile: typeof toFile }>
