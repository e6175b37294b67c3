/*
 * Reads an address into Base64, and lends Base64 to a task as a data address, so no file needs
 * deleting afterwards.
 */
import type * as onPhone from './base64-file';

export const readBase64: typeof onPhone.readBase64 = async uri => {
  const content = await (await fetch(uri)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    // In "data:audio/mpeg;base64,AAAA" the content is what follows the comma.
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });
};

/** In a browser an address can hold the content itself. */
export const withTemporaryFile: typeof onPhone.withTemporaryFile = ({ base64, ...names }, task) =>
  task({ ...names, uri: `data:${names.contentType};base64,${base64}` });
