import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { PanelFolder } from '@/components/pictures/TemplateImage'
import { translate } from '@/config/i18n/translate'
import type { TemplateService } from '@/panel-kit/service/TemplateService'
import { getTemplateType } from '@/services/products/abilities'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { type TemplateEntry, TemplateStatus, templateKey } from '@/stores/Templates'
import { MiniTemplate } from './MiniTemplate'
import { FailedPanel, LoadingPanel } from './PanelPlaceholder'
import type { PanelScreenProps } from './panelProps'

interface Props {
  navigation: any
  templateService: TemplateService
  screenProps: PanelScreenProps
  quenmarComponentId?: string
  quenmarComponentUrl: string
}

const hasFailed = (entry?: TemplateEntry) => (entry?.status ?? 0) > TemplateStatus.Success

/** Shows the panel once it has been downloaded, and the progress until then. */
export const TemplateLoader = observer(function TemplateLoader(props: Props) {
  const { templates } = useStore()
  // Fixed when the page opens: a newer address is used the next time.
  const [source] = useState({
    templateId: props.quenmarComponentId,
    templateDownloadUrl: props.quenmarComponentUrl,
  })
  const [key] = useState(() => templateKey(source))
  const entry = templates.data.get(key)
  // An entry that had failed before this page opened doesn't count: it is being loaded again.
  const [former, setFormer] = useState(entry)

  const isMissing = !entry && !source.templateDownloadUrl
  const failed = isMissing || (hasFailed(entry) && entry !== former)
  // A newer release that is downloaded meanwhile doesn't replace the panel that is in use.
  const [shown, setShown] = useState<TemplateEntry>()
  const ready = shown ?? (entry?.status === TemplateStatus.Success ? entry : undefined)
  if (ready !== shown) setShown(ready)
  const progress = entry?.status === TemplateStatus.Downloading ? entry.progress : 0

  useEffect(() => {
    if (!ready && source.templateDownloadUrl) templates.priorityDownloads([source])
  }, [former])
  const isFull = entry?.status === TemplateStatus.NoRoom
  const reason = translate(isFull ? 'PHONE_IS_FULL' : 'LOAD_FAILED_PLS_RETRY')
  useEffect(() => {
    if (failed) Toast.fail(reason)
  }, [failed])

  const page = { title: props.screenProps.device?.name, onBack: () => props.templateService.back() }
  if (failed) {
    const onRetry = source.templateDownloadUrl ? () => setFormer(entry) : undefined
    return <FailedPanel {...page} reason={reason} isFull={isFull} onRetry={onRetry} />
  }
  if (!ready) return <LoadingPanel {...page} progress={progress} />
  if (getTemplateType(props.screenProps.device?.productKey ?? '') === 'H5') {
    return <MiniTemplate {...props} folder={ready.filePath} />
  }
  const Panel = ready.component
  return (
    Panel && (
      <PanelFolder value={ready.filePath}>
        <Panel {...props} />
      </PanelFolder>
    )
  )
})
