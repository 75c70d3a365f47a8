import { useSaved } from '@/components/forms/useSaved'
import { addManualSuckRecord } from '@/services/rest/pumping'
import { SuckRecordForm } from './SuckRecordForm'

/** A pumping that no appliance has told of. */
export default function AddManualSuckRecord() {
  const onSaved = useSaved('SuckRecordHome')
  return (
    <SuckRecordForm
      submitText="添加记录"
      says={{ noDuration: '请选择吸奶时长', saved: '添加成功', failed: '添加失败' }}
      save={({ date, ...record }) =>
        addManualSuckRecord({ logDate: date.second(0).format('YYYY-MM-DD HH:mm:ss'), ...record })
      }
      onSaved={({ date }) => onSaved({ manualRecordAdded: true, day: date.format('YYYY-MM-DD') })}
    />
  )
}
