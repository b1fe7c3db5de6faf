import { useEffect, useState } from 'react';

import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { LogUtil } from '@/platform/log_util';

import { VeskIMApplication } from '../../../vesk_im_application';

type Faces = (string | null)[];

/** A conversation is replaced with each of its changes, also when somebody joins or leaves. */
const known = new WeakMap<ConversationEntity, Faces>();

/** The pictures of a group's members. The last ones stay while newer ones are asked for; null before the first. */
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
  // A list hands this view to other rows as it scrolls.
  return faces ?? (last?.groupID === groupID ? last.faces : null);
}
