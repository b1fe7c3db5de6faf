import { useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';

import { MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';

import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { useChat } from '../chat_scope';
import { useIsOlderThan } from './use_is_older_than';

/** Milliseconds before a message that is being sent shows a spinner. */
const SPINNER_DELAY = 200;
/** Seconds after which a message that is still being sent counts as failed. */
const SEND_TIMEOUT = 180;

/** Shown beside the user's own message: a spinner while it is being sent, or a button that resends a failed one. */
export function MessageSendStateWidget({ entry }: { entry: ChatMessageEntity }) {
  const { sendMessageUtil } = useChat();
  const { status } = entry.messageEntity;
  if (status === MessageStatusEnum.Sending) return <SendingMark entry={entry} />;
  if (status !== MessageStatusEnum.SendFail) return null;
  return (
    <Pressable
      accessibilityRole="button"
      aria-label="发送失败，点击重发"
      style={styles.failed}
      onPress={() => sendMessageUtil.resendMessage(entry)}
    >
      <ImIcon name={R.libAssetsImIcMessagesSendFailed} size={24} />
    </Pressable>
  );
}

function SendingMark({ entry }: { entry: ChatMessageEntity }) {
  const { model } = useChat();
  const [isSlow, setSlow] = useState(false);
  const isLost = useIsOlderThan(SEND_TIMEOUT, entry.messageEntity.timestamp);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), SPINNER_DELAY);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    if (isLost && !entry.isUploading) model.markAsFailed(entry);
  }, [isLost, model, entry]);

  if (!isSlow) return null;
  return (
    <View role="progressbar" aria-label="发送中" style={styles.sending}>
      <Spinner size={w(16)} color={AppColors.grey66} />
    </View>
  );
}

const styles = scaledStyles(() => ({
  failed: { width: w(36), height: w(36), alignItems: 'center', justifyContent: 'center' },
  sending: { marginRight: w(8) },
}));
