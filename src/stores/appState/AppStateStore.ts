import { makeAutoObservable, observableRef } from 'mobx'
import type { ReactNode } from 'react'
import { translate } from '@/config/i18n/translate'
import { isProd } from '@/services/serviceManager'
import { ThemeManager } from '@/theme/ThemeManager'
import type { RootStores } from '../registry'

export interface PickedMedium {
  /** Address of the uploaded file; null when the upload failed or the user cancelled. */
  url: string | null
  type?: string
}

type ImagePickerHandler = (medium: PickedMedium) => void

/** The media picker sheet at the root; it sets itself here when it mounts. */
export interface ImagePickerHandle {
  /** Pictures only. */
  show(options?: object): void
  showImageAndVideoPicker(options?: object): void
  hide(): void
}

export interface DialogButton {
  /** A text, or an element that is drawn as it is. */
  text: ReactNode
  onClick?: (index: number) => void
  /** `main` for the confirming answer, `danger` for one that can't be undone. Other answers are plain. */
  tone?: 'main' | 'danger'
  color?: string
  disabled?: boolean
  /** Its action is still running: the button shows a spinner and can't be pressed. */
  loading?: boolean
}

/** A question with two answers, in texts that are already translated. */
interface Question {
  title: string
  text?: string
  yes?: string
  no?: string
  /** "Yes" can't be undone. */
  danger?: boolean
  /** Colour of "yes". */
  color?: string
  /** A touch beside it counts as "no". */
  dismissible?: boolean
}

/** State of the whole app that belongs to no feature. */
export class AppStateStore {
  /** A new record on every change of the light or dark mode, so that all observers render again. */
  themeMode = { isDarkMode: ThemeManager.isDarkMode }
  /** The app talks to the test servers. */
  isQAMode: boolean = !isProd
  aiAssistantEnabled = true
  /** Start-up has finished. */
  init = false
  isInJVerificationPage = false
  imagePickerRef: ImagePickerHandle | undefined = undefined
  imagePickerHandler: ImagePickerHandler | undefined = undefined
  alertVisible = false
  alertTitle = ''
  alertMessage = ''
  alertButtons: DialogButton[] = []
  /** A touch beside the alert puts it away without an answer. */
  alertDismissible = false

  readonly persisted = { isQAMode: 'value', aiAssistantEnabled: 'value' } as const
  readonly #stores: RootStores
  /** Resolves the question that is open. */
  #settle: ((isYes: boolean) => void) | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      {
        persisted: false,
        themeMode: observableRef,
        imagePickerRef: false,
        imagePickerHandler: observableRef,
        alertButtons: observableRef,
      },
      { autoBind: true },
    )
    ThemeManager.addListener(() => {
      this.updateDarkMode(ThemeManager.isDarkMode)
      // Values that are computed from the homes contain colours, and have to be computed again.
      this.#stores.homes.updateData()
    })
  }

  /** Closes open dialogs and pickers: their answer would count for the next account. */
  resetAccount() {
    this.hideAlert()
    this.hideImagePicker()
  }

  updateDarkMode(isDarkMode: boolean) {
    this.themeMode = { isDarkMode }
  }

  setQAMode(flag: boolean) {
    this.isQAMode = flag
  }

  setAIAssistantEnabled(flag: boolean) {
    this.aiAssistantEnabled = flag
  }

  updateInit(flag: boolean) {
    this.init = flag
  }

  setOneKeyPageShown(shown: boolean) {
    this.isInJVerificationPage = shown
  }

  showImagePicker(handler: ImagePickerHandler, options?: object) {
    this.imagePickerRef?.show(options)
    this.imagePickerHandler = handler
  }

  showAllPicker(handler: ImagePickerHandler, options?: object) {
    this.imagePickerRef?.showImageAndVideoPicker(options)
    this.imagePickerHandler = handler
  }

  hideImagePicker() {
    this.imagePickerRef?.hide()
    this.imagePickerHandler = undefined
  }

  /** Resolves to true if the user confirms. Another dialog in its place, or the end of the session, counts as "no". */
  ask({ title, text = '', ...own }: Question): Promise<boolean> {
    return new Promise((settle) => {
      const confirm = () => {
        settle(true)
        this.hideAlert()
      }
      const buttons: DialogButton[] = [
        { text: own.no ?? translate('CANCEL'), onClick: this.hideAlert },
        {
          text: own.yes ?? translate('CONFIRM'),
          tone: own.danger ? 'danger' : 'main',
          color: own.color,
          onClick: confirm,
        },
      ]
      this.showAlert(title, text, buttons, own.dismissible)
      this.#settle = settle
    })
  }

  showAlert(title: string, message: string, buttons: DialogButton[], dismissible = false) {
    this.answerNo()
    this.alertTitle = title
    this.alertMessage = message
    this.alertButtons = buttons
    this.alertDismissible = dismissible
    this.alertVisible = true
  }

  /** The texts stay, since the window is still fading out. */
  hideAlert() {
    this.answerNo()
    this.alertVisible = false
  }

  private answerNo() {
    this.#settle?.(false)
    this.#settle = undefined
  }
}
