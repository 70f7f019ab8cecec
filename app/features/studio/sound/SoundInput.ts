import { observable, reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { navigator, type Route } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { permissionPrompt } from '../../../core/running/permissionPrompt'
import { audio } from '../../../platform/audio'
import { files } from '../../../platform/files'
import { permissions } from '../../../platform/permissions'
import { pickers } from '../../../platform/pickers'
import { recorder } from '../../../platform/recorder'
import { NativeRecordVoice } from '../../../services/NativeRecordVoice'
import type { Attachment } from '../../../services/uploads/Attachment'
import { askPermission } from '../../../ui/permissions/askPermission'
import { StudioFile } from '../shared/StudioFile'

const audioExtensions = ['mp3', 'm4a', 'wav', 'aac']
/** File extension of recordings. It must not be one of `audioExtensions`, so that `title` can recognize recordings. */
const recordingExtension = '.mp4'

/** Lets the user record a sound or pick an audio file. */
export class SoundInput {
  @observable accessor isRecording = false
  /** Length of the recording, and its volume from 0 to 1. */
  @observable accessor seconds = 0
  @observable accessor level = 0
  readonly upload: StudioFile
  private recordedFile = { path: '', name: '' }
  private timer = 0

  constructor(
    private readonly controller: BaseController<any>,
    page: Route,
    getStoredFiles: () => Attachment[],
    maxMegabytes?: number,
  ) {
    this.upload = new StudioFile(controller, 'sound', getStoredFiles, maxMegabytes)
    const stopListening = recorder.onLevel((level) => {
      this.level = level
    })
    const stopWatching = reaction(
      () => navigator.topPage === page,
      (isSeen) => isSeen || controller.isClosed || void this.completeRecord(),
    )
    controller.addCleanup(() => {
      stopListening()
      stopWatching()
      clearInterval(this.timer)
      if (this.isRecording) void recorder.stopRecordVoice()
    })
  }

  /** The name to show. Recordings all have the same one, because their file names mean nothing to the user. */
  get title() {
    const { name = '' } = this.upload.file ?? {}
    return name.endsWith(recordingExtension) ? '录音' : name
  }

  /** Ends a recording and waits for the upload. Resolves to the address of the file, or to null on failure. */
  async addressToSend(missing: string): Promise<string | null> {
    await this.completeRecord()
    return this.upload.addressToSend(missing)
  }

  toggleRecording = async () => {
    if (this.isRecording) return this.completeRecord()
    if (!(await askPermission('microphone'))) return
    const storage = await permissionPrompt.during(permissions.request('storage'))
    if (storage !== 'granted') return showTextToast('请打开文件存储访问权限')
    await this.startRecord()
  }

  private async startRecord() {
    audio.silence()
    const name = `${Date.now()}${recordingExtension}`
    const path = `${await files.tempDir()}/${name}`
    if (!(await NativeRecordVoice.recordVoice(path))) return
    if (this.controller.isClosed) return void recorder.stopRecordVoice()
    this.upload.removeFile()
    this.recordedFile = { path, name }
    this.isRecording = true
    this.seconds = 0
    this.timer = window.setInterval(() => {
      this.seconds++
    }, 1000)
  }

  async completeRecord() {
    if (!this.isRecording) return
    const isSaved = await NativeRecordVoice.stopRecordVoice()
    this.isRecording = false
    clearInterval(this.timer)
    if (isSaved && !this.controller.isClosed) this.upload.setFile(this.recordedFile)
  }

  pick = async () => {
    if (!(await askPermission('storage', { explains: false }))) return
    const [picked] = await permissionPrompt.during(pickers.documents({ audio: true }))
    if (!picked || this.isRecording) return
    if (!audioExtensions.includes(picked.name.split('.').at(-1)!.toLowerCase())) return showTextToast('不是音频文件')
    await this.upload.setPickedFile(picked)
  }
}
