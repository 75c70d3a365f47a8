import { makeAutoObservable, type ObservableMap, observable, observableRef, when } from 'mobx'
import type { IProduct } from '@/config/products/types'
import { digests } from '@/platform/digest'
import { files } from '@/platform/files'
import { loadPanel, type PanelComponent } from '@/services/panels/loadPanel'

export const TemplateStatus = {
  WaitInit: 0,
  Downloading: 1,
  Success: 3,
  DownloadFail: 401,
  UnzipFail: 402,
  GetComponentFail: 403,
  /** The phone's storage is full. */
  NoRoom: 404,
} as const
export type TemplateStatus = (typeof TemplateStatus)[keyof typeof TemplateStatus]

/** The state of one release of a panel. Every change replaces the entry. */
export interface TemplateEntry {
  component: PanelComponent | null
  /** The folder that `component` was loaded from, relative to the documents folder. */
  filePath: string
  status: TemplateStatus
  /** Whole percent. */
  progress: number
  id: string
  url: string
  /** Registered by the app itself. */
  inner?: boolean
}

type TemplateSource = Pick<IProduct, 'templateId' | 'templateDownloadUrl' | 'useOtherProductTemplate'>

const { WaitInit, Downloading, Success, DownloadFail, UnzipFail, GetComponentFail, NoRoom } = TemplateStatus
const UNDER_WAY: (TemplateStatus | undefined)[] = [undefined, WaitInit, Downloading]

/** Milliseconds before panels that nobody has opened yet are loaded, so that they don't slow down the app's start. */
const WAKE_DELAY = 5000

/** The key of a panel's entry. Each release has its own address, so it has its own key. */
export const templateKey = ({ templateId = '', templateDownloadUrl }: TemplateSource) =>
  templateDownloadUrl ? digests.md5(templateDownloadUrl) : templateId

const isPathSegment = (name: string) => /^[^/\\]+$/.test(name) && name !== '.' && name !== '..'

/**
 * Downloads, unpacks and loads the panels of the user's appliances. The former release is used until a new one is
 * there.
 */
export class Templates {
  data: ObservableMap<string, TemplateEntry> = observable.map({}, { deep: false })
  /** The key of the panel that is on screen. */
  current = ''
  /** Panels to load or download, the next one first. */
  waitDownloadList: TemplateSource[] = []
  downloading = false
  readonly templatesDirName = 'QuenmarTemplates'
  devTemplateIds: string[] = []

