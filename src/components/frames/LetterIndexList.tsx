import { useRef } from 'react'
import { SectionList, type SectionListProps, View } from 'react-native'
import { LetterIndexBar } from './LetterIndexBar'

interface Group<T> {
  key: string
  data: readonly T[]
}

interface Heights {
  ListHeaderComponentHeight?: number
  ListFooterComponentHeight?: number
  sectionHeaderHeight?: number
  sectionFooterHeight?: number
  itemHeight?: number
}

interface Props<T> extends Heights, Omit<SectionListProps<T, Group<T>>, 'sections'> {
  /** The list is empty as long as this is missing. */
  data?: readonly Group<T>[] | null
}

/** Where every row, header and footer lies, so that the list can jump without drawing what comes before. */
export const fixedLayout =
  ({
    ListHeaderComponentHeight = 0,
    sectionHeaderHeight = 0,
    sectionFooterHeight = 0,
    itemHeight = 0,
  }: Heights) =>
  (groups: readonly { data: readonly unknown[] }[] | null | undefined, index: number) => {
    let offset = ListHeaderComponentHeight
    let position = index
    for (const { data } of groups ?? []) {
      const rows = data.length
      const rowsEnd = offset + sectionHeaderHeight + rows * itemHeight
      if (position === 0) return { index, length: sectionHeaderHeight, offset }
      if (position <= rows) {
        return {
          index,
          length: itemHeight,
          offset: offset + sectionHeaderHeight + (position - 1) * itemHeight,
        }
      }
      if (position === rows + 1) return { index, length: sectionFooterHeight, offset: rowsEnd }
      offset = rowsEnd + sectionFooterHeight
      position -= rows + 2
    }
    return { index, length: 0, offset }
  }

/** A long list in groups, with a bar of their initials to jump by. Its rows have fixed heights. */
export function LetterIndexList<T>({ data, id: _id, ...props }: Props<T>) {
  const groups = data ?? []
  const list = useRef<SectionList<T, Group<T>>>(null)
  const show = (sectionIndex: number) =>
    list.current?.scrollToLocation({
      sectionIndex,
      itemIndex: 1,
      viewOffset: props.sectionHeaderHeight ?? 0,
      // So that the list keeps up with the finger.
      animated: false,
    })
  return (
    <View style={{ flex: 1 }}>
      <LetterIndexBar data={groups} onChange={show} />
      <SectionList
        alwaysBounceVertical={false}
        {...props}
        ref={list}
        sections={groups}
        stickySectionHeadersEnabled={false}
        getItemLayout={fixedLayout(props)}
      />
    </View>
  )
}
