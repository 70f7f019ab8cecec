import { wait } from '../app/platform/wait'

/** As long as it takes to read what has come up: before that, what is final takes no tap. */
export const look = () => wait(700)
