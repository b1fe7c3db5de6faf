// Written by `npm run names` from the folders of files.
/** The packaged files of the Webview, named after their paths. */
export class R {
  static readonly libAssetsIcCancelWhite = 'lib/assets/ic_cancel_white.webp';
  static readonly libAssetsIcPanoramaAddress = 'lib/assets/ic_panorama_address.webp';
  static readonly libAssetsIcPanoramaRight = 'lib/assets/ic_panorama_right.webp';
  static readonly libAssetsIcPanoramaRightBack = 'lib/assets/ic_panorama_right_back.webp';
  static readonly libAssetsIcPanoramaWhiteShare = 'lib/assets/ic_panorama_white_share.webp';
}
