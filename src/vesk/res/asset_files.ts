// Written by `npm run names` from the folders of files.
/* eslint-disable @typescript-eslint/no-require-imports */
import { registerAssets } from '@/platform/app/assets';

/**
 * Nothing is registered until this is called. Each value is a function, so its `require` runs only
 * when that asset is asked for. The paths must stay literal strings, because Metro resolves them
 * while bundling: a path built from the key would not work, and a missing file breaks the bundle.
 * Keys mostly repeat the path from `assets/` on, but the ring tone's key is `voice/call_ring.m4a`,
 * without that prefix, though its file lies in `assets/voice`. Extensions that Metro does not
 * treat as assets by default, such as `.svga` and `.der`, must be listed in its `assetExts`.
 */
export const registerAppAssets = () =>
  registerAssets('', {
    'assets/1617257169379.der': () => require('../../../assets/1617257169379.der'),
    'assets/1617281469143.der': () => require('../../../assets/1617281469143.der'),
    'assets/fonts/trv_font.ttf': () => require('../../../assets/fonts/trv_font.ttf'),
    'assets/images/building_site/building_camera_icon.webp': () =>
      require('../../../assets/images/building_site/building_camera_icon.webp'),
    'assets/images/building_site/building_current_camera_icon.webp': () =>
      require('../../../assets/images/building_site/building_current_camera_icon.webp'),
    'assets/images/building_site/building_detail_hot_icon.webp': () =>
      require('../../../assets/images/building_site/building_detail_hot_icon.webp'),
    'assets/images/building_site/building_location_icon.webp': () =>
      require('../../../assets/images/building_site/building_location_icon.webp'),
    'assets/images/building_site/building_process_check_icon.webp': () =>
      require('../../../assets/images/building_site/building_process_check_icon.webp'),
    'assets/images/building_site/building_process_done_icon.webp': () =>
      require('../../../assets/images/building_site/building_process_done_icon.webp'),
    'assets/images/building_site/building_process_ongoing_icon.webp': () =>
      require('../../../assets/images/building_site/building_process_ongoing_icon.webp'),
    'assets/images/building_site/building_process_unfinished_icon.webp': () =>
      require('../../../assets/images/building_site/building_process_unfinished_icon.webp'),
    'assets/images/building_site/building_site_live_icon.webp': () =>
      require('../../../assets/images/building_site/building_site_live_icon.webp'),
    'assets/images/building_site/building_site_playback_icon.webp': () =>
      require('../../../assets/images/building_site/building_site_playback_icon.webp'),
    'assets/images/building_site/building_site_video_icon.webp': () =>
      require('../../../assets/images/building_site/building_site_video_icon.webp'),
    'assets/images/building_site/building_sub_process_finished.webp': () =>
      require('../../../assets/images/building_site/building_sub_process_finished.webp'),
    'assets/images/building_site/building_sub_process_unfinished.webp': () =>
      require('../../../assets/images/building_site/building_sub_process_unfinished.webp'),
    'assets/images/building_site/building_video_play_icon.webp': () =>
      require('../../../assets/images/building_site/building_video_play_icon.webp'),
    'assets/images/comment_and_reply/ic_all_comment.webp': () =>
      require('../../../assets/images/comment_and_reply/ic_all_comment.webp'),
    'assets/images/comment_and_reply/ic_close.webp': () =>
      require('../../../assets/images/comment_and_reply/ic_close.webp'),
    'assets/images/comment_and_reply/ic_delete_comment.webp': () =>
      require('../../../assets/images/comment_and_reply/ic_delete_comment.webp'),
    'assets/images/comment_and_reply/ic_expand.webp': () =>
      require('../../../assets/images/comment_and_reply/ic_expand.webp'),
    'assets/images/common/ic_close_black.png': () =>
      require('../../../assets/images/common/ic_close_black.png'),
    'assets/images/common/ic_common_agree_noselect.png': () =>
      require('../../../assets/images/common/ic_common_agree_noselect.png'),
    'assets/images/common/ic_common_live_input_clear.png': () =>
      require('../../../assets/images/common/ic_common_live_input_clear.png'),
    'assets/images/common/ic_commonagree_proxy.png': () =>
      require('../../../assets/images/common/ic_commonagree_proxy.png'),
    'assets/images/common/ic_float_service_avatar.webp': () =>
      require('../../../assets/images/common/ic_float_service_avatar.webp'),
    'assets/images/common/ic_house_list_select.png': () =>
      require('../../../assets/images/common/ic_house_list_select.png'),
    'assets/images/common/ic_house_list_select_nomore.png': () =>
      require('../../../assets/images/common/ic_house_list_select_nomore.png'),
    'assets/images/common/ic_refresh_white.png': () =>
      require('../../../assets/images/common/ic_refresh_white.png'),
    'assets/images/common/ic_shop_pay_weixin.png': () =>
      require('../../../assets/images/common/ic_shop_pay_weixin.png'),
    'assets/images/common/ic_user_page_error.png': () =>
      require('../../../assets/images/common/ic_user_page_error.png'),
    'assets/images/common/ic_warining_red.png': () =>
      require('../../../assets/images/common/ic_warining_red.png'),
    'assets/images/common/icon_delete_ashcan.webp': () =>
      require('../../../assets/images/common/icon_delete_ashcan.webp'),
    'assets/images/common/icon_smartim_little_arrow.webp': () =>
      require('../../../assets/images/common/icon_smartim_little_arrow.webp'),
    'assets/images/common/order_empty_no_data.png': () =>
      require('../../../assets/images/common/order_empty_no_data.png'),
    'assets/images/design/ic_design_topic_appbar.png': () =>
      require('../../../assets/images/design/ic_design_topic_appbar.png'),
    'assets/images/design/ic_design_topic_imgs.png': () =>
      require('../../../assets/images/design/ic_design_topic_imgs.png'),
    'assets/images/design/ic_design_topic_video.png': () =>
      require('../../../assets/images/design/ic_design_topic_video.png'),
    'assets/images/designer_settle/designer_logo.webp': () =>
      require('../../../assets/images/designer_settle/designer_logo.webp'),
    'assets/images/designer_settle/first_start.webp': () =>
      require('../../../assets/images/designer_settle/first_start.webp'),
    'assets/images/designer_settle/fourth_end.webp': () =>
      require('../../../assets/images/designer_settle/fourth_end.webp'),
    'assets/images/designer_settle/fourth_start.webp': () =>
      require('../../../assets/images/designer_settle/fourth_start.webp'),
    'assets/images/designer_settle/ic_Windows.webp': () =>
      require('../../../assets/images/designer_settle/ic_Windows.webp'),
    'assets/images/designer_settle/ic_bg_img.webp': () =>
      require('../../../assets/images/designer_settle/ic_bg_img.webp'),
    'assets/images/designer_settle/ic_down.webp': () =>
      require('../../../assets/images/designer_settle/ic_down.webp'),
    'assets/images/designer_settle/ic_mac.webp': () =>
      require('../../../assets/images/designer_settle/ic_mac.webp'),
    'assets/images/designer_settle/ic_successed.webp': () =>
      require('../../../assets/images/designer_settle/ic_successed.webp'),
    'assets/images/designer_settle/second_fail.webp': () =>
      require('../../../assets/images/designer_settle/second_fail.webp'),
    'assets/images/designer_settle/second_start.webp': () =>
      require('../../../assets/images/designer_settle/second_start.webp'),
    'assets/images/designer_settle/selected_icon.webp': () =>
      require('../../../assets/images/designer_settle/selected_icon.webp'),
    'assets/images/designer_settle/submit_success.webp': () =>
      require('../../../assets/images/designer_settle/submit_success.webp'),
    'assets/images/designer_settle/third_fail.webp': () =>
      require('../../../assets/images/designer_settle/third_fail.webp'),
    'assets/images/designer_settle/third_start.webp': () =>
      require('../../../assets/images/designer_settle/third_start.webp'),
    'assets/images/designer_settle/unselect_icon.webp': () =>
      require('../../../assets/images/designer_settle/unselect_icon.webp'),
    'assets/images/digital_home/bg_digital_add_friend_logo.webp': () =>
      require('../../../assets/images/digital_home/bg_digital_add_friend_logo.webp'),
    'assets/images/digital_home/bg_digital_add_friend_page.webp': () =>
      require('../../../assets/images/digital_home/bg_digital_add_friend_page.webp'),
    'assets/images/digital_home/bigital_home_bg_bigger.png': () =>
      require('../../../assets/images/digital_home/bigital_home_bg_bigger.png'),
    'assets/images/digital_home/bigital_home_bg_small.png': () =>
      require('../../../assets/images/digital_home/bigital_home_bg_small.png'),
    'assets/images/digital_home/check_box_selected.png': () =>
      require('../../../assets/images/digital_home/check_box_selected.png'),
    'assets/images/digital_home/check_box_unselected.png': () =>
      require('../../../assets/images/digital_home/check_box_unselected.png'),
    'assets/images/digital_home/checkbox_bottom_unselected.png': () =>
      require('../../../assets/images/digital_home/checkbox_bottom_unselected.png'),
    'assets/images/digital_home/communtity_bottom.png': () =>
      require('../../../assets/images/digital_home/communtity_bottom.png'),
    'assets/images/digital_home/digtial_icon_orange.png': () =>
      require('../../../assets/images/digital_home/digtial_icon_orange.png'),
    'assets/images/digital_home/digtial_icon_white.png': () =>
      require('../../../assets/images/digital_home/digtial_icon_white.png'),
    'assets/images/digital_home/ic_add_photo.png': () =>
      require('../../../assets/images/digital_home/ic_add_photo.png'),
    'assets/images/digital_home/ic_back_digital_home_detail.png': () =>
      require('../../../assets/images/digital_home/ic_back_digital_home_detail.png'),
    'assets/images/digital_home/ic_back_white.png': () =>
      require('../../../assets/images/digital_home/ic_back_white.png'),
    'assets/images/digital_home/ic_delete_photo.png': () =>
      require('../../../assets/images/digital_home/ic_delete_photo.png'),
    'assets/images/digital_home/ic_delete_room.png': () =>
      require('../../../assets/images/digital_home/ic_delete_room.png'),
    'assets/images/digital_home/ic_design_product_video_play.png': () =>
      require('../../../assets/images/digital_home/ic_design_product_video_play.png'),
    'assets/images/digital_home/ic_design_product_vr_play.png': () =>
      require('../../../assets/images/digital_home/ic_design_product_vr_play.png'),
    'assets/images/digital_home/ic_digital_add_friend_shouqi.webp': () =>
      require('../../../assets/images/digital_home/ic_digital_add_friend_shouqi.webp'),
    'assets/images/digital_home/ic_digital_add_friend_zhankai.webp': () =>
      require('../../../assets/images/digital_home/ic_digital_add_friend_zhankai.webp'),
    'assets/images/digital_home/ic_input_delete.webp': () =>
      require('../../../assets/images/digital_home/ic_input_delete.webp'),
    'assets/images/digital_home/ic_mine_edit.png': () =>
      require('../../../assets/images/digital_home/ic_mine_edit.png'),
    'assets/images/digital_home/ic_mine_edit_lock.png': () =>
      require('../../../assets/images/digital_home/ic_mine_edit_lock.png'),
    'assets/images/digital_home/ic_mine_house_edit.png': () =>
      require('../../../assets/images/digital_home/ic_mine_house_edit.png'),
    'assets/images/digital_home/ic_more_black.png': () =>
      require('../../../assets/images/digital_home/ic_more_black.png'),
    'assets/images/digital_home/ic_more_black_up.png': () =>
      require('../../../assets/images/digital_home/ic_more_black_up.png'),
    'assets/images/digital_home/ic_rename_room.png': () =>
      require('../../../assets/images/digital_home/ic_rename_room.png'),
    'assets/images/digital_home/mine_icon_add_room_bg.png': () =>
      require('../../../assets/images/digital_home/mine_icon_add_room_bg.png'),
    'assets/images/digital_home/nodata_service.png': () =>
      require('../../../assets/images/digital_home/nodata_service.png'),
    'assets/images/digital_home/nodata_worker.png': () =>
      require('../../../assets/images/digital_home/nodata_worker.png'),
    'assets/images/digital_home/service_nocorners_bg.png': () =>
      require('../../../assets/images/digital_home/service_nocorners_bg.png'),
    'assets/images/digital_home/service_sharpcorners_bg.png': () =>
      require('../../../assets/images/digital_home/service_sharpcorners_bg.png'),
    'assets/images/home/bg_live_dialog.png': () => require('../../../assets/images/home/bg_live_dialog.png'),
    'assets/images/home/brower_count.webp': () => require('../../../assets/images/home/brower_count.webp'),
    'assets/images/home/brower_count_white.webp': () =>
      require('../../../assets/images/home/brower_count_white.webp'),
    'assets/images/home/case_detail_comment.webp': () =>
      require('../../../assets/images/home/case_detail_comment.webp'),
    'assets/images/home/case_detail_like.webp': () =>
      require('../../../assets/images/home/case_detail_like.webp'),
    'assets/images/home/case_detail_save.webp': () =>
      require('../../../assets/images/home/case_detail_save.webp'),
    'assets/images/home/case_detail_unlike.webp': () =>
      require('../../../assets/images/home/case_detail_unlike.webp'),
    'assets/images/home/case_detail_unsave.webp': () =>
      require('../../../assets/images/home/case_detail_unsave.webp'),
    'assets/images/home/group_buying_close_icon.png': () =>
      require('../../../assets/images/home/group_buying_close_icon.png'),
    'assets/images/home/group_buying_disliked_icon.png': () =>
      require('../../../assets/images/home/group_buying_disliked_icon.png'),
    'assets/images/home/group_buying_my_buying_nodata.png': () =>
      require('../../../assets/images/home/group_buying_my_buying_nodata.png'),
    'assets/images/home/group_buying_not_recommended_icon.png': () =>
      require('../../../assets/images/home/group_buying_not_recommended_icon.png'),
    'assets/images/home/group_buying_recommend_nodata.png': () =>
      require('../../../assets/images/home/group_buying_recommend_nodata.png'),
    'assets/images/home/home_logo_with_text.webp': () =>
      require('../../../assets/images/home/home_logo_with_text.webp'),
    'assets/images/home/home_top_right_bg.webp': () =>
      require('../../../assets/images/home/home_top_right_bg.webp'),
    'assets/images/home/home_top_right_cs_icon.webp': () =>
      require('../../../assets/images/home/home_top_right_cs_icon.webp'),
    'assets/images/home/home_video_detail_icon.webp': () =>
      require('../../../assets/images/home/home_video_detail_icon.webp'),
    'assets/images/home/home_video_play_icon.webp': () =>
      require('../../../assets/images/home/home_video_play_icon.webp'),
    'assets/images/home/home_video_vr_icon.webp': () =>
      require('../../../assets/images/home/home_video_vr_icon.webp'),
    'assets/images/home/ic_cancel_black.png': () =>
      require('../../../assets/images/home/ic_cancel_black.png'),
    'assets/images/home/ic_home_address.webp': () =>
      require('../../../assets/images/home/ic_home_address.webp'),
    'assets/images/home/ic_home_address_bottom.webp': () =>
      require('../../../assets/images/home/ic_home_address_bottom.webp'),
    'assets/images/home/ic_home_case_details_black_back.webp': () =>
      require('../../../assets/images/home/ic_home_case_details_black_back.webp'),
    'assets/images/home/ic_home_case_details_black_share.webp': () =>
      require('../../../assets/images/home/ic_home_case_details_black_share.webp'),
    'assets/images/home/ic_home_case_details_white_back.webp': () =>
      require('../../../assets/images/home/ic_home_case_details_white_back.webp'),
    'assets/images/home/ic_home_case_details_white_share.webp': () =>
      require('../../../assets/images/home/ic_home_case_details_white_share.webp'),
    'assets/images/home/ic_home_collection.webp': () =>
      require('../../../assets/images/home/ic_home_collection.webp'),
    'assets/images/home/ic_home_construction_consultant.webp': () =>
      require('../../../assets/images/home/ic_home_construction_consultant.webp'),
    'assets/images/home/ic_home_construction_manager.webp': () =>
      require('../../../assets/images/home/ic_home_construction_manager.webp'),
    'assets/images/home/ic_home_custom_design.webp': () =>
      require('../../../assets/images/home/ic_home_custom_design.webp'),
    'assets/images/home/ic_home_customized_materials_consultant.webp': () =>
      require('../../../assets/images/home/ic_home_customized_materials_consultant.webp'),
    'assets/images/home/ic_home_edit_good_add.webp': () =>
      require('../../../assets/images/home/ic_home_edit_good_add.webp'),
    'assets/images/home/ic_home_edit_good_minus.webp': () =>
      require('../../../assets/images/home/ic_home_edit_good_minus.webp'),
    'assets/images/home/ic_home_edit_good_no_add.webp': () =>
      require('../../../assets/images/home/ic_home_edit_good_no_add.webp'),
    'assets/images/home/ic_home_edit_good_no_minus.webp': () =>
      require('../../../assets/images/home/ic_home_edit_good_no_minus.webp'),
    'assets/images/home/ic_home_header_bg.webp': () =>
      require('../../../assets/images/home/ic_home_header_bg.webp'),
    'assets/images/home/ic_home_house_edit.png': () =>
      require('../../../assets/images/home/ic_home_house_edit.png'),
    'assets/images/home/ic_home_house_lock.png': () =>
      require('../../../assets/images/home/ic_home_house_lock.png'),
    'assets/images/home/ic_home_live_icon.webp': () =>
      require('../../../assets/images/home/ic_home_live_icon.webp'),
    'assets/images/home/ic_home_liveing.svga': () =>
      require('../../../assets/images/home/ic_home_liveing.svga'),
    'assets/images/home/ic_home_material_consultant.webp': () =>
      require('../../../assets/images/home/ic_home_material_consultant.webp'),
    'assets/images/home/ic_home_more_video.png': () =>
      require('../../../assets/images/home/ic_home_more_video.png'),
    'assets/images/home/ic_home_pay_error_bg.png': () =>
      require('../../../assets/images/home/ic_home_pay_error_bg.png'),
    'assets/images/home/ic_home_pay_sure.png': () =>
      require('../../../assets/images/home/ic_home_pay_sure.png'),
    'assets/images/home/ic_home_room_surveyor.webp': () =>
      require('../../../assets/images/home/ic_home_room_surveyor.webp'),
    'assets/images/home/ic_home_select_closed.webp': () =>
      require('../../../assets/images/home/ic_home_select_closed.webp'),
    'assets/images/home/ic_home_select_house.png': () =>
      require('../../../assets/images/home/ic_home_select_house.png'),
    'assets/images/home/ic_home_select_more.webp': () =>
      require('../../../assets/images/home/ic_home_select_more.webp'),
    'assets/images/home/ic_home_select_product_close.webp': () =>
      require('../../../assets/images/home/ic_home_select_product_close.webp'),
    'assets/images/home/ic_home_type_design.webp': () =>
      require('../../../assets/images/home/ic_home_type_design.webp'),
    'assets/images/home/ic_home_type_design_adviser.webp': () =>
      require('../../../assets/images/home/ic_home_type_design_adviser.webp'),
    'assets/images/home/ic_home_type_other.webp': () =>
      require('../../../assets/images/home/ic_home_type_other.webp'),
    'assets/images/home/ic_home_type_worker.webp': () =>
      require('../../../assets/images/home/ic_home_type_worker.webp'),
    'assets/images/home/ic_home_video_collection.webp': () =>
      require('../../../assets/images/home/ic_home_video_collection.webp'),
    'assets/images/home/ic_home_video_comment.webp': () =>
      require('../../../assets/images/home/ic_home_video_comment.webp'),
    'assets/images/home/ic_home_video_uncollection.webp': () =>
      require('../../../assets/images/home/ic_home_video_uncollection.webp'),
    'assets/images/home/ic_like.webp': () => require('../../../assets/images/home/ic_like.webp'),
    'assets/images/home/ic_live_dialog_cancel_black.png': () =>
      require('../../../assets/images/home/ic_live_dialog_cancel_black.png'),
    'assets/images/home/ic_live_list_replay_status.webp': () =>
      require('../../../assets/images/home/ic_live_list_replay_status.webp'),
    'assets/images/home/ic_more_white.png': () => require('../../../assets/images/home/ic_more_white.png'),
    'assets/images/home/ic_save.webp': () => require('../../../assets/images/home/ic_save.webp'),
    'assets/images/home/ic_unlike.webp': () => require('../../../assets/images/home/ic_unlike.webp'),
    'assets/images/home/ic_unsave.webp': () => require('../../../assets/images/home/ic_unsave.webp'),
    'assets/images/home/ic_vr_collection.webp': () =>
      require('../../../assets/images/home/ic_vr_collection.webp'),
    'assets/images/home/ic_vr_like.webp': () => require('../../../assets/images/home/ic_vr_like.webp'),
    'assets/images/home/ic_vr_uncollection.webp': () =>
      require('../../../assets/images/home/ic_vr_uncollection.webp'),
    'assets/images/home/ic_vr_unlike.webp': () => require('../../../assets/images/home/ic_vr_unlike.webp'),
    'assets/images/home/icon_video_comment.webp': () =>
      require('../../../assets/images/home/icon_video_comment.webp'),
    'assets/images/home/live_list_like.svga': () =>
      require('../../../assets/images/home/live_list_like.svga'),
    'assets/images/home/no_service_record.png': () =>
      require('../../../assets/images/home/no_service_record.png'),
    'assets/images/login/ic_login_code.png': () => require('../../../assets/images/login/ic_login_code.png'),
    'assets/images/login/ic_login_password.png': () =>
      require('../../../assets/images/login/ic_login_password.png'),
    'assets/images/mine/add_or_edit_address_more_icon.webp': () =>
      require('../../../assets/images/mine/add_or_edit_address_more_icon.webp'),
    'assets/images/mine/address_edit_icon.webp': () =>
      require('../../../assets/images/mine/address_edit_icon.webp'),
    'assets/images/mine/address_input_clear_icon.webp': () =>
      require('../../../assets/images/mine/address_input_clear_icon.webp'),
    'assets/images/mine/bg_my_constrct_detail.png': () =>
      require('../../../assets/images/mine/bg_my_constrct_detail.png'),
    'assets/images/mine/camera_back_btn.webp': () =>
      require('../../../assets/images/mine/camera_back_btn.webp'),
    'assets/images/mine/camera_battery_icon.png': () =>
      require('../../../assets/images/mine/camera_battery_icon.png'),
    'assets/images/mine/camera_offline_icon.png': () =>
      require('../../../assets/images/mine/camera_offline_icon.png'),
    'assets/images/mine/camera_online_icon.png': () =>
      require('../../../assets/images/mine/camera_online_icon.png'),
    'assets/images/mine/designer_home_arrowdowm.webp': () =>
      require('../../../assets/images/mine/designer_home_arrowdowm.webp'),
    'assets/images/mine/designer_home_arrowthemedown.webp': () =>
      require('../../../assets/images/mine/designer_home_arrowthemedown.webp'),
    'assets/images/mine/designer_home_arrowthemeright.webp': () =>
      require('../../../assets/images/mine/designer_home_arrowthemeright.webp'),
    'assets/images/mine/designer_home_arrowthemeup.webp': () =>
      require('../../../assets/images/mine/designer_home_arrowthemeup.webp'),
    'assets/images/mine/designer_home_arrowup.webp': () =>
      require('../../../assets/images/mine/designer_home_arrowup.webp'),
    'assets/images/mine/designer_home_commom_empty.webp': () =>
      require('../../../assets/images/mine/designer_home_commom_empty.webp'),
    'assets/images/mine/designer_home_edit.webp': () =>
      require('../../../assets/images/mine/designer_home_edit.webp'),
    'assets/images/mine/designer_home_loadfailed.webp': () =>
      require('../../../assets/images/mine/designer_home_loadfailed.webp'),
    'assets/images/mine/designer_home_man.webp': () =>
      require('../../../assets/images/mine/designer_home_man.webp'),
    'assets/images/mine/designer_home_send.webp': () =>
      require('../../../assets/images/mine/designer_home_send.webp'),
    'assets/images/mine/designer_home_settings.webp': () =>
      require('../../../assets/images/mine/designer_home_settings.webp'),
    'assets/images/mine/designer_home_small_icon.webp': () =>
      require('../../../assets/images/mine/designer_home_small_icon.webp'),
    'assets/images/mine/designer_home_whiteback.webp': () =>
      require('../../../assets/images/mine/designer_home_whiteback.webp'),
    'assets/images/mine/designer_home_woman.webp': () =>
      require('../../../assets/images/mine/designer_home_woman.webp'),
    'assets/images/mine/device_live_more.png': () =>
      require('../../../assets/images/mine/device_live_more.png'),
    'assets/images/mine/device_offline_icon.png': () =>
      require('../../../assets/images/mine/device_offline_icon.png'),
    'assets/images/mine/edit_personal_info_more.webp': () =>
      require('../../../assets/images/mine/edit_personal_info_more.webp'),
    'assets/images/mine/group_buying_bg_bottom.png': () =>
      require('../../../assets/images/mine/group_buying_bg_bottom.png'),
    'assets/images/mine/group_buying_bg_top.png': () =>
      require('../../../assets/images/mine/group_buying_bg_top.png'),
    'assets/images/mine/group_buying_order_success_bg.png': () =>
      require('../../../assets/images/mine/group_buying_order_success_bg.png'),
    'assets/images/mine/ic_boy_normal.png': () => require('../../../assets/images/mine/ic_boy_normal.png'),
    'assets/images/mine/ic_boy_pressed.png': () => require('../../../assets/images/mine/ic_boy_pressed.png'),
    'assets/images/mine/ic_build_done.png': () => require('../../../assets/images/mine/ic_build_done.png'),
    'assets/images/mine/ic_build_item_check.png': () =>
      require('../../../assets/images/mine/ic_build_item_check.png'),
    'assets/images/mine/ic_build_item_non_check.png': () =>
      require('../../../assets/images/mine/ic_build_item_non_check.png'),
    'assets/images/mine/ic_build_msg.png': () => require('../../../assets/images/mine/ic_build_msg.png'),
    'assets/images/mine/ic_build_warining.png': () =>
      require('../../../assets/images/mine/ic_build_warining.png'),
    'assets/images/mine/ic_down_disabled.webp': () =>
      require('../../../assets/images/mine/ic_down_disabled.webp'),
    'assets/images/mine/ic_girl_normal.png': () => require('../../../assets/images/mine/ic_girl_normal.png'),
    'assets/images/mine/ic_girl_pressed.png': () =>
      require('../../../assets/images/mine/ic_girl_pressed.png'),
    'assets/images/mine/ic_left_disabled.webp': () =>
      require('../../../assets/images/mine/ic_left_disabled.webp'),
    'assets/images/mine/ic_live_bottom_select.webp': () =>
      require('../../../assets/images/mine/ic_live_bottom_select.webp'),
    'assets/images/mine/ic_live_down.webp': () => require('../../../assets/images/mine/ic_live_down.webp'),
    'assets/images/mine/ic_live_left.webp': () => require('../../../assets/images/mine/ic_live_left.webp'),
    'assets/images/mine/ic_live_left_select.webp': () =>
      require('../../../assets/images/mine/ic_live_left_select.webp'),
    'assets/images/mine/ic_live_play_stop.png': () =>
      require('../../../assets/images/mine/ic_live_play_stop.png'),
    'assets/images/mine/ic_live_right.webp': () => require('../../../assets/images/mine/ic_live_right.webp'),
    'assets/images/mine/ic_live_right_select.webp': () =>
      require('../../../assets/images/mine/ic_live_right_select.webp'),
    'assets/images/mine/ic_live_top.webp': () => require('../../../assets/images/mine/ic_live_top.webp'),
    'assets/images/mine/ic_live_top_select.webp': () =>
      require('../../../assets/images/mine/ic_live_top_select.webp'),
    'assets/images/mine/ic_live_voice_normal.png': () =>
      require('../../../assets/images/mine/ic_live_voice_normal.png'),
    'assets/images/mine/ic_mine_add_house.png': () =>
      require('../../../assets/images/mine/ic_mine_add_house.png'),
    'assets/images/mine/ic_mine_arow.png': () => require('../../../assets/images/mine/ic_mine_arow.png'),
    'assets/images/mine/ic_mine_change_avatar.webp': () =>
      require('../../../assets/images/mine/ic_mine_change_avatar.webp'),
    'assets/images/mine/ic_mine_cunstomer.png': () =>
      require('../../../assets/images/mine/ic_mine_cunstomer.png'),
    'assets/images/mine/ic_mine_digistal_friend_delete.webp': () =>
      require('../../../assets/images/mine/ic_mine_digistal_friend_delete.webp'),
    'assets/images/mine/ic_mine_digistal_owner.webp': () =>
      require('../../../assets/images/mine/ic_mine_digistal_owner.webp'),
    'assets/images/mine/ic_mine_help.png': () => require('../../../assets/images/mine/ic_mine_help.png'),
    'assets/images/mine/ic_mine_house_cailiao.png': () =>
      require('../../../assets/images/mine/ic_mine_house_cailiao.png'),
    'assets/images/mine/ic_mine_house_cailiao_selected.png': () =>
      require('../../../assets/images/mine/ic_mine_house_cailiao_selected.png'),
    'assets/images/mine/ic_mine_house_sheji.png': () =>
      require('../../../assets/images/mine/ic_mine_house_sheji.png'),
    'assets/images/mine/ic_mine_house_sheji_selected.png': () =>
      require('../../../assets/images/mine/ic_mine_house_sheji_selected.png'),
    'assets/images/mine/ic_mine_house_shigong.png': () =>
      require('../../../assets/images/mine/ic_mine_house_shigong.png'),
    'assets/images/mine/ic_mine_house_shigong_selected.png': () =>
      require('../../../assets/images/mine/ic_mine_house_shigong_selected.png'),
    'assets/images/mine/ic_mine_my_device.png': () =>
      require('../../../assets/images/mine/ic_mine_my_device.png'),
    'assets/images/mine/ic_mine_my_house_add.png': () =>
      require('../../../assets/images/mine/ic_mine_my_house_add.png'),
    'assets/images/mine/ic_mine_serve_noreport.png': () =>
      require('../../../assets/images/mine/ic_mine_serve_noreport.png'),
    'assets/images/mine/ic_mine_server_detail_complete.png': () =>
      require('../../../assets/images/mine/ic_mine_server_detail_complete.png'),
    'assets/images/mine/ic_mine_stage_complete.png': () =>
      require('../../../assets/images/mine/ic_mine_stage_complete.png'),
    'assets/images/mine/ic_mine_stage_in_progress.png': () =>
      require('../../../assets/images/mine/ic_mine_stage_in_progress.png'),
    'assets/images/mine/ic_mine_video_record_palyer.png': () =>
      require('../../../assets/images/mine/ic_mine_video_record_palyer.png'),
    'assets/images/mine/ic_more1.png': () => require('../../../assets/images/mine/ic_more1.png'),
    'assets/images/mine/ic_progress_img.png': () =>
      require('../../../assets/images/mine/ic_progress_img.png'),
    'assets/images/mine/ic_progress_more.png': () =>
      require('../../../assets/images/mine/ic_progress_more.png'),
    'assets/images/mine/ic_right_disabled.webp': () =>
      require('../../../assets/images/mine/ic_right_disabled.webp'),
    'assets/images/mine/ic_up_disabled.webp': () =>
      require('../../../assets/images/mine/ic_up_disabled.webp'),
    'assets/images/mine/ic_voice_normal_stop.png': () =>
      require('../../../assets/images/mine/ic_voice_normal_stop.png'),
    'assets/images/mine/ic_withdraw.png': () => require('../../../assets/images/mine/ic_withdraw.png'),
    'assets/images/mine/icon_my_all_order.webp': () =>
      require('../../../assets/images/mine/icon_my_all_order.webp'),
    'assets/images/mine/icon_new_mine_right.png': () =>
      require('../../../assets/images/mine/icon_new_mine_right.png'),
    'assets/images/mine/mine_ic_sex_closed.png': () =>
      require('../../../assets/images/mine/mine_ic_sex_closed.png'),
    'assets/images/mine/mine_icon_add_room_bg.webp': () =>
      require('../../../assets/images/mine/mine_icon_add_room_bg.webp'),
    'assets/images/mine/mine_icon_arrow_right.webp': () =>
      require('../../../assets/images/mine/mine_icon_arrow_right.webp'),
    'assets/images/mine/mine_icon_be_designer.webp': () =>
      require('../../../assets/images/mine/mine_icon_be_designer.webp'),
    'assets/images/mine/mine_icon_be_worker.webp': () =>
      require('../../../assets/images/mine/mine_icon_be_worker.webp'),
    'assets/images/mine/mine_icon_clear.png': () =>
      require('../../../assets/images/mine/mine_icon_clear.png'),
    'assets/images/mine/mine_icon_donepay.webp': () =>
      require('../../../assets/images/mine/mine_icon_donepay.webp'),
    'assets/images/mine/mine_icon_fav.webp': () => require('../../../assets/images/mine/mine_icon_fav.webp'),
    'assets/images/mine/mine_icon_paying.webp': () =>
      require('../../../assets/images/mine/mine_icon_paying.webp'),
    'assets/images/mine/mine_icon_service.webp': () =>
      require('../../../assets/images/mine/mine_icon_service.webp'),
    'assets/images/mine/mine_icon_waitpay.webp': () =>
      require('../../../assets/images/mine/mine_icon_waitpay.webp'),
    'assets/images/mine/rate_star_icon_0.png': () =>
      require('../../../assets/images/mine/rate_star_icon_0.png'),
    'assets/images/mine/rate_star_icon_1.png': () =>
      require('../../../assets/images/mine/rate_star_icon_1.png'),
    'assets/images/mine/rate_star_icon_2.png': () =>
      require('../../../assets/images/mine/rate_star_icon_2.png'),
    'assets/images/mine/rate_star_icon_3.png': () =>
      require('../../../assets/images/mine/rate_star_icon_3.png'),
    'assets/images/mine/rate_star_icon_4.png': () =>
      require('../../../assets/images/mine/rate_star_icon_4.png'),
    'assets/images/mine/rate_star_icon_5.png': () =>
      require('../../../assets/images/mine/rate_star_icon_5.png'),
    'assets/images/mine/selected_address_icon.webp': () =>
      require('../../../assets/images/mine/selected_address_icon.webp'),
    'assets/images/mine/trv_bg_image.webp': () => require('../../../assets/images/mine/trv_bg_image.webp'),
    'assets/images/mine/trv_icon.webp': () => require('../../../assets/images/mine/trv_icon.webp'),
    'assets/images/mine/voice_volume_1.png': () => require('../../../assets/images/mine/voice_volume_1.png'),
    'assets/images/mine/voice_volume_2.png': () => require('../../../assets/images/mine/voice_volume_2.png'),
    'assets/images/mine/voice_volume_3.png': () => require('../../../assets/images/mine/voice_volume_3.png'),
    'assets/images/mine/voice_volume_4.png': () => require('../../../assets/images/mine/voice_volume_4.png'),
    'assets/images/mine/voice_volume_5.png': () => require('../../../assets/images/mine/voice_volume_5.png'),
    'assets/images/mine/voice_volume_6.png': () => require('../../../assets/images/mine/voice_volume_6.png'),
    'assets/images/mine/voice_volume_7.png': () => require('../../../assets/images/mine/voice_volume_7.png'),
    'assets/images/orderDetail/ic_order_time.webp': () =>
      require('../../../assets/images/orderDetail/ic_order_time.webp'),
    'assets/images/orderDetail/ic_order_wait.png': () =>
      require('../../../assets/images/orderDetail/ic_order_wait.png'),
    'assets/images/orderDetail/order_cancel.png': () =>
      require('../../../assets/images/orderDetail/order_cancel.png'),
    'assets/images/orderDetail/order_success.png': () =>
      require('../../../assets/images/orderDetail/order_success.png'),
    'assets/images/orderDetail/order_wait.png': () =>
      require('../../../assets/images/orderDetail/order_wait.png'),
    'assets/images/root/ic_tab_home.webp': () => require('../../../assets/images/root/ic_tab_home.webp'),
    'assets/images/root/ic_tab_home_selected.webp': () =>
      require('../../../assets/images/root/ic_tab_home_selected.webp'),
    'assets/images/root/ic_tab_mine.webp': () => require('../../../assets/images/root/ic_tab_mine.webp'),
    'assets/images/root/ic_tab_mine_selected.webp': () =>
      require('../../../assets/images/root/ic_tab_mine_selected.webp'),
    'assets/images/root/ic_tab_msg.webp': () => require('../../../assets/images/root/ic_tab_msg.webp'),
    'assets/images/root/ic_tab_msg_selected.webp': () =>
      require('../../../assets/images/root/ic_tab_msg_selected.webp'),
    'assets/images/share/qq.webp': () => require('../../../assets/images/share/qq.webp'),
    'assets/images/share/sina.webp': () => require('../../../assets/images/share/sina.webp'),
    'assets/images/share/wechat_session.webp': () =>
      require('../../../assets/images/share/wechat_session.webp'),
    'assets/images/share/wechat_timeline.webp': () =>
      require('../../../assets/images/share/wechat_timeline.webp'),
    'assets/images/update/ic_update_header.png': () =>
      require('../../../assets/images/update/ic_update_header.png'),
    'assets/images/video/ic_live_quanping_normal.webp': () =>
      require('../../../assets/images/video/ic_live_quanping_normal.webp'),
    'assets/images/video/ic_live_quanping_normal_stop.webp': () =>
      require('../../../assets/images/video/ic_live_quanping_normal_stop.webp'),
    'assets/images/video/ic_play_open.webp': () => require('../../../assets/images/video/ic_play_open.webp'),
    'assets/images/video/ic_play_pause.webp': () =>
      require('../../../assets/images/video/ic_play_pause.webp'),
    'assets/images/video/ic_play_replay.webp': () =>
      require('../../../assets/images/video/ic_play_replay.webp'),
    'assets/images/video/ic_play_stop.webp': () => require('../../../assets/images/video/ic_play_stop.webp'),
    'assets/images/worker_foreman/ic_build_helper.webp': () =>
      require('../../../assets/images/worker_foreman/ic_build_helper.webp'),
    'assets/images/worker_foreman/ic_chose_house_close.webp': () =>
      require('../../../assets/images/worker_foreman/ic_chose_house_close.webp'),
    'assets/images/worker_foreman/ic_chose_house_more.webp': () =>
      require('../../../assets/images/worker_foreman/ic_chose_house_more.webp'),
    'assets/images/worker_foreman/ic_design_service_black.png': () =>
      require('../../../assets/images/worker_foreman/ic_design_service_black.png'),
    'assets/images/worker_foreman/ic_smart_im_check_white.png': () =>
      require('../../../assets/images/worker_foreman/ic_smart_im_check_white.png'),
    'assets/images/worker_foreman/left_arrow.png': () =>
      require('../../../assets/images/worker_foreman/left_arrow.png'),
    'assets/images/worker_foreman/worker_details_empty_star.webp': () =>
      require('../../../assets/images/worker_foreman/worker_details_empty_star.webp'),
    'assets/images/worker_foreman/worker_details_star.webp': () =>
      require('../../../assets/images/worker_foreman/worker_details_star.webp'),
    'voice/call_ring.m4a': () => require('../../../assets/voice/call_ring.m4a'),
  });
