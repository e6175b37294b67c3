// The app's one service worker. Each of its jobs is a file in worker/.

// Filled in by the export with { version, files }. The development server leaves
// it empty, and nothing is kept.
self.release = null;

importScripts('/worker/offline.js');
importScripts('/worker/push.js');

self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()));
