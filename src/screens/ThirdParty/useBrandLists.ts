/*
 * Loads the makers and the home's accounts together and makes two lists of them: all brands, and
 * those in use at home. A counter lets only the newest load write its result. The two lists fail
 * apart from each other, so a refusal of one request doesn't empty the other's list.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { translate } from '@/config/i18n/translate'
import { getAllBrand } from '@/services/products/brands'
import { getBrandList, getThirdUser } from '@/services/rest/makers'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { accountRows, type BrandRow, brandRow, mergeBrands, storeBrands } from './brands'

/** Milliseconds before the loading box shows: most answers come sooner. */
const LOADING_DELAY = 2000

interface List {
  rows: BrandRow[]
  state: 'loading' | 'failed' | 'ready'
}

const loading: List = { rows: [], state: 'loading' }
/** After a failure, rows that were loaded earlier stay. */
const failed = (list: List): List => (list.state === 'ready' ? list : { rows: [], state: 'failed' })

/** All brands, and those that the home has; reloaded whenever the page is shown. */
export function useBrandLists() {
  const { homes, language } = useStore()
  const [all, setAll] = useState(loading)
  const [added, setAdded] = useState(loading)
  const latestLoad = useRef(0)
  // Raising the number on unmount makes a load that is still under way drop its answer.
  useEffect(() => () => void latestLoad.current++, [])

  const load = async () => {
    // Load 1 may show the loading box; later ones run without it. If load 2 starts before load 1
    // has answered, load 1 finds the number 2 below and stops, without messages.
    const thisLoad = ++latestLoad.current
    const answers = Promise.all([getBrandList(), getThirdUser({ homeId: homes.curHome.id ?? '' })])
    const [makers, accounts] = await (thisLoad === 1
      ? whileLoading(answers, translate('LOADING'), LOADING_DELAY)
      : answers)
    if (thisLoad !== latestLoad.current) return
    if (!makers.success) showRefusal(makers, 'GET_BRAND_FAILED')
    if (!accounts.success) showRefusal(accounts, 'GET_ADDED_USER_FAILED')

    // After a refusal this is empty: own brands remain, and accounts appear under their technical
    // names.
    const makerList = (makers.success && makers.data?.data) || []
    const brands = mergeBrands(getAllBrand(language.key), makerList)
    const rows = brands.map(brandRow)
    const atHome = new Set(homes.homeDevices.map(({ productKey }) => productKey))
    const inUse = rows.filter(({ products }) => products?.some((key) => atHome.has(key)))
    // `failed` is passed as an updater, so React calls it with the present list.
    setAll(makers.success ? { rows, state: 'ready' } : failed)
    setAdded(
      accounts.success
        ? { rows: [...accountRows(accounts.data ?? [], makerList), ...inUse], state: 'ready' }
        : failed,
    )
    storeBrands(brands).catch(console.warn)
  }
  const latest = useLatest(load)
  // The empty dependencies keep the callback the same; a new one on each render would start a load
  // each time.
  useFocusEffect(useCallback(() => void latest.current(), []))
  return { all, added, load }
}
