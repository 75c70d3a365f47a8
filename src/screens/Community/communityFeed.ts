import { makeAutoObservable, runInAction } from 'mobx'
import { isRefusal } from '@/services/request/result'
import {
  type Category,
  type CommunityPostRecord,
  getCommunityCategories,
  getCommunityList,
  toggleCommunityLike,
} from '@/services/rest/explore'
import { PagedList } from '@/stores/PagedList'

export const MAIN_TABS = [
  { id: 'product', label: '产品体验', type: 1 },
  { id: 'marketing', label: '活动专区', type: 2 },
  { id: 'brand', label: '品牌', type: 3 },
] as const
export type TabId = (typeof MAIN_TABS)[number]['id']

/** State of the community tab: posts of one main tab, narrowed by a search or, for products, by category and model. */
export class CommunityFeed {
  tab: TabId = 'product'
  keyword = ''
  categoryId: number | undefined = undefined
  model = ''
  /** The category whose models are shown. */
  expandedId: number | undefined = undefined
  categories: Category[] = []
  areCategoriesLoading = false
  /** The search was begun in the assistant: the back button leads back there. */
  isFromAssistant = false
  readonly posts: PagedList<CommunityPostRecord>
  #latestRequest = 0

  constructor() {
    this.posts = new PagedList((page, size) => this.requestPosts(page, size))
    makeAutoObservable(this, { posts: false }, { autoBind: true })
  }

  get type() {
    return MAIN_TABS.find(({ id }) => id === this.tab)!.type
  }

  get hasSideMenu() {
    return this.tab === 'product' && !this.keyword
  }

  /** Loads the first page again; the present posts stay until it is there. */
  reload() {
    return this.posts.load()
  }

  refresh() {
    this.posts.clear()
    return this.reload()
  }

  switchTab(tab: TabId) {
    if (tab === this.tab) return
    this.tab = tab
    this.showAll()
    if (!this.keyword) void this.loadCategories()
    return this.refresh()
  }

  /** Without an id all categories are shown. */
  pickCategory(id?: number) {
    const isSame = id === this.categoryId && !this.model
    if (isSame) {
      this.expandedId = this.expandedId === id ? undefined : id
      return
    }
    this.categoryId = this.expandedId = id
    this.model = ''
    return this.posts.load(true)
  }

  pickModel(id: number, model: string) {
    const isSame = id === this.categoryId && model === this.model
    this.categoryId = this.expandedId = id
    this.model = isSame ? '' : model
    return this.posts.load(true)
  }

  openFromAssistant() {
    this.isFromAssistant = true
  }

  search(keyword: string) {
    this.keyword = keyword
    this.showAll()
    return this.refresh()
  }

  /** Ends a search. True if the caller has to open the assistant; the posts then load at the return to this tab. */
  leaveSearch() {
    const toAssistant = this.isFromAssistant
    this.isFromAssistant = false
    this.keyword = ''
    if (toAssistant) {
      this.posts.clear()
      return true
    }
    this.showAll()
    void this.loadCategories()
    void this.refresh()
    return false
  }

  async like({ id, isLiked }: CommunityPostRecord) {
    await toggleCommunityLike(id, !isLiked)
    return this.reload()
  }

  private async requestPosts(pageNum: number, pageSize: number) {
    const { type, keyword, categoryId, model: productModel } = this
    const kind = keyword ? { keyword } : { categoryId, productModel }
    const answer = await getCommunityList({ pageNum, pageSize, type, ...kind })
    const hasOwn = this.posts.rows.length > 0 && !this.posts.isOutdated
    return isRefusal(answer) && !hasOwn ? { success: true, data: { records: [], pages: 0 } } : answer
  }

  private showAll() {
    this.categoryId = this.expandedId = undefined
    this.model = ''
  }

  /** Loads the categories of the product tab; the other tabs have none. */
  async loadCategories() {
    const request = ++this.#latestRequest
    this.categories = []
    this.areCategoriesLoading = this.tab === 'product'
    if (!this.areCategoriesLoading) return
    const answer = await getCommunityCategories(this.type)
    if (request !== this.#latestRequest) return
    runInAction(() => {
      this.areCategoriesLoading = false
      this.categories = (answer.success && answer.data) || []
    })
  }
}
