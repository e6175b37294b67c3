/*
 * Holds the network in memory and copies it to a file, falling back to the small values when a
 * write fails. Reads answer at once from `held`, while file changes queue up and run in call
 * order. A copy found among the small values at opening is preferred and moved into the file.
 */
import { quietly } from '@/app/async/quietly';
import { fileStore } from '@/platform/files/file-store';
import type { networkStore as onPhone } from './network-store';
import { type StoredNetwork, storedNetwork } from './stored-network';

const FILE = 'transit-network.txt';

async function readFile(): Promise<StoredNetwork | undefined> {
  // Only the third line is taken as text, so none of the three parts may hold a raw line break;
  // JSON escapes those within its strings.
  const [city = '', version = '', text] = (await fileStore.read(FILE))?.split('\n') ?? [];
  return text ? { city, version, text } : undefined;
}

/**
 * A browser reads all small values before the first screen, so the network lies in a file. Where the page has
 * no files, it stays among the small values.
 */
export function openNetworkStore(): typeof onPhone {
  let held = storedNetwork.read();
  let lastStep: Promise<unknown> = Promise.resolve();
  const inTurn = (step: () => Promise<void>) => {
    lastStep = lastStep.then(() => quietly('The network’s file was not changed:', step));
  };
  const writeFile = ({ city, version, text }: StoredNetwork) =>
    fileStore.write(FILE, [city, version, text].join('\n'));

  const moveToFile = (network: StoredNetwork) =>
    inTurn(async () => {
      await writeFile(network);
      storedNetwork.remove();
    });

  async function open() {
    if (held) return moveToFile(held);
    const found = await quietly('The network’s file was not read:', readFile);
    // A write made during the read has set `held` already and wins over the file.
    held ??= found;
  }

  return {
    opened: open(),
    read: () => held,
    write(network) {
      held = network;
      // A copy left here would be preferred to the file at the next opening.
      storedNetwork.remove();
      inTurn(async () => {
        try {
          await writeFile(network);
        } catch (error) {
          storedNetwork.write(network);
          throw error;
        }
      });
    },
    remove() {
      held = undefined;
      storedNetwork.remove();
      inTurn(() => fileStore.remove(FILE));
    },
  };
}

export const networkStore = openNetworkStore();
