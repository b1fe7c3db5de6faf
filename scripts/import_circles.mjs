// Refuses a circle of imports through a record, an endpoint or an event: whoever loads it at the wrong end finds a
// base class that is not there yet.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import ts from 'typescript';

import { root } from './setup.mjs';

const SOURCES = join(root, 'src');
const LEAF = /\/(api|entity|event)\//;

const files = new Set(
  readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).filter(it => /(?<!\.test)\.tsx?$/.test(it)),
);

/** The files that one needs when it runs; types do not count. */
function importsOf(/** @type {string} */ file) {
  const { statements } = ts.createSourceFile(
    file,
    readFileSync(join(SOURCES, file), 'utf8'),
    ts.ScriptTarget.Latest,
  );
  return statements.filter(ts.isImportDeclaration).flatMap(({ importClause, moduleSpecifier }) => {
    if (importClause?.isTypeOnly) return [];
    const name = /** @type {ts.StringLiteral} */ (moduleSpecifier).text;
    const stem = name.startsWith('@/') ? name.slice(2) : join(dirname(file), name);
    return ['.ts', '.tsx', '.web.ts', '.web.tsx'].map(it => stem + it).filter(it => files.has(it));
  });
}

const imports = new Map([...files].map(it => [it, importsOf(it)]));

/** The shortest way from a file back to itself. */
function circleThrough(/** @type {string} */ start) {
  const ways = new Map([[start, [start]]]);
  for (const [file, way] of ways) {
    for (const next of imports.get(file) ?? []) {
      if (next === start) return [...way, start];
      if (!ways.has(next)) ways.set(next, [...way, next]);
    }
  }
  return null;
}

for (const file of files) {
  const circle = LEAF.test(file) && circleThrough(file);
  if (!circle) continue;
  console.log(circle.join(' → '));
  process.exitCode = 1;
}
