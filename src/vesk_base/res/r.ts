// Written by `npm run names` from the folders of files.
/** The packaged files of the Base, named after their paths. */
export class R {
  static readonly assetsRefreshRefreshHeaderPrimary = 'assets/refresh/refresh_header_primary.svga';
  static readonly assetsRefreshRefreshHeaderWhite = 'assets/refresh/refresh_header_white.svga';
  static readonly assetsVideoVideoLoading = 'assets/video/video_loading.svga';
  static readonly libAssetsIcAppBarBg = 'lib/assets/ic_app_bar_bg.png';
  static readonly libAssetsIcArrowDown = 'lib/assets/ic_arrow_down.png';
  static readonly libAssetsIcArrowRight = 'lib/assets/ic_arrow_right.png';
  static readonly libAssetsIcBack = 'lib/assets/ic_back.webp';
  static readonly libAssetsIcCloseBlack = 'lib/assets/ic_close_black.png';
  static readonly libAssetsImIcFileMessagesCad = 'lib/assets/im/ic_file_messages_cad.png';
  static readonly libAssetsImIcFileMessagesExcel = 'lib/assets/im/ic_file_messages_excel.png';
  static readonly libAssetsImIcFileMessagesPdf = 'lib/assets/im/ic_file_messages_pdf.png';
  static readonly libAssetsImIcFileMessagesPpt = 'lib/assets/im/ic_file_messages_ppt.png';
  static readonly libAssetsImIcFileMessagesTxt = 'lib/assets/im/ic_file_messages_txt.png';
  static readonly libAssetsImIcFileMessagesUnknown = 'lib/assets/im/ic_file_messages_unknown.png';
  static readonly libAssetsImIcFileMessagesWord = 'lib/assets/im/ic_file_messages_word.png';
  static readonly libAssetsImIcFileMessagesZip = 'lib/assets/im/ic_file_messages_zip.png';
  static readonly libAssetsRefreshIcRefreshWhite = 'lib/assets/refresh/ic_refresh_white.png';
  static readonly libAssetsStateEmptyError = 'lib/assets/state/empty_error.png';
  static readonly libAssetsStateEmptyNetworkError = 'lib/assets/state/empty_network_error.png';
  static readonly libAssetsStateEmptyNoData = 'lib/assets/state/empty_no_data.png';
  static readonly libAssetsStateImgLoadingError = 'lib/assets/state/img_loading_error.webp';
  static readonly libAssetsToastIcToastFailed = 'lib/assets/toast/ic_toast_failed.png';
  static readonly libAssetsToastIcToastSuccess = 'lib/assets/toast/ic_toast_success.png';
}
