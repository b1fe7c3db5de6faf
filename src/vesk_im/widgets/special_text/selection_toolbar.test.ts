import { screen } from '@/platform/screen';

import { toolbarPlace } from './selection_toolbar';

test.each([
  ['that is completely visible', 300, 44, { isBelow: false, top: 238 }],
  ['that begins above the screen', -200, 400, { isBelow: true, top: 218 }],
  ['that fills the screen', -200, 5000, { isBelow: false, top: (screen.height - 40) / 2 }],
])('places the toolbar of a text %s', (_, y, height, place) => {
  expect(toolbarPlace({ x: 0, y, width: 200, height }, 40, 22)).toEqual(place);
});
