import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image, Text, View } from 'react-native'
import { QButton } from '@/components/QButton'
import { PanelFolder } from '@/components/TemplateImage'
import { translate } from '@/config/i18n/translate'
import { getTemplateType } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { type TemplateEntry, TemplateStatus, templateKey } from '@/stores/templates/Templates'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import type { PanelScreenProps } from './screenProps'
import type { TemplateService } from './TemplateService'

interface Props {
  navigation: any
  templateService: TemplateService
  screenProps: PanelScreenProps
  quenmarComponentId?: string
  quenmarComponentUrl: string
}

const hasFailed = (entry?: TemplateEntry) => (entry?.status ?? 0) > TemplateStatus.Success

/** The panel, once it has been fetched; until then how far that is. */
export const TemplateLoader = observer(function TemplateLoader(props: Props) {
  const { templates } = useStores()
  // What the page was opened with: a newer release is for the next opening.
  const [source] = useState({
    templateId: props.quenmarComponentId,
    templateDownloadUrl: props.quenmarComponentUrl,
  })
  const [key] = useState(() => templateKey(source))
  const entry = templates.data.get(key)
  // A failure from before this page has asked is no answer to it.
  const [former, setFormer] = useState(entry)

  const isMissing = !entry && !source.templateDownloadUrl
  const failed = isMissing || (hasFailed(entry) && entry !== former)
  const ready = entry?.status === TemplateStatus.Success
  const progress = entry?.status === TemplateStatus.Downloading ? entry.progress : 0

  useEffect(() => {
    if (!ready && source.templateDownloadUrl) templates.priorityDownloads([source])
  }, [former])
  useEffect(() => {
    if (!ready && !failed) Toast.loading(`${translate('LOADING').replace(/…+$/, '')}...${progress}%`)
  }, [ready, failed, progress])
  useEffect(() => {
    if (ready || failed) Toast.hidden()
    if (failed) Toast.fail(translate('LOAD_FAILED_PLS_RETRY'))
  }, [ready, failed])

  // Web panels are not shown yet.
  const isWebPanel = ready && getTemplateType(props.screenProps.device?.productKey ?? '') === 'H5'
  if (failed || isWebPanel) {
    return (
      <LoadFailure
        onBack={() => props.templateService.back()}
        onRetry={source.templateDownloadUrl && !isWebPanel ? () => setFormer(entry) : undefined}
      />
    )
  }
  const Panel = ready && entry.component
  return (
    Panel && (
      <PanelFolder value={entry.filePath}>
        <Panel {...props} />
      </PanelFolder>
    )
  )
})

const LoadFailure = observer(function LoadFailure({
  onBack,
  onRetry,
}: {
  onBack: () => void
  onRetry?: () => void
}) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.page}>
      <Image source={require('@/assets/images/no_network.png')} style={{ width: 90, height: 90 }} />
      <Text style={styles.text}>{translate('LOAD_FAILED_PLS_RETRY')}</Text>
      {onRetry && <QButton text={translate('RETRY')} style={styles.button} onPress={onRetry} />}
      <QButton primary text={translate('GO_BACK')} style={styles.button} onPress={onBack} />
    </View>
  )
})

const sheet = QStyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  button: { alignSelf: 'stretch' },
})
