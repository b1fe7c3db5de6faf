// Runs with `expo prebuild`, before the Android app is compiled.
const { readFile, writeFile } = require('node:fs/promises');
const { dirname, join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

const FILE = 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewManagerImpl.kt';
const LINE = 'view.injectedJSBeforeContentLoaded = value\n';
const ADDED = `        if (value != null && WebViewFeature.isFeatureSupported(WebViewFeature.DOCUMENT_START_SCRIPT))
            androidx.webkit.WebViewCompat.addDocumentStartJavaScript(view, value, setOf("*"))
`;

/**
 * On Android the web view's library runs its first script some time after a page has begun, when the page's own
 * scripts may already have looked for the app's channels. The system can run it before them.
 */
module.exports = config =>
  withDangerousMod(config, [
    'android',
    async it => {
      const path = join(dirname(require.resolve('react-native-webview/package.json')), FILE);
      const source = await readFile(path, 'utf8');
      if (source.includes(ADDED)) return it;
      if (!source.includes(LINE)) throw new Error(`${path} has changed; see scripts/web_view_plugin.js`);
      await writeFile(path, source.replace(LINE, LINE + ADDED));
      return it;
    },
  ]);
