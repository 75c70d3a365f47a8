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
} as const
export type TemplateStatus = (typeof TemplateStatus)[keyof typeof TemplateStatus]

/** What is known of one release of a panel. An entry is replaced by every change. */
export interface TemplateEntry {
  component: PanelComponent | null
  /** The panel's folder, below the documents folder. */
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

const { WaitInit, Downloading, Success, DownloadFail, UnzipFail, GetComponentFail } = TemplateStatus
const UNDER_WAY: (TemplateStatus | undefined)[] = [undefined, WaitInit, Downloading]

/** Panels that nobody looks at yet run this long after the app's start at the earliest. */
const FIRST_REST = 5000

/** The key of a panel's entry: every release has an address of its own. */
export const templateKey = ({ templateId = '', templateDownloadUrl }: TemplateSource) =>
  templateDownloadUrl ? digests.md5(templateDownloadUrl) : templateId

const isOneName = (name: string) => /^[^/\\]+$/.test(name) && name !== '.' && name !== '..'

/** Fetches, unpacks and starts the panels of the user's appliances, one after the other. */
export class Templates {
  data: ObservableMap<string, TemplateEntry> = observable.map({}, { deep: false })
  /** The key of the panel that is on screen. */
  current = ''
  /** The first one is next. */
  waitDownloadList: TemplateSource[] = []
  /** A transfer is under way, which may take long. */
  downloading = false
  readonly templatesDirName = 'QuenmarTemplates'
  devTemplateIds: string[] = []

  /** The start of the app belongs to its first screen: until that stands, panels wait. */
  #awake = false
  #looking = false
  /** Among those that wait, what isn't on the phone. */
  readonly #missing = new Set<string>()
  #rest: ReturnType<typeof setTimeout> | undefined = undefined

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

  // --- What others ask for

