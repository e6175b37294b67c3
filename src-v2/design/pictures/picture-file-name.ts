import { generateDigest } from '@/app/storage/digest';

/** Names a picture's copy by its whole address. The ending stays: some hosts tell a picture's kind by it. */
export const pictureFileName = (owner: 'asset' | 'picture', address: string) =>
  `${owner}-${generateDigest({ address })}${/\.\w{3,4}(?=$|[?#])/.exec(address)?.[0] ?? ''}`;
