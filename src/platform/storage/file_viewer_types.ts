export interface FileViewer {
  /** Opens a file with the system's app for its type. Rejects if that fails. */
  open(path: string): Promise<'opened' | 'notFound' | 'noApp'>;
}
