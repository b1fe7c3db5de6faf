/*
 * Renders a chat in the staff's lists: the common row, an extra line of tags for service chats,
 * and a mark in the corner for a long wait. The tap area encloses both the row and the mark. The
 * tags get their colours in two steps, from the entity's type to a scheme and from the scheme to a
 * pair of colours in `TAG_COLORS`.
 */
import { Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import {
  BusinessType,
  ColorSystemType,
  CommunicationTimeoutType,
  TAG_COLORS,
} from '../../../config/vesk_im_config';
import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ConversationUtil } from '../../../utils/conversation_util';
import { ImIcon } from '../../../widgets/im_icon';
import { ConversationRow, type RowProps } from '../row/conversation_item';
import { useRowValue } from '../row/use_row_value';

interface Props {
  entity: ChatConversationEntity;
}

const { green, yellow, blue, orange, gray, none } = ColorSystemType;

/** Colours by the kind of service. */
const SCHEMES: Record<number, ColorSystemType> = {
  1: green,
  18: green,
  2: yellow,
  21: yellow,
  4: blue,
  17: blue,
  12: orange,
};

/** The type of the group member who is responsible for the service. */
const IN_CHARGE = 3;

/**
 * Null means that the level has no mark, so the row shows nothing for `low`.
 */
const TIMEOUT_MARKS = {
  [CommunicationTimeoutType.low]: null,
  [CommunicationTimeoutType.middle]: R.libAssetsImIcCommunicationTimeoutM,
  [CommunicationTimeoutType.high]: R.libAssetsImIcCommunicationTimeoutH,
};

/** One chat in the staff's lists. */
export const ConversationServiceItem = ({ entity, onTap }: RowProps) => (
  <ItemTapWidget onTap={() => onTap(entity)}>
    <ConversationRow entity={entity} look={styles}>
      {entity.businessType === BusinessType.service && <ServiceLine entity={entity} />}
    </ConversationRow>
    <ConversationCommunicationTimeoutWidget entity={entity} />
  </ItemTapWidget>
);

/** Marks the corner of a row if the customer has been waiting for long. */
function ConversationCommunicationTimeoutWidget({ entity }: Props) {
  // Selects the picture and not the waiting time, so the value changes only when the wait reaches
  // another level, not with each minute.
  const mark = useRowValue(() => {
    const { conversation, isShowCommunicationTimeout: isWaiting, unReplyTime } = entity;
    return TIMEOUT_MARKS[ConversationUtil.getCommunicationTimeoutType(conversation, isWaiting, unReplyTime)];
  });
  if (!mark) return null;
  return (
    <View style={styles.mark}>
      <ImIcon name={mark} size={16} />
    </View>
  );
}

function ServiceLine({ entity }: Props) {
  // The first member of that type counts. The list may be missing, in which case there is no name.
  const inCharge = entity.groupMemberList?.find(it => it.type === IN_CHARGE);
  // Staff do not see their own name on chats they are in charge of, only that of a colleague.
  const name = inCharge?.userId === imContext.userId ? null : inCharge?.userName;
  // Empty parts are dropped before joining: stage "A" and name "B" give "A | B", stage "A" alone
  // gives "A", and with neither the tag disappears. A type that `SCHEMES` lacks falls back to
  // `none`. The `!!` matters because a bare 0 inside a `View` is an error in React Native.
  return (
    <View style={styles.tags}>
      <Tag text={entity.categoryName} scheme={SCHEMES[entity.type ?? 0] ?? none} style={styles.category} />
      <Tag text={[entity.serviceStageName, name].filter(Boolean).join(' | ')} scheme={gray} />
      {!!entity.hasEquipment && <ImIcon name={R.libAssetsImIcConversationEquipment} size={20} />}
    </View>
  );
}

function Tag({ text, scheme, style }: { text: string | null; scheme: ColorSystemType; style?: ViewStyle }) {
  const colors = TAG_COLORS[scheme];
  // Without a text or a pair of colours there is no tag, so callers can pass missing values on
  // unchecked.
  if (!text || !colors) return null;
  const [color, backgroundColor] = colors;
  return (
    <View style={[styles.tag, style, { backgroundColor }]}>
      <Text numberOfLines={1} style={[styles.tagText, { color }]}>
        {text}
      </Text>
    </View>
  );
}

/**
 * The category keeps its width, up to 45% of the line, so it is the second tag that shrinks when
 * space runs out. The row has padding instead of a fixed height, since the line of tags is
 * optional. The mark is positioned absolutely and takes no space from the row.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12), padding: w(16) },
  texts: { flex: 1, gap: w(4), paddingTop: w(5) },
  end: { alignItems: 'flex-end', gap: w(8), paddingTop: w(7) },
  mark: { position: 'absolute', top: w(4), left: w(4) },
  tags: { flexDirection: 'row', alignItems: 'center', gap: w(8), marginTop: w(1) },
  tag: { flexShrink: 1, paddingHorizontal: w(6), paddingVertical: w(5), borderRadius: w(3) },
  category: { flexShrink: 0, maxWidth: '45%' },
  tagText: { fontSize: sp(10), lineHeight: sp(12), fontWeight: FontWeightExt.medium },
}));
