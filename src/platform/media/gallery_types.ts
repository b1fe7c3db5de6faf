interface GallerySaveResult {
  isSuccess: boolean;
  filePath: string;
}

export interface Gallery {
  /**
   * Downloads an image and adds it to the user's photos. `isSuccess` is false if the user denies access. Throws after
   * any other failure.
   */
  save(address: string): Promise<GallerySaveResult>;
}
