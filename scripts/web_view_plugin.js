// Mends the library of web pages.
const editPackage = require('./edit_package');

const JAVA = 'android/src/main/java/com/reactnativecommunity/webview';
const NEW_ARCHITECTURE = JAVA.replace('main/java', 'newarch');

const START_LINE = 'view.injectedJSBeforeContentLoaded = value\n';
const CLEAR_LINE = '      view.getWebView().clearFormData();\n';
const CHOOSER_LINE = '        mFilePathCallback = callback;\n';
const MEDIA_LINE = '    public void onPermissionRequest(final PermissionRequest request) {\n';
const MESSAGE_LINE =
  '                RNCWebView.this.onMessage(message.getData(), sourceOrigin.toString());\n';
const VISIT_LINE = '      super.doUpdateVisitedHistory(webView, url, isReload);\n';
const PLACE_LINE =
  '    public void onGeolocationPermissionsShowPrompt(String origin, GeolocationPermissions.Callback callback) {\n';
const NO_CLEARING = `- (void)clearCache:(BOOL)includeDiskFiles {
    // android only
}`;
const PRESENTER = `-(UIViewController *)topViewController{
  return RCTPresentedViewController();
}
`;

module.exports = editPackage('react-native-webview', {
  android: {
    [`${JAVA}/RNCWebViewManagerImpl.kt`]: [
      // The library runs its first script some time after a page has begun, when the page's own scripts may already
      // have looked for the app's channels. The system can run it before them.
      [
        START_LINE,
        `${START_LINE}        if (value != null && WebViewFeature.isFeatureSupported(WebViewFeature.DOCUMENT_START_SCRIPT))
            androidx.webkit.WebViewCompat.addDocumentStartJavaScript(view, value, setOf("*"))
`,
      ],
    ],
    [`${JAVA}/RNCWebViewClient.java`]: [
      // Older web views cannot, as phones without Google's store keep them. They tell of a page's start before it takes the
      // place of the last one, so the script was lost with that, and the app heard nothing of the page. Now it is there.
      [
        VISIT_LINE,
        `${VISIT_LINE}      ((RNCWebView) webView).callInjectedJavaScriptBeforeContentLoaded();
`,
      ],
    ],
    [`${NEW_ARCHITECTURE}/RNCWebViewManager.java`]: [
      // Nothing in the library reaches what pages have stored. The commands of RNCWebViewManagerImpl.kt are never called.
      [
        CLEAR_LINE,
        `${CLEAR_LINE}      android.webkit.WebStorage.getInstance().deleteAllData();
`,
      ],
    ],
    [`${JAVA}/RNCWebViewModuleImpl.java`]: [
      // The library never asks for the camera: until the user had allowed it elsewhere, a page's field for a photo
      // offered none, or did nothing at all.
      [
        CHOOSER_LINE,
        `        if (!hasAskedForCamera && needsCameraPermission() && (acceptsImages(acceptTypes) || acceptsVideo(acceptTypes))) {
            hasAskedForCamera = true;
            getPermissionAwareActivity().requestPermissions(new String[]{Manifest.permission.CAMERA}, PICKER, (code, permissions, results) ->
                startPhotoPickerIntent(acceptTypes, allowMultiple, callback, isCaptureEnabled));
            return true;
        }
        hasAskedForCamera = false;
${CHOOSER_LINE}`,
      ],
      [
        '    private File mOutputVideo;\n',
        '    private File mOutputVideo;\n    private boolean hasAskedForCamera;\n',
      ],
      // Without the camera there are still the photos that the phone has.
      [
        `        if (isCaptureEnabled) {
            chooserIntent = photoIntent;
`,
        `        if (isCaptureEnabled && !extraIntents.isEmpty()) {
            chooserIntent = (Intent) extraIntents.get(0);
`,
      ],
      // Nobody would ever delete what lies there.
      ['mContext.getExternalFilesDir(null)', 'mContext.getExternalCacheDir()'],
      // A page that gets no answer never opens the chooser again.
      [
        `        if (chooserIntent != null) {
            if (chooserIntent.resolveActivity(activity.getPackageManager()) != null) {
                activity.startActivityForResult(chooserIntent, PICKER);
            } else {
                Log.w("RNCWebViewModule", "there is no Activity to handle this Intent");
            }
        } else {
            Log.w("RNCWebViewModule", "there is no Camera permission");
        }
`,
        `        try {
            activity.startActivityForResult(chooserIntent, PICKER);
        } catch (android.content.ActivityNotFoundException e) {
            Log.w("RNCWebViewModule", "there is no Activity to handle this Intent");
            mFilePathCallback = null;
            callback.onReceiveValue(null);
        }
`,
      ],
    ],
    [`${JAVA}/RNCWebView.java`]: [
      // Asked for the text of anything else that a page may send, the system ends the app.
      [
        MESSAGE_LINE,
        `                if (message.getType() == WebMessageCompat.TYPE_STRING)
${MESSAGE_LINE}`,
      ],
    ],
    [`${JAVA}/RNCWebChromeClient.java`]: [
      // Once the app might film, listen or know the place, every page might, unseen. An iPhone asks for each page.
      [
        MEDIA_LINE,
        `    public void onPermissionRequest(final PermissionRequest request) {
        List<String> wishes = java.util.Arrays.asList(request.getResources());
        if (wishes.contains(PermissionRequest.RESOURCE_AUDIO_CAPTURE) || wishes.contains(PermissionRequest.RESOURCE_VIDEO_CAPTURE))
            ask(request.getOrigin(), "想使用您的相机或麦克风", () -> grant(request), request::deny);
        else
            grant(request);
    }

    private final java.util.Map<String, Boolean> answers = new java.util.HashMap<>();

    private void ask(Uri page, String wish, Runnable onYes, Runnable onNo) {
        String question = "“" + page.getHost() + "”" + wish;
        Activity activity = mWebView.getThemedReactContext().getCurrentActivity();
        if (answers.containsKey(question) || activity == null || activity.isFinishing()) {
            (answers.getOrDefault(question, false) ? onYes : onNo).run();
            return;
        }
        new android.app.AlertDialog.Builder(activity)
            .setMessage(question)
            .setPositiveButton("允许", (dialog, button) -> {
                answers.put(question, true);
                onYes.run();
            })
            .setNegativeButton("不允许", (dialog, button) -> dialog.cancel())
            .setOnCancelListener(dialog -> {
                answers.put(question, false);
                onNo.run();
            })
            .show();
    }

    private void grant(final PermissionRequest request) {
`,
      ],
      [
        PLACE_LINE,
        `${PLACE_LINE}        ask(Uri.parse(origin), "想使用您的位置", () -> tellPlace(origin, callback), () -> callback.invoke(origin, false, false));
    }

    private void tellPlace(String origin, GeolocationPermissions.Callback callback) {
`,
      ],
      // Android 12 ignores who asks for the exact place alone.
      [
        'Collections.singletonList(Manifest.permission.ACCESS_FINE_LOCATION)',
        'java.util.Arrays.asList(Manifest.permission.ACCESS_FINE_LOCATION, Manifest.permission.ACCESS_COARSE_LOCATION)',
      ],
    ],
  },
  ios: {
    'apple/RNCWebViewImpl.m': [
      // iOS ends an app that drops what a page asks with "alert". Nothing can be shown behind other apps, nor while
      // another view comes or goes, as the one in which a photo was chosen.
      [
        PRESENTER,
        `${PRESENTER}
- (void)ask:(UIAlertController *)question {
  UIViewController *top = [self topViewController];
  if (top.view.window && !top.presentedViewController && !top.isBeingPresented) {
    [top presentViewController:question animated:YES completion:NULL];
    return;
  }
  dispatch_after(dispatch_time(DISPATCH_TIME_NOW, NSEC_PER_SEC / 4), dispatch_get_main_queue(), ^{
    [self ask:question];
  });
}
`,
      ],
      [
        '[[self topViewController] presentViewController:alert animated:YES completion:NULL];',
        '[self ask:alert];',
      ],
      // Nor does it forgive a message of a page without an address.
      [
        'message.frameInfo.request.URL.absoluteString}',
        'message.frameInfo.request.URL.absoluteString ?: @""}',
      ],
      ['actionWithTitle:@"Ok"', 'actionWithTitle:@"好"'],
      ['actionWithTitle:@"Cancel"', 'actionWithTitle:@"取消"'],
    ],
    // What pages have stored stayed for the next user: the library can wipe it, but does not hand on the order.
    'apple/RNCWebView.mm': [
      [NO_CLEARING, NO_CLEARING.replace('// android only', '[_view clearCache:includeDiskFiles];')],
    ],
  },
});
