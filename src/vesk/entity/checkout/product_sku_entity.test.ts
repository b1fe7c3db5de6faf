import { DefaultProperties, ProductSkuEntity } from './product_sku_entity';

const SIZES = [1, 11, 12].map(id => ({ id, value: `${id}` }));
const COLOURS = [2, 21].map(id => ({ id, value: `${id}` }));

/** A product with some variants, and the values chosen for its properties. */
const product = (variants: string[], ...chosen: (number | null)[]) =>
  ProductSkuEntity.fromJson({
    defaultProperties: chosen.map(id => ({ id: 1, name: '', value: id && { id } })),
    properties: [SIZES, COLOURS].slice(0, chosen.length).map(values => ({ id: 1, name: '', values })),
    skuAndProperties: variants.map((propValueIds, index) => ({ id: index, propValueIds })),
  });

test.each([
  { variants: ['11,2', '1,2'], chosen: [1, 2], found: 1 },
  // Not the variant with 11 and 21.
  { variants: ['11,2', '11,21'], chosen: [1, 21], found: undefined },
  { variants: ['11', '12'], chosen: [1], found: undefined },
  // Without separators between the ids, the code can only search for their digits.
  { variants: ['122', '1121'], chosen: [11, 21], found: 1 },
  { variants: ['1,2', '1,2'], chosen: [1, 2], found: 0 },
  { variants: ['1,2'], chosen: [1, null], found: undefined },
  { variants: ['1,2'], chosen: [], found: undefined },
])('finds variant $found of $variants for the values $chosen', ({ variants, chosen, found }) => {
  expect(product(variants, ...chosen).getDesignFirstProduct()?.id).toBe(found);
});

test('does not send the chosen value back to the server', () => {
  const property = DefaultProperties.fromJson({ id: 1, name: '颜色', value: { id: 2, value: '白' } });
  expect(property.toJson()).toEqual({ id: 1, name: '颜色' });
});
