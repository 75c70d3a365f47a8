/*
 * Shows the products that can be tried as cards, two to a row, and opens a virtual panel for the
 * tapped one. If the panel's template isn't loaded yet, the tap requests it first and shows the
 * progress until the download ends. One ref holds the function that ends this watching. A new tap,
 * the end of the download and leaving the page all call it, so only one download is followed at a
 * time.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { TouchableOpacity, useWindowDimensions } from 'react-native'
import { BigTitleView, titleOnScroll } from '@/components/frames/BigTitleView'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getConfig, getProductName, panelProductOf } from '@/services/products/productService'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { TemplateStatus, templateKey } from '@/stores/Templates'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { showPanelProgress } from './showPanelProgress'

interface Offer {
  product: IProduct
  productKey: string
  name: string
}

/**
 * Leaves out products without a key and those that have the trial switched off. A product without
 * a name in this language still gets a card, with an empty name.
 */
const offersIn = (language: string): Offer[] =>
  getConfig()
    .filter(({ productKey, disableExperience }) => productKey && !disableExperience)
    .map((product) => {
      // The cast holds because the filter above has dropped products without a key.
      const productKey = product.productKey as string
      return { product, productKey, name: getProductName(productKey, language, true) ?? '' }
    })

/** Lets people try appliances that they don't have: a panel opens with a made-up one. */
export default function ExperienceCenter({ navigation, route }: ScreenProps<{ from?: unknown }>) {
  const { language, templates } = useStore()
  const { width } = useWindowDimensions()
  const styles = sheet.useDynamicStyle()
  /**
   * Stops waiting for a panel's download: only the one that was tapped last opens, and only while this page is in
   * front.
   */
  const stopFollowing = useRef<(() => void) | undefined>(undefined)
  // Can be called at any time: the ref is emptied after use, so a second call does nothing.
  const stop = useCallback(() => {
    stopFollowing.current?.()
    stopFollowing.current = undefined
  }, [])

  // Counts one visit per mount, so coming back from a panel isn't counted again. The origin is
  // sent only if the route names one.
  useEffect(() => {
    const from = route.params?.from
    void StatisticsUtil.postCalculateEvent({ id: 'ExplorationCenterCount', extra: from ? { from } : {} })
  }, [])
  // The returned function runs when the page loses focus or unmounts. Without it, a finished
  // download would open a panel over another page.
  useFocusEffect(
    useCallback(() => {
      DarkStatusBar.setBarStyle('dark-content')
      return stop
    }, []),
  )

  // The key serves as the base of a made-up address: "abc" gives "abc-virtual".
  const openPanel = ({ productKey, name }: Offer) =>
    navigation.push('TemplateScreen', {
      isVirtual: true,
      productKey,
      name,
      roomName: getSecondAreaDefaultName(),
      mac: `${productKey}-virtual`,
    })

  function open(offer: Offer) {
    // Must come first, even when the panel opens at once, or the panel tapped before could still
    // open later.
    stop()
    // The template may belong to another product than the tapped one. Status and download go by
    // that product, while the panel opens with the tapped product's own key and name.
    const panelProduct = panelProductOf(offer.product) ?? offer.product
    const key = templateKey(panelProduct)
    // Checked before following, because the follower reacts only to later changes and would never
    // report a template that is already loaded.
    if (templates.data.get(key)?.status === TemplateStatus.Success) return openPanel(offer)
    templates.priorityDownloads([panelProduct])
    stopFollowing.current = showPanelProgress(templates, key, (isLoaded) => {
      // Hides the progress and empties the ref before the panel or the error appears.
      stop()
      if (isLoaded) openPanel(offer)
      else Toast.error(translate('LOAD_FAILED_PLS_RETRY'))
    })
  }

  return (
    <BigTitleView
      title={translate('EXPERIENCE_CENTER')}
      subTitle={translate('EXPERIENCE_INTELLIGENT_LIFE_WITH_EASE')}
      contentContainerStyle={{
        flexDirection: 'row',
        flexWrap: 'wrap',
        justifyContent: 'space-between',
        rowGap: width * 0.02,
        padding: width * 0.025,
      }}
    >
      {offersIn(language.key).map((offer, i) => (
        <TouchableOpacity
          key={offer.productKey}
          accessibilityRole="button"
          {...testID(`PRODUCT_${i}`)}
          style={[styles.card, { width: width * 0.465, height: width * 0.465 }]}
          onPress={() => open(offer)}
        >
          <ProductIcon productKey={offer.productKey} size={50} />
          <FontText numberOfLines={2} style={styles.name}>
            {offer.name}
          </FontText>
          <FontText style={styles.action}>{translate('TRY_IT_NOW')}</FontText>
        </TouchableOpacity>
      ))}
    </BigTitleView>
  )
}

ExperienceCenter.navigationOptions = titleOnScroll

const sheet = QStyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 8,
    borderRadius: 5,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  name: { fontSize: 16, textAlign: 'center', color: DynamicColors.titleTextColor },
  action: { fontSize: 14, textAlign: 'center', color: DynamicColors.tintColor },
})
