import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { transformFileSync, transformSync } from '@babel/core';

const SOURCES = join(__dirname, '../src');

test('removes the examples of routes, and the imports that only they use, from a release build', () => {
  const routesAs = (envName: string) =>
    transformFileSync(join(SOURCES, 'vesk/pages/houses/routes.tsx'), { envName, comments: false })!.code;
  expect(routesAs('test')).toMatch(/example:.*\bfirstHouse/s);
  expect(routesAs('production')).toContain('DigitalHome');
  expect(routesAs('production')).not.toMatch(/example/i);
});

test('sets `allowFontScaling` to false on every text and text field on phones only', () => {
  const fixed = (platform: string) => {
    const view = 'const it = <View><Text /><TextInput {...props} /><Animated.Text>a</Animated.Text></View>';
    const caller = { name: 'metro', platform };
    const { code } = transformSync(view, { filename: join(SOURCES, 'view.tsx'), caller })!;
    return code!.match(/allowFontScaling:\s*false/g)?.length ?? 0;
  };
  expect(['android', 'ios', 'web'].map(fixed)).toEqual([3, 3, 0]);
});

test('no x.web.tsx has an x.ts beside it, since Metro would then ignore the version for browsers', () => {
  const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' });
  const halves = files.filter(it => it.endsWith('.web.tsx'));
  expect(halves).not.toEqual([]);
  expect(halves.filter(it => files.includes(it.replace('.web.tsx', '.ts')))).toEqual([]);
});
