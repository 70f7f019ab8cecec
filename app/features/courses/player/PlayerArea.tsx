/*
 * Picks what stands in the stage above the lesson list from the controller's state. The cases are
 * tried in order: a playable video, a failure, a lesson that is no video, and last a spinner or a
 * hint. Each case relies on the earlier ones having been ruled out, so their order matters.
 */
import { observer } from 'mobx-react-lite'
import PlayIcon from '~icons/ph/play-fill'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { Spinner } from '../../../ui/images/Spinner'
import { VideoControls } from '../../../ui/video/VideoControls'
import { VideoSurface } from '../../../ui/video/VideoSurface'
import { CoursePlayerController } from './CoursePlayerController'
import type { LessonPlayer } from './LessonPlayer'
import { canOpenLesson, isVideo, kindText } from './lessonTexts'
import styles from './PlayerArea.module.css'

/** The player of the current lesson. If there is no video to play, shows a message, a button or a spinner instead. */
export const PlayerArea = observer(function PlayerArea() {
  const { course, lessonId, lesson, lessonPlayer, hasFailed, play, choose } = useController(CoursePlayerController)
  // The aspect is set only after the seek to the saved position, so the picture never appears at
  // the wrong second first. A video that breaks later still has its aspect, hence the second
  // check.
  if (lessonPlayer?.aspect && !lessonPlayer.state?.error) {
    return (
      <div className={styles.stage}>
        <VideoSurface key={lessonPlayer.player.element.src} player={lessonPlayer.player} />
        <Controls lessonPlayer={lessonPlayer} />
      </div>
    )
  }
  // Covers both a lesson that could not be loaded and a video that reported an error; retrying is
  // the same for both.
  if (hasFailed || lessonPlayer?.state?.error) {
    return (
      <div className={styles.stage} role="alert">
        视频加载失败
        <CustomButton text="重试" className={styles.button} onTap={() => play(true)} />
      </div>
    )
  }
  if (lesson && !isVideo(lesson.coursewareType)) {
    return (
      <div className={styles.stage}>
        {lesson.lessonName}
        {canOpenLesson(lesson.coursewareType) && (
          <CustomButton text={`打开${kindText(lesson.coursewareType)}`} className={styles.button} onTap={() => choose(lesson)} />
        )}
      </div>
    )
  }
  // With a lesson chosen, its video is still on the way. Without one, the hint waits until the
  // course has loaded, and until then the stage stays empty.
  return <div className={styles.stage}>{lessonId !== null ? <Spinner size={40} /> : course.isLoaded && '请从目录中选择课时'}</div>
})

/**
 * An observer of its own, so that it can follow the player's state as the video plays.
 */
const Controls = observer(function Controls({ lessonPlayer: { player, state, aspect } }: { lessonPlayer: LessonPlayer }) {
  if (!state || !aspect) return null
  return (
    <>
      <VideoControls player={player} state={state} aspect={aspect} />
      {!state.playing && (
        <button type="button" className={styles.start} aria-label="开始播放" onClick={() => void player.play()}>
          <PlayIcon />
        </button>
      )}
    </>
  )
})
