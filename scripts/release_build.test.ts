import { join } from 'node:path';

import { transformFileSync } from '@babel/core';

const routesAs = (envName: string) =>
  transformFileSync(join(__dirname, '../src/vesk/pages/houses/routes.tsx'), { envName, comments: false })!.code;

test('a release build has the routes without their examples, and without what only these import', () => {
  expect(routesAs('test')).toMatch(/example:.*\bfirstHouse/s);
  expect(routesAs('production')).toContain('DigitalHome');
  expect(routesAs('production')).not.toMatch(/example/i);
});
