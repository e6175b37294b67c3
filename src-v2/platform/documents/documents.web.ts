import type { Documents } from './documents';

const FRAME_ID = 'printed-document';

/** The browser prints a frame of its own, or it would print the app. Scripts in the frame don't run. */
async function print(html: string, name: string) {
  // Browsers don't agree on when printing has ended, so a frame stays until the next one comes.
  document.getElementById(FRAME_ID)?.remove();
  const frame = Object.assign(document.createElement('iframe'), {
    id: FRAME_ID,
    title: name,
    srcdoc: html,
    inert: true,
  });
  frame.setAttribute('sandbox', 'allow-same-origin allow-modals');
  frame.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden';
  await new Promise(loaded => {
    frame.onload = loaded;
    document.body.append(frame);
  });
  const page = frame.contentWindow;
  if (!page) throw new Error('The document did not load');
  // The title becomes the file's name. Some browsers take it from the outermost page.
  const outermost = window.top?.document ?? document;
  const { title } = outermost;
  page.document.title = name;
  outermost.title = name;
  try {
    page.print();
  } finally {
    outermost.title = title;
  }
}

const cached = new Map<string, string>();

async function saveCopy(uri: string, name: string) {
  Object.assign(document.createElement('a'), { href: uri, download: `${name}.pdf` }).click();
}

export const documents: Documents = {
  print,

  async cache(pdf, name) {
    URL.revokeObjectURL(cached.get(name) ?? '');
    const uri = URL.createObjectURL(new Blob([pdf], { type: 'application/pdf' }));
    cached.set(name, uri);
    return uri;
  },

  saveCopy,
  keep: saveCopy,
};
