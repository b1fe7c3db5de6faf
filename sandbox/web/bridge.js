/* global SETTINGS */
// All pages of the platform load this script first. In the browser, where a page is an iframe of the app, it defines
// the channels for messages to the app. On phones it does nothing, because the web view provides the channels.
// The sandbox puts the line `const SETTINGS = { channels, appOrigins, storage }` before it.
(() => {
  if (window.parent === window || window.ReactNativeWebView) return;

  const tell = report => {
    // Sends messages only to the app's origins, so that a foreign page that embeds this one receives nothing.
    for (const origin of SETTINGS.appOrigins) window.parent.postMessage({ terravo: true, ...report }, origin);
  };

  for (const channel of SETTINGS.channels)
    window[channel] = { postMessage: text => tell({ kind: 'message', channel, text: String(text) }) };

  window.addEventListener('message', event => {
    if (event.source !== window.parent || !SETTINGS.appOrigins.includes(event.origin)) return;
    if (event.data?.terravo) (0, eval)(event.data.script);
  });

  // Reports touches, because the app gets no events from inside an iframe. It needs them to detect double taps, whose
  // second tap must not press anything on the page that the first one has opened.
  const touches = { pointerdown: 'touched', pointerup: 'lifted' };
  for (const [event, kind] of Object.entries(touches))
    window.addEventListener(event, ({ clientX: x, clientY: y }) => tell({ kind, x, y }), true);

  // Leaves navigation to the app, which checks the URL and keeps the history.
  document.addEventListener('click', event => {
    const link = event.target.closest?.('a[href]');
    if (!link || link.target === '_blank' || event.defaultPrevented) return;
    if (link.getAttribute('href').startsWith('#')) return;
    event.preventDefault();
    tell({ kind: 'navigate', url: link.href });
  });

  const tellTitle = () => tell({ kind: 'title', title: document.title });
  tell({ kind: 'started', url: location.href });
  tell({ kind: 'progress', value: 0.3 });
  document.addEventListener('DOMContentLoaded', () => {
    tell({ kind: 'progress', value: 0.8 });
    tellTitle();
    new MutationObserver(tellTitle).observe(document.head, {
      childList: true,
      subtree: true,
      characterData: true,
    });
  });
  window.addEventListener('load', () => {
    tell({ kind: 'progress', value: 1 });
    tell({ kind: 'finished', url: location.href });
  });
})();
