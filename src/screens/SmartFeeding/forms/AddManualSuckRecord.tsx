/*
 * Adds a pumping by hand: the shared form collects the values, and this screen supplies the texts,
 * the request and the way out.
 */
import { useLeaveAfterSave } from '@/components/forms/useLeaveAfterSave'
import { addManualSuckRecord } from '@/services/rest/pumping'
import { SuckRecordForm } from './SuckRecordForm'

/** Form to add a pumping by hand. */
export default function AddManualSuckRecord() {
  const onSaved = useLeaveAfterSave('SuckRecordHome')
  // The seconds are set to zero before formatting: 14:05:37 is sent as 14:05:00.
  return (
    <SuckRecordForm
      submitText="添加记录"
      messages={{ noDuration: '请选择吸奶时长', saved: '添加成功', failed: '添加失败' }}
      save={({ date, ...record }) =>
        addManualSuckRecord({ logDate: date.second(0).format('YYYY-MM-DD HH:mm:ss'), ...record })
      }
      onSaved={onSaved}
    />
  )
}
