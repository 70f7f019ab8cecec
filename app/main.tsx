import './platform/olderBrowsers'
import './platform/store' // imported early, so that the database opens while the rest of the code starts
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import './core/theme.css'
import { AppRoot } from './core/pages/AppRoot'
import { catchErrors } from './core/running/errorReports'
import { start } from './start'

catchErrors()
// Renders synchronously, because the rest of the start waits for the first frame.
void start(() => flushSync(() => createRoot(document.getElementById('root')!).render(<AppRoot />)))
