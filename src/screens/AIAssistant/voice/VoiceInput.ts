import { makeAutoObservable, runInAction } from 'mobx'
import { Vibration } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import { recorder } from '@/platform/recorder'
import { speechToText } from '@/services/assistant/assistant'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { Toast } from '@/services/toast'
import type { AssistantChat } from '../chat/AssistantChat'
import { VoiceRecorder } from './VoiceRecorder'

/** Points that the finger has to slide up to cancel the recording. */
const CANCEL_DISTANCE = 80

/** Records speech while the talk button is held, and has it turned into text. */
export class VoiceInput {
  stage: 'idle' | 'recording' | 'stopping' | 'recognising' = 'idle'
  /** The finger has slid up so far that letting go discards the recording. */
  willCancel = false

  /** Receives the recognised text, which people can correct before they send it. */
  readonly chat: Pick<AssistantChat, 'isSending' | 'takeWords'>
  #isOpen = false
  readonly #voice = new VoiceRecorder()
  /** Aborted when the press ends. Each press has its own, so that an earlier one can't interfere with the next. */
  #current = new AbortController()
  #from = 0
  #at = 0

  constructor(chat: VoiceInput['chat']) {
    this.chat = chat
    makeAutoObservable(this, { chat: false }, { autoBind: true })
  }

  /** Call when the page mounts, and the returned function when it unmounts. */
  open() {
    this.#isOpen = true
    const stopWatching = appLife.onStateChange((state) => {
      if (state !== 'active') this.giveUp()
    })
    return () => {
      this.#isOpen = false
      stopWatching()
      this.giveUp()
    }
  }

  get isRecording() {
    return this.stage === 'recording'
  }

  async press(y: number) {
    if (this.stage !== 'idle' || this.chat.isSending) return
    this.giveUp()
    const press = new AbortController()
    this.#current = press
    this.#from = y
    this.#at = y
    const hasStarted = await this.begin(press.signal).catch(() => {
      if (!press.signal.aborted) Toast.error(translate('录音启动失败，请稍后再试'))
    })
    if (!hasStarted || press.signal.aborted) return
    runInAction(() => {
      this.stage = 'recording'
    })
    Vibration.vibrate(40)
    // The finger may have slid up before the recording began.
    this.move(this.#at)
  }

  /** Starts the recording, unless the press ends during one of the steps. */
  private async begin(press: AbortSignal) {
    const { permission } = await PermissionUtil.hasPermission({ key: 'MICROPHONE' })
    if (!permission || press.aborted) return false
    const isAllowed = await recorder.isAllowed()
    if (press.aborted) return false
    if (isAllowed) return this.#voice.start(press, this.finish)
    Toast.error(translate('请开启麦克风权限后重试'))
    return false
  }

  move(y: number) {
    this.#at = y
    const willCancel = this.isRecording && this.#from - y > CANCEL_DISTANCE
    if (willCancel && !this.willCancel) Vibration.vibrate(16)
    this.willCancel = willCancel
  }

  release() {
    if (this.isRecording && !this.willCancel) void this.finish()
    else this.giveUp()
  }

  /** Cancels a press at any step and discards its recording. One that has already ended is still turned into text. */
  giveUp() {
    this.#current.abort()
    if (this.isRecording) this.stage = 'idle'
    this.willCancel = false
    void this.#voice.cancel()
  }

  /** Called when the button is released, or when the longest time is up. */
  private async finish() {
    if (!this.isRecording) return
    this.stage = 'stopping'
    this.willCancel = false
    const result = await this.#voice.stop()
    if (result.status === 'ok') await this.recognise(result.uri)
    else if (result.status === 'too_short') Toast.info(translate('说话时间太短'))
    runInAction(() => {
      this.stage = 'idle'
    })
  }

  private async recognise(uri: string) {
    try {
      if (!this.#isOpen) return
      this.stage = 'recognising'
      const { success, data } = await speechToText(uri)
      if (!this.#isOpen) return
      if (success && data) this.chat.takeWords(data.text)
      else Toast.error(translate('没有识别到文字，请重试'))
    } catch {
      if (this.#isOpen) Toast.error(translate('语音识别失败，请稍后再试'))
    } finally {
      await recorder.remove(uri)
    }
  }
}
