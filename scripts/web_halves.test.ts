import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

// The bundler tries `.web.ts` and `.ts` before any `.tsx`, while Jest and the type check prefer every `.web` file.
test('no browser half is hidden from the bundler by its sibling', () => {
  const sources = join(__dirname, '../src');
  const halves = readdirSync(sources, { recursive: true, encoding: 'utf8' }).filter(it =>
    it.endsWith('.web.tsx'),
  );
  expect(halves).not.toEqual([]);
  expect(halves.filter(it => existsSync(join(sources, it.replace('.web.tsx', '.ts'))))).toEqual([]);
});
