const { readFile, writeFile } = require('node:fs/promises');
const { dirname, join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

async function edit(path, edits) {
  let source = await readFile(path, 'utf8');
  for (const [text, mended] of edits) {
    if (source.includes(mended)) continue;
    if (!source.includes(text)) throw new Error(`${path} has changed; see the plugins in scripts/`);
    source = source.replaceAll(text, () => mended);
  }
  await writeFile(path, source);
}

/**
 * Makes a plugin that mends a package's native sources with `expo prebuild`, before the apps are compiled. `edits` has
 * by system and file what stands there, and what takes its place.
 */
module.exports = (name, edits) => config =>
  Object.entries(edits).reduce(
    (plugged, [system, files]) =>
      withDangerousMod(plugged, [
        system,
        async it => {
          const folder = dirname(require.resolve(`${name}/package.json`));
          for (const [file, its] of Object.entries(files)) await edit(join(folder, file), its);
          return it;
        },
      ]),
    config,
  );
