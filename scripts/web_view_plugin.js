// Runs with `expo prebuild`, before the Android app is compiled.
const { readFile, writeFile } = require('node:fs/promises');
const { dirname, join } = require('node:path');

const { withDangerousMod } = require('expo/config-plugins');

const FILE = 'android/src/main/java/com/reactnativecommunity/webview/RNCWebViewManagerImpl.kt';

const START_LINE = 'view.injectedJSBeforeContentLoaded = value\n';
const CLEAR_LINE = '"clearFormData" -> webView.clearFormData()\n';
const EDITS = [
  // The library runs its first script some time after a page has begun, when the page's own scripts may already have
  // looked for the app's channels. The system can run it before them.
  [
    START_LINE,
    `${START_LINE}        if (value != null && WebViewFeature.isFeatureSupported(WebViewFeature.DOCUMENT_START_SCRIPT))
            androidx.webkit.WebViewCompat.addDocumentStartJavaScript(view, value, setOf("*"))
`,
  ],
  // Nothing in the library reaches what pages have stored.
  [
    CLEAR_LINE,
    `"clearFormData" -> {
          webView.clearFormData()
          android.webkit.WebStorage.getInstance().deleteAllData()
        }
`,
  ],
];

/** Mends the library of web pages on Android. */
module.exports = config =>
  withDangerousMod(config, [
    'android',
    async it => {
      const path = join(dirname(require.resolve('react-native-webview/package.json')), FILE);
      let source = await readFile(path, 'utf8');
      for (const [line, mended] of EDITS) {
        if (source.includes(mended)) continue;
        if (!source.includes(line)) throw new Error(`${path} has changed; see scripts/web_view_plugin.js`);
        source = source.replace(line, mended);
      }
      await writeFile(path, source);
      return it;
    },
  ]);
