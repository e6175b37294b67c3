// Takes push messages and taps on notifications, also while no page of the app is open.
// The page's side is src-v2/platform/push/push.web.ts.

const MAILBOX = 'push';

const openPages = () => self.clients.matchAll({ type: 'window', includeUncontrolled: true });

function contentOf({ data = {}, notification }) {
  if (data.show_notification === 'false') return undefined;
  try {
    return notification ?? JSON.parse(data.notification_json);
  } catch {
    return undefined;
  }
}

async function takeMessage(message) {
  const { data = {} } = message;
  const now = String(Date.now());
  const pages = await openPages();
  for (const page of pages) page.postMessage({ kind: 'push', data });

  const content = contentOf(message);
  if (!content?.title || pages.some(page => page.visibilityState === 'visible')) return;
  const silent = !!(await caches.match('/push/silent', { cacheName: MAILBOX }));
  await self.registration.showNotification(content.title, {
    body: content.body,
    // Without a page, the app hears of it only by the tap.
    data: { ...data, ...(pages.length > 0 ? { received_at: now } : { shown_at: now }) },
    silent,
  });
}

/** The tap waits in the mailbox for the page that comes to the front, or that is opened for it. */
async function takeTap(data) {
  const mailbox = await caches.open(MAILBOX);
  await mailbox.put('/push/tap', Response.json({ data, time: Date.now() }));
  const pages = await openPages();
  for (const page of pages) page.postMessage({ kind: 'tap' });
  const tab = pages.find(page => page.frameType !== 'nested');
  await (tab ? tab.focus() : self.clients.openWindow('/'));
}

// Messages are taken one after the other, so that pages get them in their order.
let lastMessage = Promise.resolve();
self.addEventListener('push', event => {
  lastMessage = lastMessage.catch(() => {}).then(() => event.data && takeMessage(event.data.json()));
  event.waitUntil(lastMessage);
});

self.addEventListener('notificationclick', event => {
  event.notification.close();
  event.waitUntil(takeTap(event.notification.data));
});
