/*
 * Renders the head of a chat page. Which buttons and notices appear depends on the app that hosts
 * the chat, on the chat's argument and on the view model. The component holds no state of its own:
 * closing the payment warning sets a flag in the model, which hides the warning at the next
 * render.
 */
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { TouchBtnWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { BusinessType } from '../../../config/vesk_im_config';
import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { GroupStatus } from '../../../utils/im/handlers/status_notices';
import type { ReceiveChatViewModel } from '../model/receive_chat_view_model';
import { showCallDialog } from './chat_calls';
import { ChatAppBarC2CTips, ChatAppBarServiceTips, ChatAppBarVideoTips } from './chat_tips';

/** The title of a chat, buttons for calls and settings, and below them the notices about the chat. */
export function ChatAppBar({ model }: { model: ReceiveChatViewModel }) {
  const { chatArg, currentLiveEntity } = model;
  const { isUserApp, isServiceApp } = imContext;
  const isService = chatArg.businessType === BusinessType.service;
  // Settings exist for groups only: the service app offers them in each group, while elsewhere the
  // group must belong to a service.
  const hasSettings = !!chatArg.groupID && (isServiceApp || isService);
  return (
    <View>
      <VeskAppBar
        title={chatArg.showName ?? ''}
        actions={
          <>
            {isServiceApp && (
              <Action label="通话" image={R.libAssetsImIcCall} onTap={() => void showCallDialog(chatArg)} />
            )}
            {hasSettings && (
              <Action label="聊天设置" image={R.libAssetsImIcMore} onTap={() => openSettings(model)} />
            )}
          </>
        }
      />
      {isUserApp && !!chatArg.userID && !model.closeC2CTips && (
        <ChatAppBarC2CTips onClose={() => model.update({ closeC2CTips: true })} />
      )}
      {isServiceApp && isService && (
        <ChatAppBarServiceTips name={chatArg.serveName ?? ''} status={model.serverStatus} />
      )}
      {isUserApp && currentLiveEntity && <ChatAppBarVideoTips chat={chatArg} live={currentLiveEntity} />}
    </View>
  );
}

/**
 * The defaults turn a missing id into null before it goes into the route's params.
 */
function openSettings({ chatArg: { id = null, groupID = null }, status }: ReceiveChatViewModel) {
  // In the user app, a group that is not open, or whose status is not known yet, gets a toast
  // instead of the page. The service app skips this check.
  if (imContext.isUserApp && status !== GroupStatus.open) return ToastUtil.show('当前群状态暂不支持查看');
  void NavigatorUtils.push('/im/setting', { params: { id, groupId: groupID } });
}

/**
 * The button shows nothing but an image, so the label goes to screen readers. The other props pass
 * through unchanged.
 */
const Action = ({ label, ...button }: { label: string; image: string; onTap: () => void }) => (
  <View style={styles.action}>
    <TouchBtnWidget
      {...button}
      accessibilityLabel={label}
      package="vesk_im"
      width={w(32)}
      height={w(32)}
      pressedColor="#777777"
    />
  </View>
);

const styles = scaledStyles(() => ({ action: { marginRight: w(10) } }));
