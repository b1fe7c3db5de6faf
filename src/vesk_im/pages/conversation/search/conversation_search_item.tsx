/*
 * Renders one search result as an avatar and a name in which each occurrence of the keyword is
 * coloured. The keyword comes from the page's view model, so the item has to be rendered below the
 * provider of `ConversationSearchViewModel`.
 */
import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { useModel } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { ConversationAvatarWidget } from '../row/conversation_avatar_widget';
import type { RowProps } from '../row/conversation_item';
import { ConversationNameWidget } from '../row/row_texts';
import { ConversationSearchViewModel } from './conversation_search_view_model';

/** A chat that was found, with the keyword highlighted in its name. */
export function ConversationSearchItem({ entity, onTap }: RowProps) {
  const { searchKeyWord } = useModel(ConversationSearchViewModel);
  // Splitting removes the keyword, and the loop below puts it back before every piece but the
  // first. "abcab" with the keyword "ab" gives "", "c" and "", which is drawn as "ab", "c", "ab".
  // An empty keyword would split the name into single characters, so it is handled apart. The
  // match is case-sensitive; a name without one stays whole.
  const pieces = searchKeyWord ? entity.showName.split(searchKeyWord) : [entity.showName];
  return (
    <ItemTapWidget onTap={() => onTap(entity)}>
      <View style={styles.row}>
        <ConversationAvatarWidget entity={entity} />
        <View style={styles.name}>
          <ConversationNameWidget entity={entity}>
            {pieces.map((piece, index) => (
              <Fragment key={index}>
                {index > 0 && <Text style={{ color: imContext.primaryColor }}>{searchKeyWord}</Text>}
                {piece}
              </Fragment>
            ))}
          </ConversationNameWidget>
        </View>
      </View>
    </ItemTapWidget>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(12), height: w(68), paddingHorizontal: w(16) },
  name: { flex: 1 },
}));
