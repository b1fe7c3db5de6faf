import { useEffect, useState } from 'react';

import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { LogUtil } from '@/platform/log_util';

import { VeskIMApplication } from '../../../vesk_im_application';

type Faces = (string | null)[];

/** The avatars by `ConversationEntity`. Never stale: any change of the chat or its members creates a new entity. */
const known = new WeakMap<ConversationEntity, Faces>();

/** The avatars of a group's members, or null until they have loaded. While they reload, the previous ones stay. */
export function useMemberFaces(conversation: ConversationEntity | null): Faces | null {
  const [last, setLast] = useState<{ groupID: string; faces: Faces } | null>(null);
  const groupID = conversation?.groupID;

  useEffect(() => {
    if (!conversation || !groupID || known.has(conversation)) return;
    let isWanted = true;
    VeskIMApplication.instance.getGroupMemberList(groupID).then(
      members => {
        const faces = members.map(it => it.faceUrl);
        known.set(conversation, faces);
        if (isWanted) setLast({ groupID, faces });
      },
      error => LogUtil.v(error, { tag: 'VeskIM' }),
    );
    return () => void (isWanted = false);
  }, [conversation, groupID]);

  if (!conversation || !groupID) return null;
  const faces = known.get(conversation);
  if (faces && faces !== last?.faces) setLast({ groupID, faces });
  // FlashList reuses this view for other rows while scrolling, so the last avatars may be those of another group.
  return faces ?? (last?.groupID === groupID ? last.faces : null);
}
