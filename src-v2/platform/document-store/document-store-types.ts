export type DocumentFields = Record<string, unknown>;

/** Collections of documents that several devices write to and read live. */
export interface DocumentStore {
  /**
   * Reports a collection's documents by id: first all that it holds, then each that the server accepts. After
   * an error nothing more is reported. The answer stops it.
   */
  listen(
    path: string,
    onAdded: (documents: Record<string, DocumentFields>) => void,
    onError: (error: unknown) => void,
  ): () => void;
  /**
   * Waits for a connection, and fails when the server refuses. The same id written twice makes one document.
   */
  add(path: string, record: DocumentFields, id: string): Promise<void>;
}
