/* global BUILD, FILES */

// Caches the build's own files, listed in FILES, so that the app opens offline. All other requests are left alone.
const isOwn = ({ origin, pathname }) => origin === location.origin && FILES.includes(pathname);

self.addEventListener('install', event => {
  self.skipWaiting();
  event.waitUntil(caches.open(BUILD).then(cache => cache.addAll(FILES)));
});

self.addEventListener('activate', event => {
  const removeOld = async () => {
    for (const name of await caches.keys()) if (name !== BUILD) await caches.delete(name);
  };
  event.waitUntil(removeOld().then(() => self.clients.claim()));
});

self.addEventListener('fetch', event => {
  if (event.request.method !== 'GET' || !isOwn(new URL(event.request.url))) return;
  const kept = () => caches.match(event.request, { ignoreSearch: true });
  event.respondWith(fetch(event.request).catch(async error => (await kept()) ?? Promise.reject(error)));
});
