/*
 * Shows the brand lists in two tabs and leads from a brand to the screen that fits it. The search
 * text lives in the route parameters, not in component state, because the header and the page are
 * rendered apart: `SearchHeader` writes it with `setParams`, and the page reads it and passes it
 * to both tabs. `navigationOptions` swaps the header according to the same parameters.
 */
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { SearchButton } from '@/components/buttons/SearchButton'
import { SearchBar } from '@/components/forms/SearchBar'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { DynamicColors } from '@/theme/kit'
import { BrandTab } from './BrandTab'
import type { BrandRow } from './brands'
import { PagedTabs } from './PagedTabs'
import { useBrandLists } from './useBrandLists'

/** With `isSearch`, the search bar replaces the header. */
type Props = ScreenProps<{ isSearch: boolean; search: string }>

/** Two tabs: all brands, to add an appliance, and the brands that the home has. */
export default function AddDeviceScreen({ navigation, route }: Props) {
  const { all, added, load } = useBrandLists()
  const search = route.params?.search ?? ''

  // A brand with a truthy `oauth` goes to authorization first; any other goes straight to its
  // products.
  const openBrand = (row: BrandRow) => {
    const { brandID, products, oauth, manufacturerDisplayName } = row
    if (oauth) {
      const { manufacturerLogo, manufacturerName, manufacturerStatus } = row
      const maker = { manufacturerDisplayName, manufacturerLogo, manufacturerName, manufacturerStatus }
      return navigation.navigate('ThirdPartyAuth', { ...maker, id: brandID, brandID })
    }
    // True only for an explicit false. A row whose `oauth` is undefined also opens the product
    // list, but with `isFromRemote` false.
    const isFromRemote = oauth === false
    const brandName = manufacturerDisplayName
    navigation.navigate('ProductList', { showType: 'Row', brandID, brandName, products, isFromRemote })
  }
  // The target screen expects other names than the row has: `muserId` becomes `mUserId` and `type`
  // becomes `pageType`. Missing products become an empty list.
  const openAdded = (row: BrandRow) => {
    const { manufacturerDisplayName, manufacturerLogo, manufacturerName, brandID } = row
    navigation.navigate('ThirdPartyDeviceList', {
      manufacturerDisplayName,
      manufacturerLogo,
      manufacturerName,
      mUserId: row.muserId,
      pageType: row.type,
      brandID,
      products: row.products ?? [],
    })
  }
  // While a list is loading, its page is `false` instead of an element. `PagedTabs` still counts
  // it as a child, so the added brands stay under the second tab even if the first page is empty.
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <PagedTabs titles={[translate('ALL_BRANDS'), translate('ADDED')]}>
        {all.state !== 'loading' && (
          <LoadState of={{ ...all, load }}>
            <BrandTab rows={all.rows} search={search} top={30} onPress={openBrand} />
          </LoadState>
        )}
        {added.state !== 'loading' && (
          <LoadState of={{ ...added, load }}>
            {added.rows.length ? (
              <BrandTab rows={added.rows} search={search} onPress={openAdded} />
            ) : (
              <EmptyStateView text1={translate('NO_BRAND')} style={{ flex: 1 }} />
            )}
          </LoadState>
        )}
      </PagedTabs>
    </View>
  )
}

function SearchHeader({ navigation, route }: Props) {
  // This header replaces the navigator's own, so it has to keep clear of the status bar itself.
  const { top } = useSafeAreaInsets()
  return (
    <View style={{ paddingTop: top, backgroundColor: DynamicColors.navBarColor.useDynamicValue() }}>
      <SearchBar
        autoFocus
        hint={translate('SEARCH_DEVICE_BRAND')}
        value={route.params?.search ?? ''}
        onChangeText={(search) => navigation.setParams({ search })}
        onCancel={() => navigation.setParams({ isSearch: false, search: '' })}
      />
    </View>
  )
}

// An undefined `header` leaves the standard one in place, with the search button at its right.
// Cancelling the search also clears the text; otherwise the lists would stay filtered with no
// search bar in sight.
AddDeviceScreen.navigationOptions = (props: Props) => ({
  header: props.route.params?.isSearch ? () => <SearchHeader {...props} /> : undefined,
  headerRight: () => <SearchButton onPress={() => props.navigation.setParams({ isSearch: true })} />,
})
