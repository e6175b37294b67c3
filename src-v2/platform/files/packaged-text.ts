import { File, Paths } from 'expo-file-system';

/** The text of a file that came with the app. Rejects when there is none. */
export const readPackagedText = (name: string): Promise<string> => new File(Paths.bundle, name).text();
