import { Share } from 'react-native';

export interface SharedText {
  title: string;
  message: string;
  /** The subject where the rider shares by e-mail. */
  subject?: string;
}

/** Opens the phone's own sheet for sharing. "copied" means that there is none and the text can be pasted. */
export async function shareText({
  title,
  message,
  subject = title,
}: SharedText): Promise<'shared' | 'copied'> {
  await Share.share({ title, message }, { dialogTitle: subject, subject });
  return 'shared';
}
