import { useEffect, useState } from 'react'
import { useStores } from '@/stores/context'
import { BatchProvisioningController, type ControllerInputs } from './BatchProvisioningController'

/** The page's controller, for as long as the page is open. */
export function useBatchProvisioning(inputs: ControllerInputs) {
  const stores = useStores()
  const [controller] = useState(() => new BatchProvisioningController(stores, inputs))
  useEffect(controller.begin, [])
  useEffect(() => controller.update(inputs), [inputs.enable, inputs.missing])
  return controller
}
