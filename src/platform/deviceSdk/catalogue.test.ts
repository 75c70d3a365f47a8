/*
 * Checks that the sandbox's appliance models agree with the app's product list. Each model is
 * paired with the product of the same productKey, whose features are reshaped into the models'
 * form of a data point and then compared.
 */
import { product_list } from '@/config/products/productList'
import { models } from '../../../sandbox/appliances/models'

// The sandbox has its own description of the products, as real appliances do: it must match the app's.
test('the simulated appliances have the data points that the app expects', () => {
  for (const model of Object.values(models)) {
    const product = product_list.find(({ productKey }) => productKey === model.productKey)
    const known = product?.templateConfig?.autoFeatureList?.map(
      ({ name, type, data_type, uint_spec, enum: names }) => [
        name,
        {
          type: data_type,
          ...(uint_spec && { min: uint_spec.min, max: uint_spec.max }),
          ...(names && { names }),
          ...(type === 'status_readonly' && { readOnly: true }),
        },
      ],
    )
    // The name is the same on both sides and only shows in a failure which model differs.
    // Additional properties of a model pass, since toMatchObject ignores them.
    expect({ name: model.name, points: model.points }).toMatchObject({
      name: model.name,
      points: Object.fromEntries(known ?? []),
    })
    if (model.wifi) {
      // The product lists its module types in an array, so the model's single type is wrapped in
      // one.
      expect([model.hotspotPrefix, [model.moduleType]]).toEqual([
        product?.softAPSSIDPrefix,
        product?.moduleType,
      ])
    }
  }
})
