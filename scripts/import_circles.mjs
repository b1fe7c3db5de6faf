// Reports circular imports in `src`: depending on which file is loaded first, a base class may still be undefined.
// Type-only imports are ignored.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import ts from 'typescript';

import { root } from './setup.mjs';

const SOURCES = join(root, 'src');

const files = new Set(
  readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).filter(it => /(?<!\.test)\.tsx?$/.test(it)),
);

/** Whether an import or export contains only types. */
function isOfTypes(/** @type {ts.ImportDeclaration | ts.ExportDeclaration} */ it) {
  if (ts.isExportDeclaration(it)) return it.isTypeOnly;
  const { isTypeOnly, name, namedBindings } = it.importClause ?? {};
  if (isTypeOnly || name || !namedBindings || ts.isNamespaceImport(namedBindings)) return !!isTypeOnly;
  return namedBindings.elements.every(element => element.isTypeOnly);
}

/** The files that a file imports at run time. */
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

/** Depth-first search: meeting a file of the current path again means that there is a cycle. */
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
