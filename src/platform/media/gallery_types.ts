interface GallerySaveResult {
  isSuccess: boolean;
  filePath: string;
}

export interface Gallery {
  /** Downloads a picture and adds it to the user's photos; throws when the download fails. */
  save(address: string): Promise<GallerySaveResult>;
}
