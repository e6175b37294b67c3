import { Directory, File, Paths } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { printToFileAsync } from 'expo-print';
import { shareAsync } from 'expo-sharing';

/** PDFs that the rider keeps. Names come without an extension, and are safe to use as file names. */
export interface Documents {
  /** Makes a PDF of a page, and hands it to the rider. */
  print(html: string, name: string): Promise<void>;
  /** Holds a PDF for the time being, and gives the address at which `PdfPreview` and `saveCopy` find it. */
  cache(pdf: Uint8Array<ArrayBuffer>, name: string): Promise<string>;
  /** Hands the PDF at such an address to the rider. It replaces an earlier one of its name. */
  saveCopy(uri: string, name: string): Promise<void>;
  /** Keeps it without a question. */
  keep(uri: string, name: string): Promise<void>;
  /** Opens one that was kept. Missing in browsers, which keep it where their riders find it. */
  open?(name: string): Promise<void>;
}

const PAGE = { width: 750, height: 1050 };

const fileOf = (name: string) => new File(Paths.document, 'downloads', `${name}.pdf`);

async function keep(uri: string, name: string) {
  const folder = new Directory(Paths.document, 'downloads');
  if (!folder.exists) folder.create();
  const copy = fileOf(name);
  if (copy.exists) copy.delete();
  await new File(uri).copy(copy);
}

const PDF = 'application/pdf';
const FLAG_GRANT_READ_URI_PERMISSION = 1;

/** Lets the rider choose where it goes: to a printer, a mail or a folder. */
const share = (name: string) => shareAsync(fileOf(name).uri, { mimeType: PDF, dialogTitle: name });

/** Shows it in the phone's reader. A phone without one can still hand it on. */
async function open(name: string) {
  const reader = { data: fileOf(name).contentUri, type: PDF, flags: FLAG_GRANT_READ_URI_PERMISSION };
  await startActivityAsync('android.intent.action.VIEW', reader).catch(() => share(name));
}

async function saveCopy(uri: string, name: string) {
  await keep(uri, name);
  await share(name);
}

export const documents: Documents = {
  async print(html, name) {
    const { uri } = await printToFileAsync({ html, ...PAGE });
    await saveCopy(uri, name);
  },

  async cache(pdf, name) {
    const file = new File(Paths.cache, `${name}.pdf`);
    if (!file.exists) file.create();
    file.write(pdf);
    return file.uri;
  },

  saveCopy,
  keep,
  open,
};
