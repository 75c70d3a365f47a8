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

type Unzip = typeof import('@/services/panels/fetchRelease').unzip

const isOneName = (name: string) => /^[^/\\]+$/.test(name) && name !== '.' && name !== '..'

/** Fetches, unpacks and starts the panels of the user's appliances, one after the other. */
export class Templates {
  data: ObservableMap<string, TemplateEntry> = observable.map({}, { deep: false })
  /** The key of the panel that is on screen. */
  current = ''
  /** The first one is next. */
  waitDownloadList: TemplateSource[] = []
  downloading = false
  readonly templatesDirName = 'QuenmarTemplates'
  devTemplateIds: string[] = []

  /** The start of the app belongs to its first screen: until that stands, panels wait. */
  #awake = false
  /** A transfer is under way, which may take long. */
  #transferring = false
  #looking = false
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
      if (!product?.templateDownloadUrl || product.useOtherProductTemplate) continue
      const status = this.data.get(templateKey(product))?.status
      if (status === WaitInit || status === Downloading || status === Success) continue
      if (!this.isQueued(product, queue)) queue.push(product)
    }
    if (queue.length === this.waitDownloadList.length) return
    this.waitDownloadList = queue
    if (!this.#awake) this.#rest ??= setTimeout(this.wake, FIRST_REST)
    this.next()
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

  asyncGetComponents(products: TemplateSource[]) {
    return Promise.all(products.map(this.asyncGetComponent))
  }

  // --- The queue

  private isQueued({ templateDownloadUrl }: TemplateSource, queue = this.waitDownloadList) {
    return queue.some((product) => product.templateDownloadUrl === templateDownloadUrl)
  }

  private putInFront(products: (TemplateSource | null | undefined)[]) {
    const wanted = products.filter((product): product is TemplateSource =>
      Boolean(product?.templateDownloadUrl),
    )
    this.waitDownloadList = [...wanted, ...this.waitDownloadList]
    this.next()
  }

  private wake() {
    this.#awake = true
    clearTimeout(this.#rest)
    this.next()
  }

  /** Only looking for a panel and fetching it keep the next one waiting. */
  private next() {
    while (this.#awake && !this.downloading && this.waitDownloadList.length) {
      const [product, ...others] = this.waitDownloadList
      this.waitDownloadList = others
      void this.download(product)
    }
    if (this.#awake && this.#transferring && !this.#looking) void this.startStored()
  }

  /** What is on the phone already doesn't wait for another panel's transfer. */
  private async startStored() {
    this.#looking = true
    const seen = new Set<string>()
    const unseen = () => this.waitDownloadList.find((product) => !seen.has(templateKey(product)))
    for (let product = unseen(); product && this.#transferring; product = unseen()) {
      const key = templateKey(product)
      seen.add(key)
      if (!this.data.has(key)) this.setInitTemplate(product, key)
      const { status, filePath, id } = this.data.get(key)!
      if (status === Success || status === Downloading || !isOneName(id)) continue
      const stored = await loadPanel(filePath)
      if (!(stored instanceof Error)) this.succeed(key, stored)
    }
    this.#looking = false
  }

  private finishDownload(url: string) {
    this.waitDownloadList = this.waitDownloadList.filter((product) => product.templateDownloadUrl !== url)
    this.downloading = false
    this.next()
  }

  // --- One panel

  private setInitTemplate({ templateId = '', templateDownloadUrl = '' }: TemplateSource, key: string) {
    this.data.set(key, {
      component: null,
      filePath: `${this.templatesDirName}/${key}/${templateId}`,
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

  private fail(key: string, status: TemplateStatus, error: unknown) {
    console.warn('A panel is not to be had.', error)
    this.change(key, { component: null, status, progress: 0 })
  }

  private succeed(key: string, component: PanelComponent) {
    // A panel that is shown already stays the one it is.
    if (this.data.get(key)?.status !== Success)
      this.change(key, { component, status: Success, progress: 100 })
  }

  progress(key: string, { bytesWritten, contentLength }: { bytesWritten: number; contentLength?: number }) {
    const entry = this.data.get(key)
    if (entry?.status !== Downloading) return
    const progress = contentLength ? Math.floor((bytesWritten / contentLength) * 100) : 0
    if (progress !== entry.progress) this.change(key, { progress })
  }

  async download(product: TemplateSource) {
    const { templateDownloadUrl: url } = product
    if (!url) return
    const key = templateKey(product)
    if (!this.data.has(key)) this.setInitTemplate(product, key)
    const { status, filePath, id } = this.data.get(key)!
    if (status === Success || status === Downloading) return

    this.downloading = true
    let holdsQueue = true
    const letNext = () => {
      if (!holdsQueue) return
      holdsQueue = false
      this.#transferring = false
      this.finishDownload(url)
    }
    let failure: TemplateStatus = DownloadFail
    try {
      if (!isOneName(id)) throw new Error(`"${id}" can't be the name of a panel`)
      // What an earlier run of the app has unpacked needs no network.
      const stored = await loadPanel(filePath)
      if (!(stored instanceof Error)) {
        letNext()
        this.succeed(key, stored)
        return
      }
      const folder = `${this.templatesDirName}/${key}`
      const archive = `${folder}/template.zip`
      await files.makeFolder(folder)
      this.change(key, { status: Downloading, progress: 0 })
      this.#transferring = true
      this.next()
      // Only a new release needs what this brings in.
      const { fetchRelease, unzip } = await import('@/services/panels/fetchRelease')
      await fetchRelease(url, archive, (progress) => this.progress(key, progress), letNext)

      failure = UnzipFail
      await this.unpack(unzip, archive, folder, id)
      files.remove(archive).catch(() => {})

      failure = GetComponentFail
      const panel = await loadPanel(filePath)
      if (panel instanceof Error) throw panel
      this.succeed(key, panel)
    } catch (error) {
      letNext()
      this.fail(key, failure, error)
    }
  }

  /** A panel's folder appears in one step, so that what is there is always whole. */
  private async unpack(unzip: Unzip, archive: string, folder: string, id: string) {
    const fresh = `${folder}-new`
    await files.remove(fresh)
    const unpacked = await unzip(archive, fresh)
    if ('error' in unpacked) throw unpacked.error
    await files.remove(`${folder}/${id}`)
    if (await files.exists(`${fresh}/${id}`)) await files.move(`${fresh}/${id}`, `${folder}/${id}`)
    await files.remove(fresh)
  }
}
