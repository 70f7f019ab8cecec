const frameMs = 1000 / 60

/** Runs in the page. Calls `action` before each frame, and returns the duration of each frame in milliseconds. */
export const measureFrames = async ([action, count]) => {
  const next = () => new Promise(requestAnimationFrame)
  const run = new Function(`return ${action}`)()
  const times = []
  let last = await next()
  for (let frame = 0; frame < count; frame++) {
    run(frame)
    const now = await next()
    times.push(now - last)
    last = now
  }
  return times
}

export const countLateFrames = (times) => times.filter((time) => time > 1.5 * frameMs).length
