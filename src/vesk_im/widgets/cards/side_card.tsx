import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { ImConversationAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

import { type CusMsgTemplateSideCardEntity, TemplateAction } from '../../entity/chat/template_card_entities';
import { imContext } from '../../im_context';
import { UrlUtil } from '../../utils/url_util';
import { CardPicture } from './card_picture';

interface Props {
  card: CusMsgTemplateSideCardEntity;
  onClick: (action: TemplateAction) => void;
}

/** An icon with a few lines of text, and below them the actions that are available in this app. */
export function SideCard({ card, onClick }: Props) {
  const { title, description, labels, cardAction } = card;
  const actions = card.actions?.filter(it => it.isAvailable) ?? [];
  return (
    <View style={styles.card}>
      <Pressable
        disabled={!cardAction}
        style={[styles.body, !labels?.length && styles.centred]}
        onPress={() => cardAction && onClick(TemplateAction.fromJson(cardAction.toJson()))}
      >
        <Icon card={card} />
        <View style={styles.texts}>
          <View style={styles.titleRow}>
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            {!!description && (
              <Text numberOfLines={1} style={styles.description}>
                {description}
              </Text>
            )}
          </View>
          {labels?.map(({ label, value }, index) => (
            <Text key={index} numberOfLines={2} style={[styles.label, index > 0 && styles.nextLabel]}>
              {label}
              {value}
            </Text>
          ))}
        </View>
      </Pressable>
      {actions.length > 0 && (
        <View style={styles.buttons}>
          {actions
            .filter(it => it.title)
            .map((action, index) => (
              <Pressable
                key={index}
                accessibilityRole="button"
                style={[styles.button, index > 0 && styles.nextButton]}
                onPress={() => onClick(action)}
              >
                <Text style={[styles.buttonText, action === actions.at(-1) && styles.mainText]}>
                  {action.title}
                </Text>
              </Pressable>
            ))}
        </View>
      )}
    </View>
  );
}

function Icon({ card: { cusIconParams, isLocalIcon, iconUrl } }: Pick<Props, 'card'>) {
  const size = { width: w(36), height: w(36) };
  if (cusIconParams?.length)
    return <ImConversationAvatarWidget {...size} avatarList={cusIconParams.map(UrlUtil.webAddress)} />;
  if (isLocalIcon && iconUrl)
    return ImageUtil.loadAssetImage(iconUrl, { ...size, fit: 'cover', package: 'vesk_im' });
  return <CardPicture url={iconUrl} size={36} radius={6} />;
}

const styles = scaledStyles(() => ({
  card: { width: w(320), maxWidth: '100%', borderRadius: w(8), backgroundColor: AppColors.white },
  body: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12), padding: w(16) },
  centred: { alignItems: 'center' },
  texts: { flex: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: w(12) },
  title: { flex: 1, color: AppColors.black11, fontSize: sp(14), fontWeight: FontWeightExt.medium },
  description: { maxWidth: '50%', color: AppColors.greyBB, fontSize: sp(12) },
  label: { marginTop: w(4), color: AppColors.grey99, fontSize: sp(13), lineHeight: sp(13 * 1.4) },
  nextLabel: { marginTop: w(12) },
  buttons: { flexDirection: 'row', borderTopWidth: 0.5, borderTopColor: AppColors.greyF7 },
  button: { flex: 1, height: w(42), alignItems: 'center', justifyContent: 'center' },
  nextButton: { borderLeftWidth: 0.5, borderLeftColor: '#F2F2F2' },
  buttonText: { color: AppColors.black11, fontSize: sp(14) },
  mainText: { color: imContext.primaryColor, fontWeight: FontWeightExt.medium },
}));
