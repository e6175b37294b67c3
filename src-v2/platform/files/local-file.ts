/** A file that the rider has picked or recorded. */
export interface LocalFile {
  uri: string;
  fileName: string;
  contentType: string;
}
