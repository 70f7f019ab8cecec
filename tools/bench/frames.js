const frameMs = 1000 / 60

/** Runs in the page. Calls `action` before each frame, and returns the duration of each frame in milliseconds. */
export const measureFrames = async ([action, count]) => {
  const nextFrame = () => new Promise(requestAnimationFrame)
  const runAction = new Function(`return ${action}`)()
  const times = []
  let previousTime = await nextFrame()
  for (let frame = 0; frame < count; frame++) {
    runAction(frame)
    const time = await nextFrame()
    times.push(time - previousTime)
    previousTime = time
  }
  return times
}

export const countLateFrames = (times) => times.filter((time) => time > 1.5 * frameMs).length
