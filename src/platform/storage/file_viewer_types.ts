export interface FileViewer {
  /** Shows a file with what the system has for its type. Fails when it cannot be opened at all. */
  open(path: string): Promise<'opened' | 'notFound' | 'noApp'>;
}
