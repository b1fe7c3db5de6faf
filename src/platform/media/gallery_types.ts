interface GallerySaveResult {
  isSuccess: boolean;
  filePath: string;
}

export interface Gallery {
  /** Downloads a picture and adds it to the user's photos. No success: she does not let the app; else it throws. */
  save(address: string): Promise<GallerySaveResult>;
}
