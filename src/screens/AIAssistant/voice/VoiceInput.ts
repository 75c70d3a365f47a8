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

/** So far up the finger slides to take back what was said. */
const WAY_OUT = 80

/** What a finger on the button does, from the press to the words. */
export class VoiceInput {
  stage: 'idle' | 'recording' | 'stopping' | 'recognising' = 'idle'
  /** The finger is so far up that letting go throws the recording away. */
  willCancel = false

  /** Shows the words to the person, who may change them before they are sent. */
  readonly chat: Pick<AssistantChat, 'isSending' | 'takeWords'>
  #isOpen = false
  readonly #voice = new VoiceRecorder()
  /** Each press has its own, so that a former one can't go on with what the next one has begun. */
  #current = new AbortController()
  #from = 0
  #at = 0

  constructor(chat: VoiceInput['chat']) {
    this.chat = chat
    makeAutoObservable(this, { chat: false }, { autoBind: true })
  }

  /** For as long as the page is there. */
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
    // The finger may have slid up before.
    this.move(this.#at)
  }

  /** The finger may be gone after each step. */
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
    const willCancel = this.isRecording && this.#from - y > WAY_OUT
    if (willCancel && !this.willCancel) Vibration.vibrate(16)
    this.willCancel = willCancel
  }

  release() {
    if (this.isRecording && !this.willCancel) void this.finish()
    else this.giveUp()
  }

  /** Ends a press at whatever step it is, and nothing of it stays. A recording that is over is still turned into words. */
  giveUp() {
    this.#current.abort()
    if (this.isRecording) this.stage = 'idle'
    this.willCancel = false
    void this.#voice.cancel()
  }

  /** The finger has let go, or the time is up. */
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
