// Written by `npm run names` from the folders of files.
/** The packaged files of the App, named after their paths. */
export class R {
  /**
   * A name is the path without its extension, with slashes and underscores removed and the first
   * letter of each later part made a capital. Here assets, images, building_site and
   * building_camera_icon give assetsImagesBuildingSiteBuildingCameraIcon. The value keeps the full
   * path, because the tests pass it to findAsset as the key and also read the file from there.
   */
  static readonly assetsImagesBuildingSiteBuildingCameraIcon =
    'assets/images/building_site/building_camera_icon.webp';
  /**
   * The field holds a plain string, so reading it loads no picture. The bundler needs a require
   * call with a fixed path, as in first_files.ts, and the registration ties such a call to its
   * path. If a path changes here, the registration has to change with it.
   */
  static readonly assetsImagesBuildingSiteBuildingCurrentCameraIcon =
    'assets/images/building_site/building_current_camera_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingDetailHotIcon =
    'assets/images/building_site/building_detail_hot_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingLocationIcon =
    'assets/images/building_site/building_location_icon.webp';
  /**
   * Four files share the start building_process and differ in the word after it: check, done,
   * ongoing and unfinished. Nothing in this class links them, so the caller maps a state to its
   * field, and a further state needs its own file and registration.
   */
  static readonly assetsImagesBuildingSiteBuildingProcessCheckIcon =
    'assets/images/building_site/building_process_check_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingProcessDoneIcon =
    'assets/images/building_site/building_process_done_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingProcessOngoingIcon =
    'assets/images/building_site/building_process_ongoing_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingProcessUnfinishedIcon =
    'assets/images/building_site/building_process_unfinished_icon.webp';
  /**
   * The folder building_site and the file building_site_live_icon both contribute their words, so
   * BuildingSite appears twice. Shortening the name would fail the test, which expects the
   * lower-case name to equal assetsimagesbuildingsitebuildingsiteliveicon.
   */
  static readonly assetsImagesBuildingSiteBuildingSiteLiveIcon =
    'assets/images/building_site/building_site_live_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingSitePlaybackIcon =
    'assets/images/building_site/building_site_playback_icon.webp';
  static readonly assetsImagesBuildingSiteBuildingSiteVideoIcon =
    'assets/images/building_site/building_site_video_icon.webp';
  /**
   * The sub-process files say finished where the process file above says done, and they do not end
   * in icon. A field name put together from a state and a fixed ending would miss these two.
   */
  static readonly assetsImagesBuildingSiteBuildingSubProcessFinished =
    'assets/images/building_site/building_sub_process_finished.webp';
  static readonly assetsImagesBuildingSiteBuildingSubProcessUnfinished =
    'assets/images/building_site/building_sub_process_unfinished.webp';
  static readonly assetsImagesBuildingSiteBuildingVideoPlayIcon =
    'assets/images/building_site/building_video_play_icon.webp';
  static readonly assetsImagesCommentAndReplyIcAllComment =
    'assets/images/comment_and_reply/ic_all_comment.webp';
  /**
   * The file name alone does not say which screen it belongs to; the folder words in the field
   * name do. The same short file name can therefore be used in several folders without a clash
   * between fields.
   */
  static readonly assetsImagesCommentAndReplyIcClose = 'assets/images/comment_and_reply/ic_close.webp';
  static readonly assetsImagesCommentAndReplyIcDeleteComment =
    'assets/images/comment_and_reply/ic_delete_comment.webp';
  static readonly assetsImagesCommentAndReplyIcExpand = 'assets/images/comment_and_reply/ic_expand.webp';
  /**
   * PNG and WebP files stand side by side in this folder, and the field name does not show which
   * is which, since the extension is cut off. Converting a picture to the other format changes the
   * value and its registration but not the name, so callers that use the field need no edit.
   */
  static readonly assetsImagesCommonIcCloseBlack = 'assets/images/common/ic_close_black.png';
  static readonly assetsImagesCommonIcCommonAgreeNoselect =
    'assets/images/common/ic_common_agree_noselect.png';
  static readonly assetsImagesCommonIcCommonLiveInputClear =
    'assets/images/common/ic_common_live_input_clear.png';
  /**
   * No underscore divides commonagree, so it is one part and gives Commonagree, while common_agree
   * in the noselect entry above gives CommonAgree. The loop over all names in the tests ignores
   * case and would accept either form.
   */
  static readonly assetsImagesCommonIcCommonagreeProxy = 'assets/images/common/ic_commonagree_proxy.png';
  static readonly assetsImagesCommonIcFloatServiceAvatar =
    'assets/images/common/ic_float_service_avatar.webp';
  static readonly assetsImagesCommonIcHouseListSelect = 'assets/images/common/ic_house_list_select.png';
  static readonly assetsImagesCommonIcHouseListSelectNomore =
    'assets/images/common/ic_house_list_select_nomore.png';
  static readonly assetsImagesCommonIcRefreshWhite = 'assets/images/common/ic_refresh_white.png';
  static readonly assetsImagesCommonIcShopPayWeixin = 'assets/images/common/ic_shop_pay_weixin.png';
  static readonly assetsImagesCommonIcUserPageError = 'assets/images/common/ic_user_page_error.png';
  /**
   * The spelling follows the file on disk letter for letter. Changing it in the name alone fails
   * the name check, and changing it in the value alone leads to a file that does not exist. File,
   * registration, entry and callers have to change together.
   */
  static readonly assetsImagesCommonIcWariningRed = 'assets/images/common/ic_warining_red.png';
  /**
   * Some files start with icon and others with ic, and the names keep the difference:
   * IconDeleteAshcan here, IcWariningRed above. A wrongly guessed field is a compile error, which
   * a wrongly typed path string in a caller would not be.
   */
  static readonly assetsImagesCommonIconDeleteAshcan = 'assets/images/common/icon_delete_ashcan.webp';
  static readonly assetsImagesCommonIconSmartimLittleArrow =
    'assets/images/common/icon_smartim_little_arrow.webp';
  static readonly assetsImagesCommonOrderEmptyNoData = 'assets/images/common/order_empty_no_data.png';
  static readonly assetsImagesDesignIcDesignTopicAppbar = 'assets/images/design/ic_design_topic_appbar.png';
  static readonly assetsImagesDesignIcDesignTopicImgs = 'assets/images/design/ic_design_topic_imgs.png';
  static readonly assetsImagesDesignIcDesignTopicVideo = 'assets/images/design/ic_design_topic_video.png';
  static readonly assetsImagesDesignerSettleDesignerLogo = 'assets/images/designer_settle/designer_logo.webp';
  /**
   * The files named by number do not cover each combination: first has only start, second and
   * third have start and fail, and fourth has start and end. Code that joins a number and an
   * outcome would run into gaps such as first_fail.
   */
  static readonly assetsImagesDesignerSettleFirstStart = 'assets/images/designer_settle/first_start.webp';
  static readonly assetsImagesDesignerSettleFourthEnd = 'assets/images/designer_settle/fourth_end.webp';
  static readonly assetsImagesDesignerSettleFourthStart = 'assets/images/designer_settle/fourth_start.webp';
  /**
   * The capital W belongs to the path, and keys are compared with case, so ic_windows.webp would
   * be a different key. The name hides this, as both spellings give IcWindows. The capital also
   * puts the entry before ic_bg_img: entries are ordered by character code, where capitals come
   * before small letters.
   */
  static readonly assetsImagesDesignerSettleIcWindows = 'assets/images/designer_settle/ic_Windows.webp';
  static readonly assetsImagesDesignerSettleIcBgImg = 'assets/images/designer_settle/ic_bg_img.webp';
  static readonly assetsImagesDesignerSettleIcDown = 'assets/images/designer_settle/ic_down.webp';
  static readonly assetsImagesDesignerSettleIcMac = 'assets/images/designer_settle/ic_mac.webp';
  static readonly assetsImagesDesignerSettleIcSuccessed = 'assets/images/designer_settle/ic_successed.webp';
  static readonly assetsImagesDesignerSettleSecondFail = 'assets/images/designer_settle/second_fail.webp';
  static readonly assetsImagesDesignerSettleSecondStart = 'assets/images/designer_settle/second_start.webp';
  /**
   * The closest match to this field is UnselectIcon, not UnselectedIcon, because the file is
   * called unselect_icon. The two words cannot be derived from each other by adding a prefix.
   */
  static readonly assetsImagesDesignerSettleSelectedIcon = 'assets/images/designer_settle/selected_icon.webp';
  static readonly assetsImagesDesignerSettleSubmitSuccess =
    'assets/images/designer_settle/submit_success.webp';
  static readonly assetsImagesDesignerSettleThirdFail = 'assets/images/designer_settle/third_fail.webp';
  static readonly assetsImagesDesignerSettleThirdStart = 'assets/images/designer_settle/third_start.webp';
  static readonly assetsImagesDesignerSettleUnselectIcon = 'assets/images/designer_settle/unselect_icon.webp';
  static readonly assetsImagesDigitalHomeBgDigitalAddFriendLogo =
    'assets/images/digital_home/bg_digital_add_friend_logo.webp';
  static readonly assetsImagesDigitalHomeBgDigitalAddFriendPage =
    'assets/images/digital_home/bg_digital_add_friend_page.webp';
  /**
   * The folder part reads DigitalHome and the file part BigitalHome, each copied from its own
   * place in the path. A search and replace of one word by the other would separate the name from
   * the path.
   */
  static readonly assetsImagesDigitalHomeBigitalHomeBgBigger =
    'assets/images/digital_home/bigital_home_bg_bigger.png';
  static readonly assetsImagesDigitalHomeBigitalHomeBgSmall =
    'assets/images/digital_home/bigital_home_bg_small.png';
  /**
   * The file word check_box gives CheckBox, while checkbox in checkbox_bottom_unselected below
   * gives Checkbox. TypeScript compares case, so the two forms cannot be mixed. Selected and
   * unselected both exist for check_box, but the bottom form has an unselected file only.
   */
  static readonly assetsImagesDigitalHomeCheckBoxSelected =
    'assets/images/digital_home/check_box_selected.png';
  static readonly assetsImagesDigitalHomeCheckBoxUnselected =
    'assets/images/digital_home/check_box_unselected.png';
  static readonly assetsImagesDigitalHomeCheckboxBottomUnselected =
    'assets/images/digital_home/checkbox_bottom_unselected.png';
  static readonly assetsImagesDigitalHomeCommuntityBottom =
    'assets/images/digital_home/communtity_bottom.png';
  static readonly assetsImagesDigitalHomeDigtialIconOrange =
    'assets/images/digital_home/digtial_icon_orange.png';
  static readonly assetsImagesDigitalHomeDigtialIconWhite =
    'assets/images/digital_home/digtial_icon_white.png';
  static readonly assetsImagesDigitalHomeIcAddPhoto = 'assets/images/digital_home/ic_add_photo.png';
  static readonly assetsImagesDigitalHomeIcBackDigitalHomeDetail =
    'assets/images/digital_home/ic_back_digital_home_detail.png';
  static readonly assetsImagesDigitalHomeIcBackWhite = 'assets/images/digital_home/ic_back_white.png';
  static readonly assetsImagesDigitalHomeIcDeletePhoto = 'assets/images/digital_home/ic_delete_photo.png';
  static readonly assetsImagesDigitalHomeIcDeleteRoom = 'assets/images/digital_home/ic_delete_room.png';
  static readonly assetsImagesDigitalHomeIcDesignProductVideoPlay =
    'assets/images/digital_home/ic_design_product_video_play.png';
  static readonly assetsImagesDigitalHomeIcDesignProductVrPlay =
    'assets/images/digital_home/ic_design_product_vr_play.png';
  static readonly assetsImagesDigitalHomeIcDigitalAddFriendShouqi =
    'assets/images/digital_home/ic_digital_add_friend_shouqi.webp';
  static readonly assetsImagesDigitalHomeIcDigitalAddFriendZhankai =
    'assets/images/digital_home/ic_digital_add_friend_zhankai.webp';
  static readonly assetsImagesDigitalHomeIcInputDelete = 'assets/images/digital_home/ic_input_delete.webp';
  /**
   * Mine is a word of the file name here, not the folder. Fields for files in the folder mine
   * start with assetsImagesMine, so a search for IcMineEdit or similar words can return entries
   * from both folders.
   */
  static readonly assetsImagesDigitalHomeIcMineEdit = 'assets/images/digital_home/ic_mine_edit.png';
  static readonly assetsImagesDigitalHomeIcMineEditLock = 'assets/images/digital_home/ic_mine_edit_lock.png';
  static readonly assetsImagesDigitalHomeIcMineHouseEdit =
    'assets/images/digital_home/ic_mine_house_edit.png';
  static readonly assetsImagesDigitalHomeIcMoreBlack = 'assets/images/digital_home/ic_more_black.png';
  static readonly assetsImagesDigitalHomeIcMoreBlackUp = 'assets/images/digital_home/ic_more_black_up.png';
  static readonly assetsImagesDigitalHomeIcRenameRoom = 'assets/images/digital_home/ic_rename_room.png';
  /**
   * The folder mine holds a file with the same base name, as WebP instead of PNG. The folder words
   * keep the two fields apart, and replacing one picture leaves the other as it was.
   */
  static readonly assetsImagesDigitalHomeMineIconAddRoomBg =
    'assets/images/digital_home/mine_icon_add_room_bg.png';
  static readonly assetsImagesDigitalHomeNodataService = 'assets/images/digital_home/nodata_service.png';
  static readonly assetsImagesDigitalHomeNodataWorker = 'assets/images/digital_home/nodata_worker.png';
  static readonly assetsImagesDigitalHomeServiceNocornersBg =
    'assets/images/digital_home/service_nocorners_bg.png';
  static readonly assetsImagesDigitalHomeServiceSharpcornersBg =
    'assets/images/digital_home/service_sharpcorners_bg.png';
  /**
   * The tests walk through this class with Object.entries and treat each static field as the path
   * of a file. A static field holding something else, such as a folder prefix, would fail there,
   * because it has to be registered and readable as a picture or animation.
   */
  static readonly assetsImagesHomeBgLiveDialog = 'assets/images/home/bg_live_dialog.png';
  static readonly assetsImagesHomeBrowerCount = 'assets/images/home/brower_count.webp';
  static readonly assetsImagesHomeBrowerCountWhite = 'assets/images/home/brower_count_white.webp';
  /**
   * The like and save files of this group come in pairs, like with unlike and save with unsave,
   * while comment has no partner. A control that switches between two states needs both fields of
   * its pair.
   */
  static readonly assetsImagesHomeCaseDetailComment = 'assets/images/home/case_detail_comment.webp';
  static readonly assetsImagesHomeCaseDetailLike = 'assets/images/home/case_detail_like.webp';
  static readonly assetsImagesHomeCaseDetailSave = 'assets/images/home/case_detail_save.webp';
  static readonly assetsImagesHomeCaseDetailUnlike = 'assets/images/home/case_detail_unlike.webp';
  static readonly assetsImagesHomeCaseDetailUnsave = 'assets/images/home/case_detail_unsave.webp';
  /**
   * Files about group_buying are spread over two folders: five here in home, and three in mine,
   * namely bg_bottom, bg_top and order_success_bg. Searching the class for GroupBuying finds all
   * eight, whereas looking through one folder does not.
   */
  static readonly assetsImagesHomeGroupBuyingCloseIcon = 'assets/images/home/group_buying_close_icon.png';
  static readonly assetsImagesHomeGroupBuyingDislikedIcon =
    'assets/images/home/group_buying_disliked_icon.png';
  static readonly assetsImagesHomeGroupBuyingMyBuyingNodata =
    'assets/images/home/group_buying_my_buying_nodata.png';
  static readonly assetsImagesHomeGroupBuyingNotRecommendedIcon =
    'assets/images/home/group_buying_not_recommended_icon.png';
  static readonly assetsImagesHomeGroupBuyingRecommendNodata =
    'assets/images/home/group_buying_recommend_nodata.png';
  static readonly assetsImagesHomeHomeLogoWithText = 'assets/images/home/home_logo_with_text.webp';
  static readonly assetsImagesHomeHomeTopRightBg = 'assets/images/home/home_top_right_bg.webp';
  static readonly assetsImagesHomeHomeTopRightCsIcon = 'assets/images/home/home_top_right_cs_icon.webp';
  static readonly assetsImagesHomeHomeVideoDetailIcon = 'assets/images/home/home_video_detail_icon.webp';
  static readonly assetsImagesHomeHomeVideoPlayIcon = 'assets/images/home/home_video_play_icon.webp';
  static readonly assetsImagesHomeHomeVideoVrIcon = 'assets/images/home/home_video_vr_icon.webp';
  static readonly assetsImagesHomeIcCancelBlack = 'assets/images/home/ic_cancel_black.png';
  static readonly assetsImagesHomeIcHomeAddress = 'assets/images/home/ic_home_address.webp';
  static readonly assetsImagesHomeIcHomeAddressBottom = 'assets/images/home/ic_home_address_bottom.webp';
  /**
   * Black and white combined with back and share make these four files. Their words are
   * case_details, with an s, while the entries further up say case_detail. A search for CaseDetail
   * finds both groups, and CaseDetails finds only this one.
   */
  static readonly assetsImagesHomeIcHomeCaseDetailsBlackBack =
    'assets/images/home/ic_home_case_details_black_back.webp';
  static readonly assetsImagesHomeIcHomeCaseDetailsBlackShare =
    'assets/images/home/ic_home_case_details_black_share.webp';
  static readonly assetsImagesHomeIcHomeCaseDetailsWhiteBack =
    'assets/images/home/ic_home_case_details_white_back.webp';
  static readonly assetsImagesHomeIcHomeCaseDetailsWhiteShare =
    'assets/images/home/ic_home_case_details_white_share.webp';
  static readonly assetsImagesHomeIcHomeCollection = 'assets/images/home/ic_home_collection.webp';
  static readonly assetsImagesHomeIcHomeConstructionConsultant =
    'assets/images/home/ic_home_construction_consultant.webp';
  static readonly assetsImagesHomeIcHomeConstructionManager =
    'assets/images/home/ic_home_construction_manager.webp';
  static readonly assetsImagesHomeIcHomeCustomDesign = 'assets/images/home/ic_home_custom_design.webp';
  static readonly assetsImagesHomeIcHomeCustomizedMaterialsConsultant =
    'assets/images/home/ic_home_customized_materials_consultant.webp';
  /**
   * Add and minus each have a second file with the word no before the action, giving EditGoodNoAdd
   * and EditGoodNoMinus. Because of that position, sorting puts both no files after the other two
   * instead of each beside its partner.
   */
  static readonly assetsImagesHomeIcHomeEditGoodAdd = 'assets/images/home/ic_home_edit_good_add.webp';
  static readonly assetsImagesHomeIcHomeEditGoodMinus = 'assets/images/home/ic_home_edit_good_minus.webp';
  static readonly assetsImagesHomeIcHomeEditGoodNoAdd = 'assets/images/home/ic_home_edit_good_no_add.webp';
  static readonly assetsImagesHomeIcHomeEditGoodNoMinus =
    'assets/images/home/ic_home_edit_good_no_minus.webp';
  static readonly assetsImagesHomeIcHomeHeaderBg = 'assets/images/home/ic_home_header_bg.webp';
  static readonly assetsImagesHomeIcHomeHouseEdit = 'assets/images/home/ic_home_house_edit.png';
  static readonly assetsImagesHomeIcHomeHouseLock = 'assets/images/home/ic_home_house_lock.png';
  static readonly assetsImagesHomeIcHomeLiveIcon = 'assets/images/home/ic_home_live_icon.webp';
  /**
   * The test on animations picks this value by its .svga ending and takes the base name
   * ic_home_liveing. It then needs that key in LOOPS and a file ic_home_liveing.webp with at least
   * 30 frames in the loops folder of vesk_base. A new SVGA file needs both as well.
   */
  static readonly assetsImagesHomeIcHomeLiveing = 'assets/images/home/ic_home_liveing.svga';
  static readonly assetsImagesHomeIcHomeMaterialConsultant =
    'assets/images/home/ic_home_material_consultant.webp';
  static readonly assetsImagesHomeIcHomeMoreVideo = 'assets/images/home/ic_home_more_video.png';
  static readonly assetsImagesHomeIcHomePayErrorBg = 'assets/images/home/ic_home_pay_error_bg.png';
  static readonly assetsImagesHomeIcHomePaySure = 'assets/images/home/ic_home_pay_sure.png';
  static readonly assetsImagesHomeIcHomeRoomSurveyor = 'assets/images/home/ic_home_room_surveyor.webp';
  static readonly assetsImagesHomeIcHomeSelectClosed = 'assets/images/home/ic_home_select_closed.webp';
  static readonly assetsImagesHomeIcHomeSelectHouse = 'assets/images/home/ic_home_select_house.png';
  static readonly assetsImagesHomeIcHomeSelectMore = 'assets/images/home/ic_home_select_more.webp';
  static readonly assetsImagesHomeIcHomeSelectProductClose =
    'assets/images/home/ic_home_select_product_close.webp';
  static readonly assetsImagesHomeIcHomeTypeDesign = 'assets/images/home/ic_home_type_design.webp';
  static readonly assetsImagesHomeIcHomeTypeDesignAdviser =
    'assets/images/home/ic_home_type_design_adviser.webp';
  static readonly assetsImagesHomeIcHomeTypeOther = 'assets/images/home/ic_home_type_other.webp';
  static readonly assetsImagesHomeIcHomeTypeWorker = 'assets/images/home/ic_home_type_worker.webp';
  static readonly assetsImagesHomeIcHomeVideoCollection = 'assets/images/home/ic_home_video_collection.webp';
  static readonly assetsImagesHomeIcHomeVideoComment = 'assets/images/home/ic_home_video_comment.webp';
  static readonly assetsImagesHomeIcHomeVideoUncollection =
    'assets/images/home/ic_home_video_uncollection.webp';
  /**
   * This folder has three sets of like pictures: case_detail_like, ic_like and ic_vr_like, each
   * with its own unlike file. They are separate files, so a changed picture in one set does not
   * reach the others, and a caller should take both states from the same set.
   */
  static readonly assetsImagesHomeIcLike = 'assets/images/home/ic_like.webp';
  static readonly assetsImagesHomeIcLiveDialogCancelBlack =
    'assets/images/home/ic_live_dialog_cancel_black.png';
  static readonly assetsImagesHomeIcLiveListReplayStatus =
    'assets/images/home/ic_live_list_replay_status.webp';
  static readonly assetsImagesHomeIcMoreWhite = 'assets/images/home/ic_more_white.png';
  static readonly assetsImagesHomeIcSave = 'assets/images/home/ic_save.webp';
  static readonly assetsImagesHomeIcUnlike = 'assets/images/home/ic_unlike.webp';
  static readonly assetsImagesHomeIcUnsave = 'assets/images/home/ic_unsave.webp';
  static readonly assetsImagesHomeIcVrCollection = 'assets/images/home/ic_vr_collection.webp';
  static readonly assetsImagesHomeIcVrLike = 'assets/images/home/ic_vr_like.webp';
  static readonly assetsImagesHomeIcVrUncollection = 'assets/images/home/ic_vr_uncollection.webp';
  static readonly assetsImagesHomeIcVrUnlike = 'assets/images/home/ic_vr_unlike.webp';
  static readonly assetsImagesHomeIconVideoComment = 'assets/images/home/icon_video_comment.webp';
  /**
   * The keys of LOOPS carry neither folder nor package, so this base name has to be unique among
   * the SVGA files of the app, the base and the messages. With a second live_list_like.svga, the
   * list of names would hold the word twice and the keys only once, and the comparison would fail.
   */
  static readonly assetsImagesHomeLiveListLike = 'assets/images/home/live_list_like.svga';
  static readonly assetsImagesHomeNoServiceRecord = 'assets/images/home/no_service_record.png';
  /**
   * The extension has to be true: the tests decode the file, and the format found must be png. A
   * WebP picture saved under this name would fail there even if a phone shows it. A JPEG file
   * would have to end in .jpeg, because sharp reports jpeg and not jpg.
   */
  static readonly assetsImagesLoginIcLoginCode = 'assets/images/login/ic_login_code.png';
  static readonly assetsImagesLoginIcLoginPassword = 'assets/images/login/ic_login_password.png';
  static readonly assetsImagesMineAddOrEditAddressMoreIcon =
    'assets/images/mine/add_or_edit_address_more_icon.webp';
  static readonly assetsImagesMineAddressEditIcon = 'assets/images/mine/address_edit_icon.webp';
  static readonly assetsImagesMineAddressInputClearIcon = 'assets/images/mine/address_input_clear_icon.webp';
  static readonly assetsImagesMineBgMyConstrctDetail = 'assets/images/mine/bg_my_constrct_detail.png';
  static readonly assetsImagesMineCameraBackBtn = 'assets/images/mine/camera_back_btn.webp';
  static readonly assetsImagesMineCameraBatteryIcon = 'assets/images/mine/camera_battery_icon.png';
  static readonly assetsImagesMineCameraOfflineIcon = 'assets/images/mine/camera_offline_icon.png';
  static readonly assetsImagesMineCameraOnlineIcon = 'assets/images/mine/camera_online_icon.png';
  /**
   * Arrow and direction form one part here, so only the A is raised: Arrowdowm, Arrowup. The theme
   * files work the same way, as in Arrowthemedown. The theme group has a right arrow and the plain
   * group has none.
   */
  static readonly assetsImagesMineDesignerHomeArrowdowm = 'assets/images/mine/designer_home_arrowdowm.webp';
  static readonly assetsImagesMineDesignerHomeArrowthemedown =
    'assets/images/mine/designer_home_arrowthemedown.webp';
  static readonly assetsImagesMineDesignerHomeArrowthemeright =
    'assets/images/mine/designer_home_arrowthemeright.webp';
  static readonly assetsImagesMineDesignerHomeArrowthemeup =
    'assets/images/mine/designer_home_arrowthemeup.webp';
  static readonly assetsImagesMineDesignerHomeArrowup = 'assets/images/mine/designer_home_arrowup.webp';
  static readonly assetsImagesMineDesignerHomeCommomEmpty =
    'assets/images/mine/designer_home_commom_empty.webp';
  static readonly assetsImagesMineDesignerHomeEdit = 'assets/images/mine/designer_home_edit.webp';
  static readonly assetsImagesMineDesignerHomeLoadfailed = 'assets/images/mine/designer_home_loadfailed.webp';
  static readonly assetsImagesMineDesignerHomeMan = 'assets/images/mine/designer_home_man.webp';
  static readonly assetsImagesMineDesignerHomeSend = 'assets/images/mine/designer_home_send.webp';
  static readonly assetsImagesMineDesignerHomeSettings = 'assets/images/mine/designer_home_settings.webp';
  static readonly assetsImagesMineDesignerHomeSmallIcon = 'assets/images/mine/designer_home_small_icon.webp';
  static readonly assetsImagesMineDesignerHomeWhiteback = 'assets/images/mine/designer_home_whiteback.webp';
  static readonly assetsImagesMineDesignerHomeWoman = 'assets/images/mine/designer_home_woman.webp';
  static readonly assetsImagesMineDeviceLiveMore = 'assets/images/mine/device_live_more.png';
  static readonly assetsImagesMineDeviceOfflineIcon = 'assets/images/mine/device_offline_icon.png';
  static readonly assetsImagesMineEditPersonalInfoMore = 'assets/images/mine/edit_personal_info_more.webp';
  static readonly assetsImagesMineGroupBuyingBgBottom = 'assets/images/mine/group_buying_bg_bottom.png';
  static readonly assetsImagesMineGroupBuyingBgTop = 'assets/images/mine/group_buying_bg_top.png';
  static readonly assetsImagesMineGroupBuyingOrderSuccessBg =
    'assets/images/mine/group_buying_order_success_bg.png';
  /**
   * Boy and girl each have a normal and a pressed file, so the caller chooses one field out of
   * four by two conditions. Sorting places the girl pair further down, after the build entries.
   */
  static readonly assetsImagesMineIcBoyNormal = 'assets/images/mine/ic_boy_normal.png';
  static readonly assetsImagesMineIcBoyPressed = 'assets/images/mine/ic_boy_pressed.png';
  static readonly assetsImagesMineIcBuildDone = 'assets/images/mine/ic_build_done.png';
  static readonly assetsImagesMineIcBuildItemCheck = 'assets/images/mine/ic_build_item_check.png';
  static readonly assetsImagesMineIcBuildItemNonCheck = 'assets/images/mine/ic_build_item_non_check.png';
  static readonly assetsImagesMineIcBuildMsg = 'assets/images/mine/ic_build_msg.png';
  static readonly assetsImagesMineIcBuildWarining = 'assets/images/mine/ic_build_warining.png';
  /**
   * The disabled files use the words down, left, right and up, while the live files say top
   * instead of up. A direction therefore cannot be pasted into a name: up leads to IcUpDisabled,
   * but the live file is IcLiveTop.
   */
  static readonly assetsImagesMineIcDownDisabled = 'assets/images/mine/ic_down_disabled.webp';
  static readonly assetsImagesMineIcGirlNormal = 'assets/images/mine/ic_girl_normal.png';
  static readonly assetsImagesMineIcGirlPressed = 'assets/images/mine/ic_girl_pressed.png';
  static readonly assetsImagesMineIcLeftDisabled = 'assets/images/mine/ic_left_disabled.webp';
  /**
   * There is a bottom_select file but no plain bottom, and a plain ic_live_down but no
   * down_select. Left, right and top each have both forms under the same word. Code that adds
   * Select to the plain name works for those three and fails for down.
   */
  static readonly assetsImagesMineIcLiveBottomSelect = 'assets/images/mine/ic_live_bottom_select.webp';
  static readonly assetsImagesMineIcLiveDown = 'assets/images/mine/ic_live_down.webp';
  static readonly assetsImagesMineIcLiveLeft = 'assets/images/mine/ic_live_left.webp';
  static readonly assetsImagesMineIcLiveLeftSelect = 'assets/images/mine/ic_live_left_select.webp';
  static readonly assetsImagesMineIcLivePlayStop = 'assets/images/mine/ic_live_play_stop.png';
  static readonly assetsImagesMineIcLiveRight = 'assets/images/mine/ic_live_right.webp';
  static readonly assetsImagesMineIcLiveRightSelect = 'assets/images/mine/ic_live_right_select.webp';
  static readonly assetsImagesMineIcLiveTop = 'assets/images/mine/ic_live_top.webp';
  static readonly assetsImagesMineIcLiveTopSelect = 'assets/images/mine/ic_live_top_select.webp';
  static readonly assetsImagesMineIcLiveVoiceNormal = 'assets/images/mine/ic_live_voice_normal.png';
  static readonly assetsImagesMineIcMineAddHouse = 'assets/images/mine/ic_mine_add_house.png';
  static readonly assetsImagesMineIcMineArow = 'assets/images/mine/ic_mine_arow.png';
  static readonly assetsImagesMineIcMineChangeAvatar = 'assets/images/mine/ic_mine_change_avatar.webp';
  static readonly assetsImagesMineIcMineCunstomer = 'assets/images/mine/ic_mine_cunstomer.png';
  /**
   * The word is digistal in this file and the next, digital in the folder digital_home, and
   * digtial in two of that folder's files. A search for one spelling misses the others, so look
   * for each of them when collecting related pictures.
   */
  static readonly assetsImagesMineIcMineDigistalFriendDelete =
    'assets/images/mine/ic_mine_digistal_friend_delete.webp';
  static readonly assetsImagesMineIcMineDigistalOwner = 'assets/images/mine/ic_mine_digistal_owner.webp';
  static readonly assetsImagesMineIcMineHelp = 'assets/images/mine/ic_mine_help.png';
  /**
   * Each of cailiao, sheji and shigong has a partner whose file name adds _selected. The partner's
   * field is the plain name followed by Selected, and a further entry of this kind needs both
   * files.
   */
  static readonly assetsImagesMineIcMineHouseCailiao = 'assets/images/mine/ic_mine_house_cailiao.png';
  static readonly assetsImagesMineIcMineHouseCailiaoSelected =
    'assets/images/mine/ic_mine_house_cailiao_selected.png';
  static readonly assetsImagesMineIcMineHouseSheji = 'assets/images/mine/ic_mine_house_sheji.png';
  static readonly assetsImagesMineIcMineHouseShejiSelected =
    'assets/images/mine/ic_mine_house_sheji_selected.png';
  static readonly assetsImagesMineIcMineHouseShigong = 'assets/images/mine/ic_mine_house_shigong.png';
  static readonly assetsImagesMineIcMineHouseShigongSelected =
    'assets/images/mine/ic_mine_house_shigong_selected.png';
  static readonly assetsImagesMineIcMineMyDevice = 'assets/images/mine/ic_mine_my_device.png';
  static readonly assetsImagesMineIcMineMyHouseAdd = 'assets/images/mine/ic_mine_my_house_add.png';
  static readonly assetsImagesMineIcMineServeNoreport = 'assets/images/mine/ic_mine_serve_noreport.png';
  static readonly assetsImagesMineIcMineServerDetailComplete =
    'assets/images/mine/ic_mine_server_detail_complete.png';
  static readonly assetsImagesMineIcMineStageComplete = 'assets/images/mine/ic_mine_stage_complete.png';
  static readonly assetsImagesMineIcMineStageInProgress = 'assets/images/mine/ic_mine_stage_in_progress.png';
  static readonly assetsImagesMineIcMineVideoRecordPalyer =
    'assets/images/mine/ic_mine_video_record_palyer.png';
  /**
   * A digit has no capital form, so more1 becomes More1. A file ic_more_1.png in this folder would
   * get the same name, and the class would then declare one field twice, which TypeScript rejects.
   * The same happens with two files that differ only in their extension.
   */
  static readonly assetsImagesMineIcMore1 = 'assets/images/mine/ic_more1.png';
  static readonly assetsImagesMineIcProgressImg = 'assets/images/mine/ic_progress_img.png';
  static readonly assetsImagesMineIcProgressMore = 'assets/images/mine/ic_progress_more.png';
  static readonly assetsImagesMineIcRightDisabled = 'assets/images/mine/ic_right_disabled.webp';
  static readonly assetsImagesMineIcUpDisabled = 'assets/images/mine/ic_up_disabled.webp';
  static readonly assetsImagesMineIcVoiceNormalStop = 'assets/images/mine/ic_voice_normal_stop.png';
  static readonly assetsImagesMineIcWithdraw = 'assets/images/mine/ic_withdraw.png';
  static readonly assetsImagesMineIconMyAllOrder = 'assets/images/mine/icon_my_all_order.webp';
  static readonly assetsImagesMineIconNewMineRight = 'assets/images/mine/icon_new_mine_right.png';
  static readonly assetsImagesMineMineIcSexClosed = 'assets/images/mine/mine_ic_sex_closed.png';
  static readonly assetsImagesMineMineIconAddRoomBg = 'assets/images/mine/mine_icon_add_room_bg.webp';
  static readonly assetsImagesMineMineIconArrowRight = 'assets/images/mine/mine_icon_arrow_right.webp';
  static readonly assetsImagesMineMineIconBeDesigner = 'assets/images/mine/mine_icon_be_designer.webp';
  static readonly assetsImagesMineMineIconBeWorker = 'assets/images/mine/mine_icon_be_worker.webp';
  static readonly assetsImagesMineMineIconClear = 'assets/images/mine/mine_icon_clear.png';
  /**
   * Donepay and waitpay are single parts, hence the small p in Donepay and Waitpay. Together with
   * paying they form a group that sorting pulls apart, with fav and service in between.
   */
  static readonly assetsImagesMineMineIconDonepay = 'assets/images/mine/mine_icon_donepay.webp';
  static readonly assetsImagesMineMineIconFav = 'assets/images/mine/mine_icon_fav.webp';
  static readonly assetsImagesMineMineIconPaying = 'assets/images/mine/mine_icon_paying.webp';
  static readonly assetsImagesMineMineIconService = 'assets/images/mine/mine_icon_service.webp';
  static readonly assetsImagesMineMineIconWaitpay = 'assets/images/mine/mine_icon_waitpay.webp';
  /**
   * Six files run from 0 to 5, and zero has a picture of its own. In a list of these fields in
   * this order, each picture stands at its own number: position 3 holds RateStarIcon3. Numbers
   * below 0 or above 5 have no file, so the caller has to limit them first.
   */
  static readonly assetsImagesMineRateStarIcon0 = 'assets/images/mine/rate_star_icon_0.png';
  static readonly assetsImagesMineRateStarIcon1 = 'assets/images/mine/rate_star_icon_1.png';
  static readonly assetsImagesMineRateStarIcon2 = 'assets/images/mine/rate_star_icon_2.png';
  static readonly assetsImagesMineRateStarIcon3 = 'assets/images/mine/rate_star_icon_3.png';
  static readonly assetsImagesMineRateStarIcon4 = 'assets/images/mine/rate_star_icon_4.png';
  static readonly assetsImagesMineRateStarIcon5 = 'assets/images/mine/rate_star_icon_5.png';
  static readonly assetsImagesMineSelectedAddressIcon = 'assets/images/mine/selected_address_icon.webp';
  static readonly assetsImagesMineTrvBgImage = 'assets/images/mine/trv_bg_image.webp';
  static readonly assetsImagesMineTrvIcon = 'assets/images/mine/trv_icon.webp';
  /**
   * These seven files start at 1, unlike the stars above. In a list of them, voice_volume_1 stands
   * at index 0 and voice_volume_7 at index 6, so a level has to be reduced by 1 before it serves
   * as an index. There is no picture for level 0.
   */
  static readonly assetsImagesMineVoiceVolume1 = 'assets/images/mine/voice_volume_1.png';
  static readonly assetsImagesMineVoiceVolume2 = 'assets/images/mine/voice_volume_2.png';
  static readonly assetsImagesMineVoiceVolume3 = 'assets/images/mine/voice_volume_3.png';
  static readonly assetsImagesMineVoiceVolume4 = 'assets/images/mine/voice_volume_4.png';
  static readonly assetsImagesMineVoiceVolume5 = 'assets/images/mine/voice_volume_5.png';
  static readonly assetsImagesMineVoiceVolume6 = 'assets/images/mine/voice_volume_6.png';
  static readonly assetsImagesMineVoiceVolume7 = 'assets/images/mine/voice_volume_7.png';
  /**
   * The folder is written orderDetail, without an underscore, so it is a single part and only its
   * first letter changes. A folder order_detail would give the same words in the name but a
   * different path, so the inner capital has to stay in the value.
   */
  static readonly assetsImagesOrderDetailIcOrderTime = 'assets/images/orderDetail/ic_order_time.webp';
  /**
   * This file and order_wait.png below differ only by the prefix ic. The compiler accepts either
   * field where a string is expected, so mixing them up shows only on the screen.
   */
  static readonly assetsImagesOrderDetailIcOrderWait = 'assets/images/orderDetail/ic_order_wait.png';
  static readonly assetsImagesOrderDetailOrderCancel = 'assets/images/orderDetail/order_cancel.png';
  static readonly assetsImagesOrderDetailOrderSuccess = 'assets/images/orderDetail/order_success.png';
  static readonly assetsImagesOrderDetailOrderWait = 'assets/images/orderDetail/order_wait.png';
  /**
   * Home, mine and msg each have a plain file and one ending in _selected. A further tab would
   * need both files to fit the same scheme.
   */
  static readonly assetsImagesRootIcTabHome = 'assets/images/root/ic_tab_home.webp';
  static readonly assetsImagesRootIcTabHomeSelected = 'assets/images/root/ic_tab_home_selected.webp';
  static readonly assetsImagesRootIcTabMine = 'assets/images/root/ic_tab_mine.webp';
  static readonly assetsImagesRootIcTabMineSelected = 'assets/images/root/ic_tab_mine_selected.webp';
  static readonly assetsImagesRootIcTabMsg = 'assets/images/root/ic_tab_msg.webp';
  static readonly assetsImagesRootIcTabMsgSelected = 'assets/images/root/ic_tab_msg_selected.webp';
  /**
   * Only the first letter of a part is raised, so qq becomes Qq and not QQ. Other short words
   * follow the same rule: ic_vr_like gives IcVrLike.
   */
  static readonly assetsImagesShareQq = 'assets/images/share/qq.webp';
  static readonly assetsImagesShareSina = 'assets/images/share/sina.webp';
  static readonly assetsImagesShareWechatSession = 'assets/images/share/wechat_session.webp';
  static readonly assetsImagesShareWechatTimeline = 'assets/images/share/wechat_timeline.webp';
  /**
   * registerFirstAssets registers this same path, in a step apart from registerAppAssets. The path
   * is written out there twice, as the key and inside the require call, so moving the file affects
   * both of those as well as this value.
   */
  static readonly assetsImagesSplashSplashLogo = 'assets/images/splash/splash_logo.png';
  static readonly assetsImagesUpdateIcUpdateHeader = 'assets/images/update/ic_update_header.png';
  static readonly assetsImagesVideoIcLiveQuanpingNormal = 'assets/images/video/ic_live_quanping_normal.webp';
  static readonly assetsImagesVideoIcLiveQuanpingNormalStop =
    'assets/images/video/ic_live_quanping_normal_stop.webp';
  /**
   * Files with similar names exist in mine, such as ic_live_play_stop.png, so a search for
   * PlayStop returns entries from both folders. The folder words Video and Mine tell them apart.
   */
  static readonly assetsImagesVideoIcPlayOpen = 'assets/images/video/ic_play_open.webp';
  static readonly assetsImagesVideoIcPlayPause = 'assets/images/video/ic_play_pause.webp';
  static readonly assetsImagesVideoIcPlayReplay = 'assets/images/video/ic_play_replay.webp';
  static readonly assetsImagesVideoIcPlayStop = 'assets/images/video/ic_play_stop.webp';
  static readonly assetsImagesWorkerForemanIcBuildHelper =
    'assets/images/worker_foreman/ic_build_helper.webp';
  static readonly assetsImagesWorkerForemanIcChoseHouseClose =
    'assets/images/worker_foreman/ic_chose_house_close.webp';
  static readonly assetsImagesWorkerForemanIcChoseHouseMore =
    'assets/images/worker_foreman/ic_chose_house_more.webp';
  static readonly assetsImagesWorkerForemanIcDesignServiceBlack =
    'assets/images/worker_foreman/ic_design_service_black.png';
  static readonly assetsImagesWorkerForemanIcSmartImCheckWhite =
    'assets/images/worker_foreman/ic_smart_im_check_white.png';
  static readonly assetsImagesWorkerForemanLeftArrow = 'assets/images/worker_foreman/left_arrow.png';
  /**
   * The word empty comes before star, so the pair is EmptyStar and Star. They are two separate
   * pictures of the same kind, and replacing one calls for a look at the other to keep them
   * matching.
   */
  static readonly assetsImagesWorkerForemanWorkerDetailsEmptyStar =
    'assets/images/worker_foreman/worker_details_empty_star.webp';
  /**
   * The fields are written from the folders, so a new picture enters the class by being placed in
   * its folder before the script runs, and a field typed in by hand does not survive the next run.
   * Its size also counts toward the 6 MB limit in the tests.
   */
  static readonly assetsImagesWorkerForemanWorkerDetailsStar =
    'assets/images/worker_foreman/worker_details_star.webp';
}
