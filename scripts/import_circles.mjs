// Refuses circles of imports: whoever loads one at the wrong end finds a base class that is not there yet. Circles of
// types alone are none.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import ts from 'typescript';

import { root } from './setup.mjs';

const SOURCES = join(root, 'src');

const files = new Set(
  readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).filter(it => /(?<!\.test)\.tsx?$/.test(it)),
);

/** Whether nothing but types comes with it. */
function isOfTypes(/** @type {ts.ImportDeclaration | ts.ExportDeclaration} */ it) {
  if (ts.isExportDeclaration(it)) return it.isTypeOnly;
  const { isTypeOnly, name, namedBindings } = it.importClause ?? {};
  if (isTypeOnly || name || !namedBindings || ts.isNamespaceImport(namedBindings)) return !!isTypeOnly;
  return namedBindings.elements.every(element => element.isTypeOnly);
}

/** The files that one needs when it runs. */
function importsOf(/** @type {string} */ file) {
  const { statements } = ts.createSourceFile(
    file,
    readFileSync(join(SOURCES, file), 'utf8'),
    ts.ScriptTarget.Latest,
  );
  return statements.flatMap(it => {
    if (!(ts.isImportDeclaration(it) || ts.isExportDeclaration(it)) || !it.moduleSpecifier || isOfTypes(it))
      return [];
    const name = /** @type {ts.StringLiteral} */ (it.moduleSpecifier).text;
    const stem = name.startsWith('@/') ? name.slice(2) : join(dirname(file), name);
    return ['.ts', '.tsx', '.web.ts', '.web.tsx'].map(end => stem + end).filter(path => files.has(path));
  });
}

/** @type {string[]} */
const way = [];
const visited = new Set();

/** Follows the imports in depth; whoever meets a file that it came by has gone in a circle. */
function follow(/** @type {string} */ file) {
  if (way.includes(file)) {
    console.log([...way.slice(way.indexOf(file)), file].join(' → '));
    process.exitCode = 1;
  }
  if (visited.has(file)) return;
  visited.add(file);
  way.push(file);
  importsOf(file).forEach(follow);
  way.pop();
}

files.forEach(follow);