  /** False until the first screen is drawn: before that, no panel is loaded. */
  #isAwake = false
  #isLoadingStored = false
  /** Keys of releases that aren't stored on the phone. */
  readonly #missing = new Set<string>()
  /** Keys of panels that the user waits for. */
  readonly #awaited = new Set<string>()
  readonly #downloads = new Set<string>()
  #wakeTimer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable(
      this,
      { waitDownloadList: observableRef, devTemplateIds: observableRef },
      { autoBind: true },
    )
  }

  setCurrent(key: string) {
    this.current = key
  }

  register(templateId: string, component: PanelComponent) {
    this.devTemplateIds = [...this.devTemplateIds, templateId]
    this.data.set(templateId, {
      component,
      status: Success,
      progress: 100,
      inner: true,
      id: templateId,
      url: '',
      filePath: '',
    })
  }

  // --- Requests

  /** Queues the panels that are neither loaded nor being downloaded. */
  notifyDownloads(products: (TemplateSource | null | undefined)[]) {
    const queue = [...this.waitDownloadList]
    for (const product of products) {
      const isWanted = this.isLacking(product) && !product.useOtherProductTemplate
      if (isWanted && !this.isQueued(product, queue)) queue.push(product)
    }
    if (queue.length === this.waitDownloadList.length) return
    this.waitDownloadList = queue
    if (!this.#isAwake) this.#wakeTimer ??= setTimeout(this.wake, WAKE_DELAY)
    void this.next()
  }

  /** Downloads panels that the user waits for before all others, even while another download runs. */
  priorityDownloads(products: (TemplateSource | null | undefined)[]) {
    for (const product of products) if (product) this.#awaited.add(templateKey(product))
    this.putInFront(products)
    this.wake()
  }

  getComponent({ id = '', url }: { id?: string; url?: string }): PanelComponent | null {
    return this.data.get(templateKey({ templateId: id, templateDownloadUrl: url }))?.component ?? null
  }

  /** Resolves to the panel once it is loaded. One that has failed gives null and is queued again. */
  async asyncGetComponent(product: TemplateSource): Promise<PanelComponent | null> {
    const key = templateKey(product)
    const entry = this.data.get(key)
    if (!product.templateDownloadUrl || entry?.status === Success) return entry?.component ?? null
    if (!this.isQueued(product)) this.putInFront([product])
    // The caller may be a card of the first screen, which is drawn before any panel is loaded.
    if (!this.#isAwake) requestAnimationFrame(() => setTimeout(this.wake))
    await when(() => !UNDER_WAY.includes(this.data.get(key)?.status))
    return this.data.get(key)?.component ?? null
  }

  // --- The queue

  private isQueued({ templateDownloadUrl }: TemplateSource, queue = this.waitDownloadList) {
    return queue.some((product) => product.templateDownloadUrl === templateDownloadUrl)
  }

  /** Neither loaded nor being downloaded. */
  private isLacking(product: TemplateSource | null | undefined): product is TemplateSource {
    if (!product?.templateDownloadUrl) return false
    const key = templateKey(product)
    const isThere = this.data.get(key)?.status === Success && !this.#missing.has(key)
    return !isThere && !this.#downloads.has(key)
  }

  private putInFront(products: (TemplateSource | null | undefined)[]) {
    this.waitDownloadList = [...products.filter(this.isLacking), ...this.waitDownloadList]
    void this.next()
  }

  private wake() {
    this.#isAwake = true
    clearTimeout(this.#wakeTimer)
    void this.next()
  }

  private async next(): Promise<void> {
    if (!this.#isAwake || this.#isLoadingStored) return
    const product = this.waitDownloadList.find(this.isDue)
    if (!product) return
    if (this.#missing.has(templateKey(product))) void this.download(product)
    else await this.loadStored(product)
    return this.next()
  }

  /**
   * Downloads run one at a time, except for panels that the user waits for and that have no older release. Stored
   * panels are loaded without waiting.
   */
  private isDue(product: TemplateSource) {
    const key = templateKey(product)
    const isUrgent = this.#awaited.has(key) && !this.data.get(key)?.component
    return !this.downloading || !this.#missing.has(key) || isUrgent
  }

  private leaveQueue({ templateDownloadUrl }: TemplateSource) {
    this.waitDownloadList = this.waitDownloadList.filter(
      (product) => product.templateDownloadUrl !== templateDownloadUrl,
    )
  }

  // --- One panel

  private folderOf = (key: string) => `${this.templatesDirName}/${key}`
  private panelFolderOf = (key: string, id: string) => `${this.folderOf(key)}/${id}`
  /** File with the keys of a panel's releases on the phone, one per line, the newest first. */
  private releasesOf = (id: string) => `${this.templatesDirName}/${id}.txt`

  private setInitTemplate({ templateId = '', templateDownloadUrl = '' }: TemplateSource, key: string) {
    this.data.set(key, {
      component: null,
      filePath: this.panelFolderOf(key, templateId),
      status: WaitInit,
      progress: 0,
      id: templateId,
      url: templateDownloadUrl,
    })
  }

  private change(key: string, fields: Partial<TemplateEntry>) {
    const entry = this.data.get(key)
    if (entry) this.data.set(key, { ...entry, ...fields })
  }

  private progress(key: string, written: number, total: number) {
    const entry = this.data.get(key)
    if (entry?.status !== Downloading) return
    const progress = total ? Math.floor((written / total) * 100) : 0
    if (progress !== entry.progress) this.change(key, { progress })
  }

  /** Loads a release that an earlier run has unpacked, else the former release until this one is downloaded. */
  private async loadStored(product: TemplateSource) {
    const key = templateKey(product)
    if (!this.data.has(key)) this.setInitTemplate(product, key)
    const { id } = this.data.get(key)!
    this.#isLoadingStored = true
    if (isPathSegment(id) && (await this.start(key, id))) this.leaveQueue(product)
    else {
      this.#missing.add(key)
      const [former] = isPathSegment(id) ? await this.readReleases(id) : []
      if (former) await this.start(key, id, former)
    }
    this.#isLoadingStored = false
  }

  /** Loads an unpacked release into an entry; returns false if that fails. */
  private async start(key: string, id: string, release = key) {
    const filePath = this.panelFolderOf(release, id)
    const component = await loadPanel(filePath)
    if (component instanceof Error) return false
    this.change(key, { component, filePath, status: Success, progress: 100 })
    return true
  }

  private async download(product: TemplateSource) {
    const key = templateKey(product)
    const { id, url, component: former } = this.data.get(key)!
    let failure: TemplateStatus = DownloadFail
    this.leaveQueue(product)
    this.#downloads.add(key)
    this.downloading = true
    if (!former) this.change(key, { status: Downloading, progress: 0 })
    try {
      if (!isPathSegment(id)) throw new Error(`"${id}" is not a valid panel id`)
      const archive = `${this.folderOf(key)}/template.zip`
      await files.makeFolder(this.folderOf(key))
      // Imported here, since only a new release needs the code that downloads and unpacks.
      const { fetchRelease, unzip } = await import('@/services/panels/fetchRelease')
      await fetchRelease(url, archive, (...state) => this.progress(key, ...state))
      failure = UnzipFail
      await this.unpack(key, id, (folder) => unzip(archive, folder))
      files.remove(archive).catch(() => {})
      failure = GetComponentFail
      if (!(await this.start(key, id))) throw new Error('The archive contains no panel that can be started')
      this.#missing.delete(key)
      await this.noteRelease(key, id)
    } catch (error) {
      console.warn('A panel could not be downloaded.', error)
      const isFull = await files.isFull().catch(() => false)
      if (!this.data.get(key)?.component) {
        this.change(key, { status: isFull ? NoRoom : failure, progress: 0 })
      }
    }
    this.#downloads.delete(key)
    this.downloading = this.#downloads.size > 0
    void this.next()
  }

  /** Unpacks into another folder and then moves the result, so that a panel's folder is always complete. */
  private async unpack(key: string, id: string, unzip: (folder: string) => Promise<object>) {
    const fresh = `${this.folderOf(key)}-new`
    await files.remove(fresh)
    const unpacked = await unzip(fresh)
    if ('error' in unpacked) throw unpacked.error
    const folder = this.panelFolderOf(key, id)
    await files.remove(folder)
    if (await files.exists(`${fresh}/${id}`)) await files.move(`${fresh}/${id}`, folder)
    await files.remove(fresh)
  }

  private readReleases = async (id: string) => {
    const text = await files.readText(this.releasesOf(id)).catch(() => '')
    return text.split('\n').filter(Boolean)
  }

  private async noteRelease(key: string, id: string) {
    const releases = [key, ...(await this.readReleases(id)).filter((release) => release !== key)]
    await files.writeText(this.releasesOf(id), releases.join('\n'))
  }
}
