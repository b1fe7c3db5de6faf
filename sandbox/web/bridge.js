/* global SETTINGS */
// The platform's pages load this script first. Inside the phone app it has nothing to do: there the system's web
// view brings the channels. In a browser the page lies in a frame of the app, and this script is the bridge.
// The sandbox puts the line `const SETTINGS = { channels, appOrigins, storage }` before it.
(() => {
  if (window.parent === window || window.ReactNativeWebView) return;

  const tell = report => {
    // The browser delivers only to the origin that is named, so a foreign window around the page hears nothing.
    for (const origin of SETTINGS.appOrigins) window.parent.postMessage({ terravo: true, ...report }, origin);
  };

  for (const channel of SETTINGS.channels)
    window[channel] = { postMessage: text => tell({ kind: 'message', channel, text: String(text) }) };

  window.addEventListener('message', event => {
    if (event.source !== window.parent || !SETTINGS.appOrigins.includes(event.origin)) return;
    if (event.data?.terravo) (0, eval)(event.data.script);
  });

  // The browser tells the app of no finger in a frame. By them it knows double taps, which must press nothing in what
  // the first tap has opened.
  const touches = { pointerdown: 'touched', pointerup: 'lifted' };
  for (const [event, kind] of Object.entries(touches))
    window.addEventListener(event, ({ clientX: x, clientY: y }) => tell({ kind, x, y }), true);

  // The app decides where the page may go, and keeps its history.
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
