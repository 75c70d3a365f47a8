/*
 * Hosts an editor that comes from the task's own `render` function and connects it to the scene
 * and the appliance. The editor starts from a snapshot of the last known state overlaid with the
 * stored choice, and reports edits through `onChange`. The latest edit waits in a ref until it is
 * saved into the scene or tried out through `Preview`, which is undone when the page loses focus
 * or closes.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { translate } from '@/config/i18n/translate'
import { plainCopy } from '@/services/panels/plainCopy'
import { ports } from '@/services/ports'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import type { Attrs } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import { lastKnown } from '@/stores/deviceData/DeviceDataStore'
import { templateKey } from '@/stores/Templates'
import { type Theme, withTheme } from '@/theme/kit'
import { afterResult } from '../flow'
import { PanelPart } from '../PanelPart'
import { type ChoiceProps, chooseSetting, storedAttrs } from './choice'
import { Preview } from './Preview'
import { taskTitle } from './taskTitle'

/** Turns stored strings into numbers where the appliance reports numbers: the server returns conditions as strings. */
const asReported = (stored: Attrs, reported: Attrs): Attrs =>
  Object.fromEntries(
    Object.entries(stored).map(([name, value]) => [
      name,
      typeof reported[name] === 'number' && typeof value === 'string' ? Number(value) : value,
    ]),
  )

/** Edits a task in an editor that the appliance's panel draws; the editor can also try the setting on the appliance. */
const SceneSelectDeviceResult = observer(function SceneSelectDeviceResult(
  props: ChoiceProps & { theme: Theme },
) {
  const { navigation, route, theme } = props
  const { params = {} } = route
  const { task, taskIndex = 'new', type = 'result', productKey = '', sno = '' } = params
  const stores = useStore()
  const { scenes, templates, deviceData } = stores
  // Created once and kept, because it remembers the appliance's state from before the first
  // preview; a new instance would have nothing to restore.
  const [preview] = useState(() => new Preview(stores, { sno, productKey }))
  const [state] = useState(() => {
    // Panels look for their pictures in the folder of the current panel.
    const source = panelProductOf(getItemForPk(productKey))
    if (source) templates.setCurrent(templateKey(source))
    const entry = plainCopy(deviceData.getEntry(preview.device))
    const data = lastKnown(entry)
    // Stored values win over reported ones. A stored '40' becomes 40 if the appliance reports a
    // number there, and stays a string otherwise.
    return { ...entry, data: { ...data, ...asReported(plainCopy(storedAttrs(scenes, params)), data) } }
  })
  // A ref, so edits don't render the page again. It stays undefined until the first change.
  const attrs = useRef<Attrs>(undefined)

  useEffect(() => {
    // Covers moving on to another page, where this one stays mounted; the cleanup covers closing
    // it.
    const stop = navigation.addListener('blur', preview.undo)
    return () => {
      stop()
      preview.undo()
    }
  }, [navigation, preview])

  function save() {
    // With no edit, nothing is stored: an existing task just goes on to `afterResult`, and a new
    // one stays on the page.
    if (task && attrs.current) chooseSetting(scenes, params, task, { ...attrs.current })
    else if (taskIndex !== 'new') afterResult(taskIndex)
  }
  useHeaderButton('OK', Boolean(task?.showSaveBtn) && translate('OK'), save)

  // Passed on uncalled, so that it runs inside the error boundary. If the editor throws while
  // drawing, its area stays blank, as no fallback is given.
  const draw = () =>
    task?.render?.({
      task,
      deviceData: state,
      onChange: (changed: Attrs) => {
        attrs.current = changed
      },
      onSave: save,
      onPreview: () => attrs.current && preview.show(attrs.current),
      localeLanguage: ports.languageKey(),
      taskType: type,
      theme,
    })
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <PanelPart draw={draw} />
    </View>
  )
})

export default Object.assign(withTheme(SceneSelectDeviceResult), { navigationOptions: taskTitle })
