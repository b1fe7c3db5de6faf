import type { PageCookie, WebHostHandle } from './web_host_types';

/**
 * Lets a script run only in pages of these origins. A page can change what its lists and texts do, but neither its
 * address nor what `===` means.
 */
export const onlyOn = (origins: readonly string[], script: string) =>
  `if(${['false', ...origins.map(it => `location.origin===${JSON.stringify(it)}`)].join('||')}){${script}}`;

/** The values that each page host has loaded a page again for. */
const loadedAgain = new WeakMap<WebHostHandle, Set<string>>();

/**
 * Gives the page at an address its cookie; other pages do not even get to see the script. The server has answered
 * without the cookie, so the page is loaded once more, unless the cookie is not kept at all. Only once: a server that
 * takes the cookie back, as that of a session that is over, would do so again for ever.
 */
export function giveCookie(view: WebHostHandle, url: string, { name, value, domain, isSecure }: PageCookie) {
  const { hostname, origin, protocol } = new URL(url);
  if (isSecure && protocol !== 'https:') return;
  const bare = domain.replace(/^\./, '');
  if (!bare || (hostname !== bare && !hostname.endsWith(`.${bare}`))) return;
  const cookie = `${name}=${cookieValue(value)}`;
  const values = loadedAgain.get(view) ?? new Set();
  const isNew = !values.has(cookie);
  loadedAgain.set(view, values.add(cookie));
  view.run(
    `(function(cookie, place) {
      var has = function() {
        var all = document.cookie.split('; ');
        // A visitor needs none, unless a user before her has left one.
        var isVisitor = ${!value} && !all.some(function(it) { return it.indexOf(cookie) === 0; });
        return isVisitor || all.indexOf(cookie) >= 0;
      };
      if (has()) return;
      document.cookie = cookie + place;
      // In a frame of another site browsers keep only what is for this frame alone.
      if (!has()) document.cookie = cookie + place + '; SameSite=None; Secure; Partitioned';
      if (${isNew} && has()) location.reload();
    })(${JSON.stringify(cookie)}, ${JSON.stringify(`; domain=${bare}; path=/${isSecure ? '; Secure' : ''}`)});`,
    [origin],
  );
}

/** Only what would end the value is escaped: the server reads the session as it is. */
export const cookieValue = (value: string) =>
  value.replace(/[^\x21\x23-\x2B\x2D-\x3A\x3C-\x5B\x5D-\x7E]/g, encodeURIComponent);

/**
 * Runs before a page's own scripts, and notes what sounds in it: much of that stands in no document. No system rests
 * it by itself: under other pages it would play on, and on phones behind other apps too.
 */
export const SOUND_SCRIPT = `(function() {
  var players = new Set(), mixers = new Set(), resting = [];
  var watch = function(type, name, note) {
    var own = type && type.prototype[name];
    if (own) type.prototype[name] = function() { note(this); return own.apply(this, arguments); };
  };
  watch(window.HTMLMediaElement, 'play', function(it) { players.add(it); });
  watch(window.AudioNode, 'connect', function(it) { mixers.add(it.context); });
  var all = function() {
    document.querySelectorAll('audio,video').forEach(function(it) { players.add(it); });
    return players;
  };
  window.terravoStops = function() { all().forEach(function(it) { it.pause(); }); };
  window.terravoRests = function(rests) {
    resting.splice(0).forEach(function(goOn) { goOn().catch(function() {}); });
    if (!rests) return;
    all().forEach(function(it) {
      if (it.paused) return;
      it.pause();
      resting.push(function() { return it.play(); });
    });
    mixers.forEach(function(it) {
      if (it.state !== 'running') return;
      it.suspend();
      resting.push(function() { return it.resume(); });
    });
  };
})();`;

/** Hands a page's title to `tell` whenever it has got another one, as pages do that load their parts by themselves. */
export const titleScript = (tell: string) => `(function() {
  var last = '', tell = ${tell};
  var look = function() { if (document.title !== last) tell(last = document.title); };
  var watch = function() {
    look();
    // Pictures and the like have no head.
    var options = { characterData: true, childList: true, subtree: true };
    if (document.head) new MutationObserver(look).observe(document.head, options);
  };
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', watch);
  else watch();
  window.addEventListener('pageshow', function(event) {
    if (event.persisted) tell(last);
  });
})();`;

/**
 * Pages open an empty window first where its address is yet to come, as that of a payment. An app has one window: on Android
 * it is that one, but an iPhone would make the page itself empty.
 */
export const ONE_WINDOW = `(function(open) {
  window.open = function(url) {
    return url && url !== 'about:blank' ? open.apply(window, arguments) : window;
  };
})(window.open);`;

/** Lets what sounds in a page rest, or go on. */
export const restSounds = (rests: boolean) => `window.terravoRests&&terravoRests(${rests});`;

/** Stops what plays in a page until its user plays it again. */
export const STOP_SOUNDS = 'window.terravoStops&&terravoStops();';

/** An iPhone shows a film in full screen in a window above the app, and above whoever calls. */
export const LEAVE_FULL_SCREEN = `document.querySelectorAll('video').forEach(function(it) {
  if (it.webkitDisplayingFullscreen) it.webkitExitFullscreen();
});`;
