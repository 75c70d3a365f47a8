import type { ReactNode } from 'react'
import { type PanelProps, React, SafeArea, Screen, Svg } from '../names.ts'
import type { MenuLook } from './look.ts'
import { Card, Row } from './Row.tsx'
import { Timers } from './Timers.tsx'
import { menuTexts } from './texts.ts'

const { Pressable, ScrollView, StyleSheet, Text, View } = Screen

interface Item {
  id: string
  title: string
  onPress: () => void
}

interface Props extends PanelProps {
  look: MenuLook
  /** What the panel itself adds, above all else. */
  children?: ReactNode
}

/** Leads to everything about an appliance that isn't its daily use: name, room, timers, help and the rest. */
export function MenuButton({ screenProps, look, children }: Props) {
  const { callService, canCtrl, device, localeLanguage, templateComponents } = screenProps
  const { QModal, InputAlert, Alert } = templateComponents
  const t = menuTexts(localeLanguage)
  const { bottom } = SafeArea.useSafeAreaInsets()
  const [isOpen, setOpen] = React.useState(false)
  const [page, setPage] = React.useState<'menu' | 'timers'>('menu')
  const [dialog, setDialog] = React.useState<'name' | 'remove'>()

  const open = () => {
    setPage('menu')
    setOpen(true)
  }
  /** The page that it leads to lies under no sheet. */
  const leave = (work: () => void) => () => {
    setOpen(false)
    work()
  }
  const ask = (about: 'name' | 'remove') => leave(() => setDialog(about))
  const rename = async (name: string) => {
    const answer: any = await callService('renameDevice', name.trim())
    if (answer.success) setDialog(undefined)
  }

  const isGroup = Boolean(device?.groupID)
  // A demo has no name, place or timers of its own.
  const isOwn = !device?.isVirtual
  const isOwner = isOwn && screenProps.isOwner
  /** Only what is in the cloud has timers there, and tells of its faults. */
  const isInCloud = isOpen && isOwn && !isGroup && Boolean(callService('isProductSupportNetwork'))
  const groups = isOpen ? (callService('getUniversalMenu') as Item[][]) : []

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('menu')}
        testID="PANEL_MENU"
        onPress={open}
        style={styles.button}
      >
        <Svg.Svg width={24} height={24} viewBox="0 0 24 24">
          <Svg.Path
            d="M5 12h.01M12 12h.01M19 12h.01"
            stroke={look.text}
            strokeWidth={3}
            strokeLinecap="round"
          />
        </Svg.Svg>
      </Pressable>
      <QModal visible={isOpen} transparent animationType="fade" onRequestClose={() => setOpen(false)}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('close')}
          onPress={() => setOpen(false)}
          style={[styles.shade, { backgroundColor: look.shade }]}
        />
        <View style={[styles.sheet, { backgroundColor: look.ground, paddingBottom: bottom + 8 }]}>
          {page === 'timers' ? (
            <Timers screenProps={screenProps} look={look} t={t} onBack={() => setPage('menu')} />
          ) : (
            <ScrollView>
              <Text numberOfLines={1} style={[styles.title, { color: look.text }]}>
                {device?.name}
              </Text>
              {children}
              <Card look={look}>
                {isOwn && <Row look={look} label={t('name')} value={device?.name} onPress={ask('name')} />}
                {isOwner && !isGroup && (
                  <Row
                    look={look}
                    label={t('room')}
                    value={device?.roomName}
                    onPress={leave(() => callService('goEditRooms'))}
                  />
                )}
                {isOwner && isGroup && (
                  <Row look={look} label={t('editGroup')} onPress={leave(() => callService('editGroup'))} />
                )}
                {isInCloud && canCtrl && (
                  <Row look={look} label={t('timers')} onPress={() => setPage('timers')} />
                )}
                {isInCloud && (
                  <Row
                    look={look}
                    label={t('notices')}
                    onPress={leave(() => callService('goToDeviceNoti'))}
                  />
                )}
              </Card>
              {groups.map((items) => (
                <Card key={items[0].id} look={look}>
                  {items.map(({ id, title, onPress }) => (
                    <Row key={id} look={look} label={title} onPress={leave(onPress)} />
                  ))}
                </Card>
              ))}
              {isOwner && (
                <Card look={look}>
                  <Row look={look} label={t('remove')} colour={look.alarm} onPress={ask('remove')} />
                </Card>
              )}
            </ScrollView>
          )}
        </View>
      </QModal>
      <InputAlert
        title={t('name')}
        visible={dialog === 'name'}
        defaultValue={device?.name}
        maxLength={20}
        testId="PANEL_NAME"
        onCancel={() => setDialog(undefined)}
        onConfirm={rename}
      />
      <Alert
        title={t('remove')}
        visible={dialog === 'remove'}
        content={t('removeTip')}
        buttons={[
          { text: t('cancel'), onClick: () => setDialog(undefined) },
          {
            text: t('confirm'),
            color: look.alarm,
            onClick: () => {
              setDialog(undefined)
              callService('deleteDevice')
            },
          },
        ]}
      />
    </>
  )
}

const styles = StyleSheet.create({
  button: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  shade: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  sheet: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    maxHeight: '85%',
    paddingTop: 16,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  title: { marginBottom: 12, textAlign: 'center', fontSize: 17, lineHeight: 24, fontWeight: '600' },
})
