import './platform/olderBrowsers'
import './platform/store' // early: it asks the phone for what is stored, and the rest of the code starts meanwhile
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import './core/theme.css'
import { AppRoot } from './core/pages/AppRoot'
import { catchErrors } from './core/running/errorReports'
import { start } from './start'

catchErrors()
// Drawn at once: what else the start does waits for the picture.
void start(() => flushSync(() => createRoot(document.getElementById('root')!).render(<AppRoot />)))
