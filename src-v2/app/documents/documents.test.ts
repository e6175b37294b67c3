/*
 * Checks how markup is escaped and how PDFs are fetched, checked, named and handed to the
 * platform. The platform's documents are mocked and the HTTP exchange is replaced, so each test
 * sees just what the code would pass on.
 */
import { documents } from '@/platform/documents/documents';
import { phonePushes } from '@/testing/fake-notifications';
import { replaceExchange } from '../http/exchange';
import { html } from './html';
import { keepDocument, openKeptDocument, saveDocument } from './save-document';

// The address "cached" comes back from the mocked cache, so finding it in later calls shows that
// the cached copy was used.
jest.mock('@/platform/documents/documents', () => ({
  documents: { cache: jest.fn(async () => 'cached'), saveCopy: jest.fn(), keep: jest.fn(), open: jest.fn() },
}));
// Call records are wiped but the mock's implementations stay. Without this, the saves of earlier
// tests would break the check that saveCopy was not called.
beforeEach(() => jest.clearAllMocks());

test('values are escaped, and markup that was made before isn’t escaped again', () => {
  const rows = ['<script>', 'A & "B"'].map(name => html`<td>${name}</td>`);
  expect(html`<tr>${rows}${undefined}${0}</tr>`.markup).toBe(
    '<tr><td>&#60;script&#62;</td><td>A &#38; &#34;B&#34;</td>0</tr>',
  );
});

test.each(['', 'data:application/pdf;base64,'])(
  'a PDF is saved under a name that stays in its folder (%s)',
  async prefix => {
    await saveDocument({ base64: prefix + btoa('%PDF-1.4') }, '../INV#12 a');
    // Each character outside letters, digits, underscore and hyphen becomes an underscore: the two
    // dots and the slash give three, "#" and the space one each.
    expect(documents.cache).toHaveBeenCalledWith(new TextEncoder().encode('%PDF-1.4'), '___INV_12_a');
    expect(documents.saveCopy).toHaveBeenCalledWith('cached', '___INV_12_a');
  },
);

test('a PDF that is kept is told of by a notification, which opens it', async () => {
  replaceExchange(async () => new Response('%PDF-1.4'));
  const notice = { title: 'Ride insurance', body: 'Saved' };
  await keepDocument('https://example.com/a.pdf', '../policy', notice);
  expect(documents.keep).toHaveBeenCalledWith('cached', '___policy');
  const [{ content }] = phonePushes.shown as unknown as [{ content: { data: { keptDocument: string } } }];
  expect(content).toEqual({ ...notice, data: { keptDocument: '___policy' } });
  await openKeptDocument(content.data.keptDocument);
  expect(documents.open).toHaveBeenCalledWith('___policy');
});

// The first case has a valid PDF body, so the status alone must reject it; the second has a good
// status, so the missing PDF mark must.
test.each([
  [404, '%PDF-1.4', /404/],
  [200, '<html>Sign in to the Wi-Fi</html>', /no PDF/],
])('an answer of %d with %s isn’t handed to the rider', async (status, body, reason) => {
  replaceExchange(async () => new Response(body, { status }));
  await expect(saveDocument({ address: 'https://example.com/a.pdf' }, 'a')).rejects.toThrow(reason);
  expect(documents.saveCopy).not.toHaveBeenCalled();
});