  /** Puts the panels that are neither there nor on their way at the end of the queue. */
  notifyDownloads(products: (TemplateSource | null | undefined)[]) {
    const queue = [...this.waitDownloadList]
    for (const product of products) {
      const isWanted = this.isLacking(product) && !product.useOtherProductTemplate
      if (isWanted && !this.isQueued(product, queue)) queue.push(product)
    }
    if (queue.length === this.waitDownloadList.length) return
    this.waitDownloadList = queue
    if (!this.#awake) this.#rest ??= setTimeout(this.wake, FIRST_REST)
    void this.next()
  }

  /** Somebody waits for these: they come first. */
  priorityDownloads(products: (TemplateSource | null | undefined)[]) {
    this.putInFront(products)
    this.wake()
  }

  getComponent({ id = '', url }: { id?: string; url?: string }): PanelComponent | null {
    return this.data.get(templateKey({ templateId: id, templateDownloadUrl: url }))?.component ?? null
  }

  /** The panel once it is there; nothing for one that has just failed, though it is then tried again. */
  async asyncGetComponent(product: TemplateSource): Promise<PanelComponent | null> {
    const key = templateKey(product)
    const entry = this.data.get(key)
    if (!product.templateDownloadUrl || entry?.status === Success) return entry?.component ?? null
    if (!this.isQueued(product)) this.putInFront([product])
    // Who asks may be a card of the first screen, which is to be seen before panels run.
    if (!this.#awake) requestAnimationFrame(() => setTimeout(this.wake))
    await when(() => !UNDER_WAY.includes(this.data.get(key)?.status))
    return this.data.get(key)?.component ?? null
  }

  // --- The queue

  private isQueued({ templateDownloadUrl }: TemplateSource, queue = this.waitDownloadList) {
    return queue.some((product) => product.templateDownloadUrl === templateDownloadUrl)
  }

  /** Neither there nor on its way to the phone. */
  private isLacking(product: TemplateSource | null | undefined): product is TemplateSource {
    if (!product?.templateDownloadUrl) return false
    const status = this.data.get(templateKey(product))?.status
    return status !== Success && status !== Downloading
  }

  private putInFront(products: (TemplateSource | null | undefined)[]) {
    this.waitDownloadList = [...products.filter(this.isLacking), ...this.waitDownloadList]
    void this.next()
  }

  private wake() {
    this.#awake = true
    clearTimeout(this.#rest)
    void this.next()
  }

  /** One after the other. What is on the phone already doesn't wait for another panel's transfer. */
  private async next(): Promise<void> {
    if (!this.#awake || this.#looking) return
    const isDue = (product: TemplateSource) => !this.downloading || !this.#missing.has(templateKey(product))
    const product = this.waitDownloadList.find(isDue)
    if (!product) return
    if (this.#missing.delete(templateKey(product))) void this.download(product)
    else await this.look(product)
    return this.next()
  }

  private leaveQueue({ templateDownloadUrl }: TemplateSource) {
    this.waitDownloadList = this.waitDownloadList.filter(
      (product) => product.templateDownloadUrl !== templateDownloadUrl,
    )
  }

  // --- One panel

  private folderOf = (key: string) => `${this.templatesDirName}/${key}`
  private archiveOf = (key: string) => `${this.folderOf(key)}/template.zip`

  private setInitTemplate({ templateId = '', templateDownloadUrl = '' }: TemplateSource, key: string) {
    this.data.set(key, {
      component: null,
      filePath: `${this.folderOf(key)}/${templateId}`,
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

  /** What an earlier run of the app has unpacked needs no network. */
  private async look(product: TemplateSource) {
    const key = templateKey(product)
    if (!this.data.has(key)) this.setInitTemplate(product, key)
    const { filePath, id } = this.data.get(key)!
    this.#looking = true
    const stored = isOneName(id) && (await loadPanel(filePath))
    this.#looking = false
    if (!stored || stored instanceof Error) {
      this.#missing.add(key)
      return
    }
    this.leaveQueue(product)
    this.change(key, { component: stored, status: Success, progress: 100 })
  }

  private async download(product: TemplateSource) {
    const key = templateKey(product)
    const { filePath } = this.data.get(key)!
    let failure: TemplateStatus = DownloadFail
    this.leaveQueue(product)
    try {
      await this.transfer(key)
      failure = UnzipFail
      await this.unpack(key)
      failure = GetComponentFail
      const component = await loadPanel(filePath)
      if (component instanceof Error) throw component
      this.change(key, { component, status: Success, progress: 100 })
    } catch (error) {
      console.warn('A panel is not to be had.', error)
      this.change(key, { component: null, status: failure, progress: 0 })
    }
  }

  /** Only this keeps the next one waiting. */
  private async transfer(key: string) {
    const { id, url } = this.data.get(key)!
    this.downloading = true
    this.change(key, { status: Downloading, progress: 0 })
    try {
      if (!isOneName(id)) throw new Error(`"${id}" can't be the name of a panel`)
      await files.makeFolder(this.folderOf(key))
      // Only a new release needs what this brings in.
      const { fetchRelease } = await import('@/services/panels/fetchRelease')
      await fetchRelease(url, this.archiveOf(key), (...state) => this.progress(key, ...state))
    } finally {
      this.endTransfer()
    }
  }

  private endTransfer() {
    this.downloading = false
    void this.next()
  }

  /** A panel's folder appears in one step, so that what is there is always whole. */
  private async unpack(key: string) {
    const { filePath, id } = this.data.get(key)!
    const archive = this.archiveOf(key)
    const fresh = `${this.folderOf(key)}-new`
    await files.remove(fresh)
    const { unzip } = await import('@/services/panels/fetchRelease')
    const unpacked = await unzip(archive, fresh)
    if ('error' in unpacked) throw unpacked.error
    await files.remove(filePath)
    if (await files.exists(`${fresh}/${id}`)) await files.move(`${fresh}/${id}`, filePath)
    await files.remove(fresh)
    files.remove(archive).catch(() => {})
  }
}
