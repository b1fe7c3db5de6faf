// Written by `npm run names` from the folders of files.
/* eslint-disable @typescript-eslint/no-require-imports */
import { registerAssets } from '@/platform/app/assets';

/**
 * Registers the images and animations of the `vesk_im` package, each under its path as the key.
 * Importing the module registers nothing; that happens when this function is called. Every
 * `require` sits in its own function, so building the table loads no file. The paths are written
 * out in full because Metro resolves `require` while bundling and needs a literal string; they
 * cannot be put together from the keys. Each key equals the required path without the leading
 * `../`, and the two must stay in step, or a name would yield a different picture.
 */
export const registerImAssets = () =>
  registerAssets('vesk_im', {
    'assets/im/ic_rtc_call_dynamic.svga': () => require('../assets/im/ic_rtc_call_dynamic.svga'),
    'assets/live/ic_public_connect.svga': () => require('../assets/live/ic_public_connect.svga'),
    'assets/live/live_loading_animation.svga': () => require('../assets/live/live_loading_animation.svga'),
    'lib/assets/empty/ic_empty_message.png': () => require('../lib/assets/empty/ic_empty_message.png'),
    'lib/assets/empty/ic_empty_search.png': () => require('../lib/assets/empty/ic_empty_search.png'),
    'lib/assets/empty/ic_empty_system_notification.png': () =>
      require('../lib/assets/empty/ic_empty_system_notification.png'),
    'lib/assets/expression/emoji_baituo.png': () => require('../lib/assets/expression/emoji_baituo.png'),
    'lib/assets/expression/emoji_baobao.png': () => require('../lib/assets/expression/emoji_baobao.png'),
    'lib/assets/expression/emoji_baoquan.png': () => require('../lib/assets/expression/emoji_baoquan.png'),
    'lib/assets/expression/emoji_chaichai.png': () => require('../lib/assets/expression/emoji_chaichai.png'),
    'lib/assets/expression/emoji_chijing.png': () => require('../lib/assets/expression/emoji_chijing.png'),
    'lib/assets/expression/emoji_deyi.png': () => require('../lib/assets/expression/emoji_deyi.png'),
    'lib/assets/expression/emoji_ganga.png': () => require('../lib/assets/expression/emoji_ganga.png'),
    'lib/assets/expression/emoji_haixiu.png': () => require('../lib/assets/expression/emoji_haixiu.png'),
    'lib/assets/expression/emoji_han.png': () => require('../lib/assets/expression/emoji_han.png'),
    'lib/assets/expression/emoji_haode.png': () => require('../lib/assets/expression/emoji_haode.png'),
    'lib/assets/expression/emoji_heng.png': () => require('../lib/assets/expression/emoji_heng.png'),
    'lib/assets/expression/emoji_huahua.png': () => require('../lib/assets/expression/emoji_huahua.png'),
    'lib/assets/expression/emoji_jiayou.png': () => require('../lib/assets/expression/emoji_jiayou.png'),
    'lib/assets/expression/emoji_kafei.png': () => require('../lib/assets/expression/emoji_kafei.png'),
    'lib/assets/expression/emoji_kaixin.png': () => require('../lib/assets/expression/emoji_kaixin.png'),
    'lib/assets/expression/emoji_kelian.png': () => require('../lib/assets/expression/emoji_kelian.png'),
    'lib/assets/expression/emoji_meiwenti.png': () => require('../lib/assets/expression/emoji_meiwenti.png'),
    'lib/assets/expression/emoji_meme.png': () => require('../lib/assets/expression/emoji_meme.png'),
    'lib/assets/expression/emoji_nanguo.png': () => require('../lib/assets/expression/emoji_nanguo.png'),
    'lib/assets/expression/emoji_ok.png': () => require('../lib/assets/expression/emoji_ok.png'),
    'lib/assets/expression/emoji_potiweixiao.png': () =>
      require('../lib/assets/expression/emoji_potiweixiao.png'),
    'lib/assets/expression/emoji_qiang.png': () => require('../lib/assets/expression/emoji_qiang.png'),
    'lib/assets/expression/emoji_qinqin.png': () => require('../lib/assets/expression/emoji_qinqin.png'),
    'lib/assets/expression/emoji_shangxin.png': () => require('../lib/assets/expression/emoji_shangxin.png'),
    'lib/assets/expression/emoji_shengli.png': () => require('../lib/assets/expression/emoji_shengli.png'),
    'lib/assets/expression/emoji_touxiao.png': () => require('../lib/assets/expression/emoji_touxiao.png'),
    'lib/assets/expression/emoji_wanan.png': () => require('../lib/assets/expression/emoji_wanan.png'),
    'lib/assets/expression/emoji_weixiao.png': () => require('../lib/assets/expression/emoji_weixiao.png'),
    'lib/assets/expression/emoji_woshou.png': () => require('../lib/assets/expression/emoji_woshou.png'),
    'lib/assets/expression/emoji_wulian.png': () => require('../lib/assets/expression/emoji_wulian.png'),
    'lib/assets/expression/emoji_yukuai.png': () => require('../lib/assets/expression/emoji_yukuai.png'),
    'lib/assets/expression/emoji_yumen.png': () => require('../lib/assets/expression/emoji_yumen.png'),
    'lib/assets/expression/emoji_zhuakuang.png': () =>
      require('../lib/assets/expression/emoji_zhuakuang.png'),
    'lib/assets/file/ic_live_play_open.png': () => require('../lib/assets/file/ic_live_play_open.png'),
    'lib/assets/file/ic_live_play_stop.png': () => require('../lib/assets/file/ic_live_play_stop.png'),
    'lib/assets/file/ic_live_quanping_normal.png': () =>
      require('../lib/assets/file/ic_live_quanping_normal.png'),
    'lib/assets/file/ic_live_quanping_normal_stop.png': () =>
      require('../lib/assets/file/ic_live_quanping_normal_stop.png'),
    'lib/assets/file/ic_save_photo_normal.png': () => require('../lib/assets/file/ic_save_photo_normal.png'),
    'lib/assets/im/bg_im_personal.png': () => require('../lib/assets/im/bg_im_personal.png'),
    'lib/assets/im/ic_avatar_comment_and_reply.webp': () =>
      require('../lib/assets/im/ic_avatar_comment_and_reply.webp'),
    'lib/assets/im/ic_avatar_customer_service.webp': () =>
      require('../lib/assets/im/ic_avatar_customer_service.webp'),
    'lib/assets/im/ic_avatar_grab_order_notice.png': () =>
      require('../lib/assets/im/ic_avatar_grab_order_notice.png'),
    'lib/assets/im/ic_avatar_intention_user.png': () =>
      require('../lib/assets/im/ic_avatar_intention_user.png'),
    'lib/assets/im/ic_avatar_like_and_collection.webp': () =>
      require('../lib/assets/im/ic_avatar_like_and_collection.webp'),
    'lib/assets/im/ic_avatar_private_chat_polymerization.webp': () =>
      require('../lib/assets/im/ic_avatar_private_chat_polymerization.webp'),
    'lib/assets/im/ic_avatar_system_notice.png': () =>
      require('../lib/assets/im/ic_avatar_system_notice.png'),
    'lib/assets/im/ic_back.png': () => require('../lib/assets/im/ic_back.png'),
    'lib/assets/im/ic_black_call_audio.png': () => require('../lib/assets/im/ic_black_call_audio.png'),
    'lib/assets/im/ic_black_call_video.png': () => require('../lib/assets/im/ic_black_call_video.png'),
    'lib/assets/im/ic_call.png': () => require('../lib/assets/im/ic_call.png'),
    'lib/assets/im/ic_card_intention.png': () => require('../lib/assets/im/ic_card_intention.png'),
    'lib/assets/im/ic_card_questionnaire.png': () => require('../lib/assets/im/ic_card_questionnaire.png'),
    'lib/assets/im/ic_card_service.png': () => require('../lib/assets/im/ic_card_service.png'),
    'lib/assets/im/ic_card_video.png': () => require('../lib/assets/im/ic_card_video.png'),
    'lib/assets/im/ic_chat_setting_crown.png': () => require('../lib/assets/im/ic_chat_setting_crown.png'),
    'lib/assets/im/ic_close.png': () => require('../lib/assets/im/ic_close.png'),
    'lib/assets/im/ic_comment_and_reply_edit.webp': () =>
      require('../lib/assets/im/ic_comment_and_reply_edit.webp'),
    'lib/assets/im/ic_communication_timeout_h.webp': () =>
      require('../lib/assets/im/ic_communication_timeout_h.webp'),
    'lib/assets/im/ic_communication_timeout_m.webp': () =>
      require('../lib/assets/im/ic_communication_timeout_m.webp'),
    'lib/assets/im/ic_conversation_avatar_crown.png': () =>
      require('../lib/assets/im/ic_conversation_avatar_crown.png'),
    'lib/assets/im/ic_conversation_equipment.png': () =>
      require('../lib/assets/im/ic_conversation_equipment.png'),
    'lib/assets/im/ic_conversation_no_network_warning.png': () =>
      require('../lib/assets/im/ic_conversation_no_network_warning.png'),
    'lib/assets/im/ic_conversation_search.png': () => require('../lib/assets/im/ic_conversation_search.png'),
    'lib/assets/im/ic_conversation_server_status_gray.png': () =>
      require('../lib/assets/im/ic_conversation_server_status_gray.png'),
    'lib/assets/im/ic_conversation_server_status_green.png': () =>
      require('../lib/assets/im/ic_conversation_server_status_green.png'),
    'lib/assets/im/ic_conversation_smart_customer.png': () =>
      require('../lib/assets/im/ic_conversation_smart_customer.png'),
    'lib/assets/im/ic_conversation_tips_service_gray.png': () =>
      require('../lib/assets/im/ic_conversation_tips_service_gray.png'),
    'lib/assets/im/ic_conversation_tips_service_yellow.png': () =>
      require('../lib/assets/im/ic_conversation_tips_service_yellow.png'),
    'lib/assets/im/ic_cus_msg_customer_right_arrow.png': () =>
      require('../lib/assets/im/ic_cus_msg_customer_right_arrow.png'),
    'lib/assets/im/ic_cus_msg_order_header.webp': () =>
      require('../lib/assets/im/ic_cus_msg_order_header.webp'),
    'lib/assets/im/ic_cus_msg_right_arrow.png': () => require('../lib/assets/im/ic_cus_msg_right_arrow.png'),
    'lib/assets/im/ic_default_select_member.png': () =>
      require('../lib/assets/im/ic_default_select_member.png'),
    'lib/assets/im/ic_file_check.png': () => require('../lib/assets/im/ic_file_check.png'),
    'lib/assets/im/ic_file_detail.png': () => require('../lib/assets/im/ic_file_detail.png'),
    'lib/assets/im/ic_file_more_down.png': () => require('../lib/assets/im/ic_file_more_down.png'),
    'lib/assets/im/ic_file_more_up.png': () => require('../lib/assets/im/ic_file_more_up.png'),
    'lib/assets/im/ic_file_no_data.png': () => require('../lib/assets/im/ic_file_no_data.png'),
    'lib/assets/im/ic_file_no_selected.png': () => require('../lib/assets/im/ic_file_no_selected.png'),
    'lib/assets/im/ic_file_select_icloud_file.png': () =>
      require('../lib/assets/im/ic_file_select_icloud_file.png'),
    'lib/assets/im/ic_file_select_local_file.png': () =>
      require('../lib/assets/im/ic_file_select_local_file.png'),
    'lib/assets/im/ic_file_selected.png': () => require('../lib/assets/im/ic_file_selected.png'),
    'lib/assets/im/ic_like_and_collection_video.webp': () =>
      require('../lib/assets/im/ic_like_and_collection_video.webp'),
    'lib/assets/im/ic_like_and_collection_vr.webp': () =>
      require('../lib/assets/im/ic_like_and_collection_vr.webp'),
    'lib/assets/im/ic_live_shop_bag.webp': () => require('../lib/assets/im/ic_live_shop_bag.webp'),
    'lib/assets/im/ic_message_image_type_hold_img.png': () =>
      require('../lib/assets/im/ic_message_image_type_hold_img.png'),
    'lib/assets/im/ic_message_other_play1.png': () => require('../lib/assets/im/ic_message_other_play1.png'),
    'lib/assets/im/ic_message_other_play2.png': () => require('../lib/assets/im/ic_message_other_play2.png'),
    'lib/assets/im/ic_message_other_play3.png': () => require('../lib/assets/im/ic_message_other_play3.png'),
    'lib/assets/im/ic_message_play1.png': () => require('../lib/assets/im/ic_message_play1.png'),
    'lib/assets/im/ic_message_play2.png': () => require('../lib/assets/im/ic_message_play2.png'),
    'lib/assets/im/ic_message_play3.png': () => require('../lib/assets/im/ic_message_play3.png'),
    'lib/assets/im/ic_message_video_play.png': () => require('../lib/assets/im/ic_message_video_play.png'),
    'lib/assets/im/ic_messages_add_normal.png': () => require('../lib/assets/im/ic_messages_add_normal.png'),
    'lib/assets/im/ic_messages_deleted_normal.png': () =>
      require('../lib/assets/im/ic_messages_deleted_normal.png'),
    'lib/assets/im/ic_messages_expression_normal.png': () =>
      require('../lib/assets/im/ic_messages_expression_normal.png'),
    'lib/assets/im/ic_messages_keyboard_normal.png': () =>
      require('../lib/assets/im/ic_messages_keyboard_normal.png'),
    'lib/assets/im/ic_messages_send_failed.png': () =>
      require('../lib/assets/im/ic_messages_send_failed.png'),
    'lib/assets/im/ic_messages_voice_normal.png': () =>
      require('../lib/assets/im/ic_messages_voice_normal.png'),
    'lib/assets/im/ic_mine_send_file.png': () => require('../lib/assets/im/ic_mine_send_file.png'),
    'lib/assets/im/ic_mine_send_photo.png': () => require('../lib/assets/im/ic_mine_send_photo.png'),
    'lib/assets/im/ic_mine_send_questionnaire.png': () =>
      require('../lib/assets/im/ic_mine_send_questionnaire.png'),
    'lib/assets/im/ic_mine_send_quotation.png': () => require('../lib/assets/im/ic_mine_send_quotation.png'),
    'lib/assets/im/ic_mine_send_shot.png': () => require('../lib/assets/im/ic_mine_send_shot.png'),
    'lib/assets/im/ic_mine_send_video.png': () => require('../lib/assets/im/ic_mine_send_video.png'),
    'lib/assets/im/ic_more.png': () => require('../lib/assets/im/ic_more.png'),
    'lib/assets/im/ic_record_warning.png': () => require('../lib/assets/im/ic_record_warning.png'),
    'lib/assets/im/ic_record_withdraw.png': () => require('../lib/assets/im/ic_record_withdraw.png'),
    'lib/assets/im/ic_rtc_accept.png': () => require('../lib/assets/im/ic_rtc_accept.png'),
    'lib/assets/im/ic_rtc_front_camera.png': () => require('../lib/assets/im/ic_rtc_front_camera.png'),
    'lib/assets/im/ic_rtc_horn_close.png': () => require('../lib/assets/im/ic_rtc_horn_close.png'),
    'lib/assets/im/ic_rtc_horn_open.png': () => require('../lib/assets/im/ic_rtc_horn_open.png'),
    'lib/assets/im/ic_rtc_horn_unable.png': () => require('../lib/assets/im/ic_rtc_horn_unable.png'),
    'lib/assets/im/ic_rtc_mute_close.png': () => require('../lib/assets/im/ic_rtc_mute_close.png'),
    'lib/assets/im/ic_rtc_mute_open.png': () => require('../lib/assets/im/ic_rtc_mute_open.png'),
    'lib/assets/im/ic_rtc_mute_unable.png': () => require('../lib/assets/im/ic_rtc_mute_unable.png'),
    'lib/assets/im/ic_rtc_narrow.png': () => require('../lib/assets/im/ic_rtc_narrow.png'),
    'lib/assets/im/ic_rtc_overlay_audio_hangup.png': () =>
      require('../lib/assets/im/ic_rtc_overlay_audio_hangup.png'),
    'lib/assets/im/ic_rtc_overlay_audio_wait.png': () =>
      require('../lib/assets/im/ic_rtc_overlay_audio_wait.png'),
    'lib/assets/im/ic_rtc_overlay_video_hangup.png': () =>
      require('../lib/assets/im/ic_rtc_overlay_video_hangup.png'),
    'lib/assets/im/ic_rtc_overlay_video_wait.png': () =>
      require('../lib/assets/im/ic_rtc_overlay_video_wait.png'),
    'lib/assets/im/ic_rtc_reject.png': () => require('../lib/assets/im/ic_rtc_reject.png'),
    'lib/assets/im/ic_rtc_video_accept.png': () => require('../lib/assets/im/ic_rtc_video_accept.png'),
    'lib/assets/im/ic_select_member.png': () => require('../lib/assets/im/ic_select_member.png'),
    'lib/assets/im/ic_setting_owner_flag.webp': () => require('../lib/assets/im/ic_setting_owner_flag.webp'),
    'lib/assets/im/ic_star_selected_1.png': () => require('../lib/assets/im/ic_star_selected_1.png'),
    'lib/assets/im/ic_star_selected_2.png': () => require('../lib/assets/im/ic_star_selected_2.png'),
    'lib/assets/im/ic_star_selected_3.png': () => require('../lib/assets/im/ic_star_selected_3.png'),
    'lib/assets/im/ic_star_selected_4.png': () => require('../lib/assets/im/ic_star_selected_4.png'),
    'lib/assets/im/ic_star_selected_5.png': () => require('../lib/assets/im/ic_star_selected_5.png'),
    'lib/assets/im/ic_star_un_selected.png': () => require('../lib/assets/im/ic_star_un_selected.png'),
    'lib/assets/im/ic_un_select_member.png': () => require('../lib/assets/im/ic_un_select_member.png'),
    'lib/assets/im/ic_white_call_audio.png': () => require('../lib/assets/im/ic_white_call_audio.png'),
    'lib/assets/im/ic_white_call_video.png': () => require('../lib/assets/im/ic_white_call_video.png'),
    'lib/assets/im/voice_volume_1.png': () => require('../lib/assets/im/voice_volume_1.png'),
    'lib/assets/im/voice_volume_2.png': () => require('../lib/assets/im/voice_volume_2.png'),
    'lib/assets/im/voice_volume_3.png': () => require('../lib/assets/im/voice_volume_3.png'),
    'lib/assets/im/voice_volume_4.png': () => require('../lib/assets/im/voice_volume_4.png'),
    'lib/assets/im/voice_volume_5.png': () => require('../lib/assets/im/voice_volume_5.png'),
    'lib/assets/im/voice_volume_6.png': () => require('../lib/assets/im/voice_volume_6.png'),
    'lib/assets/im/voice_volume_7.png': () => require('../lib/assets/im/voice_volume_7.png'),
    'lib/assets/live/ic_live_closed.png': () => require('../lib/assets/live/ic_live_closed.png'),
    'lib/assets/live/ic_live_float_product.webp': () =>
      require('../lib/assets/live/ic_live_float_product.webp'),
    'lib/assets/live/ic_live_frame_expand.webp': () =>
      require('../lib/assets/live/ic_live_frame_expand.webp'),
    'lib/assets/live/ic_live_frame_scale.webp': () => require('../lib/assets/live/ic_live_frame_scale.webp'),
    'lib/assets/live/ic_live_host_logo.webp': () => require('../lib/assets/live/ic_live_host_logo.webp'),
    'lib/assets/live/ic_live_img.webp': () => require('../lib/assets/live/ic_live_img.webp'),
    'lib/assets/live/ic_live_left_right_scroll.webp': () =>
      require('../lib/assets/live/ic_live_left_right_scroll.webp'),
    'lib/assets/live/ic_live_more_msg.webp': () => require('../lib/assets/live/ic_live_more_msg.webp'),
    'lib/assets/live/ic_live_qingping_get.png': () => require('../lib/assets/live/ic_live_qingping_get.png'),
    'lib/assets/live/ic_live_replay_close.webp': () =>
      require('../lib/assets/live/ic_live_replay_close.webp'),
    'lib/assets/live/ic_live_replay_logo.webp': () => require('../lib/assets/live/ic_live_replay_logo.webp'),
    'lib/assets/live/ic_video_play_back.png': () => require('../lib/assets/live/ic_video_play_back.png'),
    'lib/assets/live/icon_default_head.png': () => require('../lib/assets/live/icon_default_head.png'),
    'lib/assets/live/live_audio_off_normal.png': () =>
      require('../lib/assets/live/live_audio_off_normal.png'),
    'lib/assets/live/live_audio_on_normal.png': () => require('../lib/assets/live/live_audio_on_normal.png'),
    'lib/assets/live/live_camera_off_normal.png': () =>
      require('../lib/assets/live/live_camera_off_normal.png'),
    'lib/assets/live/live_camera_on_normal.png': () =>
      require('../lib/assets/live/live_camera_on_normal.png'),
    'lib/assets/live/live_cancel_up.png': () => require('../lib/assets/live/live_cancel_up.png'),
    'lib/assets/live/live_detail_bg.png': () => require('../lib/assets/live/live_detail_bg.png'),
    'lib/assets/live/live_ic_enter_num.webp': () => require('../lib/assets/live/live_ic_enter_num.webp'),
    'lib/assets/live/live_ic_msg.png': () => require('../lib/assets/live/live_ic_msg.png'),
    'lib/assets/live/live_ic_no_audio.webp': () => require('../lib/assets/live/live_ic_no_audio.webp'),
    'lib/assets/live/live_ic_no_audio_video.webp': () =>
      require('../lib/assets/live/live_ic_no_audio_video.webp'),
    'lib/assets/live/live_ic_no_video.webp': () => require('../lib/assets/live/live_ic_no_video.webp'),
    'lib/assets/live/live_ic_pub_close.webp': () => require('../lib/assets/live/live_ic_pub_close.webp'),
    'lib/assets/live/live_input_clear.png': () => require('../lib/assets/live/live_input_clear.png'),
    'lib/assets/live/live_logo_host.webp': () => require('../lib/assets/live/live_logo_host.webp'),
    'lib/assets/live/live_marking.png': () => require('../lib/assets/live/live_marking.png'),
    'lib/assets/live/live_marking_cancel.png': () => require('../lib/assets/live/live_marking_cancel.png'),
    'lib/assets/live/live_metting_application.webp': () =>
      require('../lib/assets/live/live_metting_application.webp'),
    'lib/assets/live/live_metting_hangup.webp': () => require('../lib/assets/live/live_metting_hangup.webp'),
    'lib/assets/live/live_metting_mute.webp': () => require('../lib/assets/live/live_metting_mute.webp'),
    'lib/assets/live/live_metting_wait.webp': () => require('../lib/assets/live/live_metting_wait.webp'),
    'lib/assets/live/live_more_normal.png': () => require('../lib/assets/live/live_more_normal.png'),
    'lib/assets/live/live_notice_ic_horn.png': () => require('../lib/assets/live/live_notice_ic_horn.png'),
    'lib/assets/live/live_praise_normal.webp': () => require('../lib/assets/live/live_praise_normal.webp'),
    'lib/assets/live/live_quanping_normal.png': () => require('../lib/assets/live/live_quanping_normal.png'),
    'lib/assets/live/live_remark_blue.gif': () => require('../lib/assets/live/live_remark_blue.gif'),
    'lib/assets/live/live_remark_green.gif': () => require('../lib/assets/live/live_remark_green.gif'),
    'lib/assets/live/live_remark_point_all_screen.png': () =>
      require('../lib/assets/live/live_remark_point_all_screen.png'),
    'lib/assets/live/live_remark_red.gif': () => require('../lib/assets/live/live_remark_red.gif'),
    'lib/assets/live/live_shouqi_normal.png': () => require('../lib/assets/live/live_shouqi_normal.png'),
    'lib/assets/live/live_store_normal.png': () => require('../lib/assets/live/live_store_normal.png'),
    'lib/assets/live/live_video_off_normal.png': () =>
      require('../lib/assets/live/live_video_off_normal.png'),
    'lib/assets/live/live_video_on_normal.png': () => require('../lib/assets/live/live_video_on_normal.png'),
    'lib/assets/live/pop_bg.png': () => require('../lib/assets/live/pop_bg.png'),
    'lib/assets/live/private_live_titilebar_is_mic_off.png': () =>
      require('../lib/assets/live/private_live_titilebar_is_mic_off.png'),
  });
