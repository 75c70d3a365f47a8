import { makeAutoObservable, observableRef } from 'mobx'
import type { DialogButton } from '@/components/DialogModal'
import { isProd } from '@/services/serviceManager'
import { ThemeManager } from '@/theme/ThemeManager'
import type { RootStores } from '../registry'

export interface PickedMedium {
  /** Address of the uploaded file; null when the upload failed or the user cancelled. */
  url: string | null
  type?: string
}

export type ImagePickerHandler = (medium: PickedMedium) => void

/** The media picker sheet at the root; it sets itself here when it mounts. */
export interface ImagePickerHandle {
  /** Pictures only. */
  show(options?: object): void
  showImageAndVideoPicker(options?: object): void
  hide(): void
}

/** State of the whole app that belongs to no feature. */
export class AppStateStore {
  /** A new record on every change of the light or dark mode, so that whoever watches it redraws. */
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
  private readonly stores: RootStores

  constructor(stores: RootStores) {
    this.stores = stores
    makeAutoObservable<this, 'stores'>(
      this,
      {
        stores: false,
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
      // Whatever is worked out from the homes takes its colours anew.
      this.stores.homes.updateData()
    })
  }

  /** What still asks something lies above all pages; its answer would now count for somebody else. */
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

  showAlert(title: string, message: string, buttons: DialogButton[], dismissible = false) {
    this.alertTitle = title
    this.alertMessage = message
    this.alertButtons = buttons
    this.alertDismissible = dismissible
    this.alertVisible = true
  }

  /** The texts stay for the fading window. */
  hideAlert() {
    this.alertVisible = false
  }
}
