import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { transformFileSync } from '@babel/core';

const SOURCES = join(__dirname, '../src');

test('a release build has the routes without their examples, and without what only these import', () => {
  const routesAs = (envName: string) =>
    transformFileSync(join(SOURCES, 'vesk/pages/houses/routes.tsx'), { envName, comments: false })!.code;
  expect(routesAs('test')).toMatch(/example:.*\bfirstHouse/s);
  expect(routesAs('production')).toContain('DigitalHome');
  expect(routesAs('production')).not.toMatch(/example/i);
});

test('no browser half is passed over: the bundler takes x.ts before x.web.tsx', () => {
  const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' });
  const halves = files.filter(it => it.endsWith('.web.tsx'));
  expect(halves).not.toEqual([]);
  expect(halves.filter(it => files.includes(it.replace('.web.tsx', '.ts')))).toEqual([]);
});
