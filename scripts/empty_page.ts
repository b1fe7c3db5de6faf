import { mkdir, symlink, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { must, root } from './setup.mjs';

const FOLDER = join(root, '.cache/empty');

const FILES = {
  'package.json': `{ "name": "empty", "version": "1.0.0", "main": "index.js" }`,
  'app.json': `{ "expo": { "name": "Empty", "slug": "empty", "web": { "bundler": "metro", "output": "single" } } }`,
  'babel.config.js': `module.exports = require('../../babel.config');`,
  'metro.config.js': `
    const config = require('expo/metro-config').getDefaultConfig(__dirname);
    const { transformer } = require('../../metro.config');
    module.exports = { ...config, transformer, watchFolders: [require('path').join(__dirname, '../../node_modules')] };`,
  'index.js': `
    import { registerRootComponent } from 'expo';
    import { createElement } from 'react';
    import { Text } from 'react-native';
    registerRootComponent(() => createElement(Text, null, 'Hello'));`,
};

/** Builds the smallest Expo page with the app's packages and settings, and returns its folder. */
export async function buildEmptyPage(): Promise<string> {
  await mkdir(FOLDER, { recursive: true });
  await symlink('../../node_modules', join(FOLDER, 'node_modules')).catch(() => {}); // exists already
  for (const [name, text] of Object.entries(FILES)) await writeFile(join(FOLDER, name), text);
  const output = join(FOLDER, 'dist');
  await must('expo', ['export', '--platform', 'web', '--output-dir', output, FOLDER]);
  return output;
}
