/*
 * Shows the table of examples as one card per group and one row per page. Pressing a row lets the
 * example prepare the stores, then pushes its route with the parameters it returned.
 */
import { Card, CardPage, Row } from '@/components/rows/Card'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { examples } from './examples'

/** A list of pages that are hard to reach otherwise, for developers of the app. */
export default function Developer({ navigation }: ScreenProps) {
  const stores = useStore()
  // An example without `open` is pushed with undefined as its parameters.
  return (
    <CardPage>
      {Object.entries(examples).map(([title, group]) => (
        <Card key={title} title={title}>
          {group.map((example) => (
            <Row
              key={example.title}
              {...testID(example.title)}
              label={example.title}
              note={example.route}
              onPress={async () => navigation.push(example.route, await example.open?.(stores))}
            />
          ))}
        </Card>
      ))}
    </CardPage>
  )
}

Developer.navigationOptions = { title: 'For developers' }
