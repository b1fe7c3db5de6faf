import { Fragment } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { hLine, vGap, vLine } from '@/vesk_base/res/gaps';

import { TextUtils } from '@/vesk_base/utils/text_utils';
import type {
  CusMsgTemplateSystemCardEntity,
  TemplateAction,
  TemplateLabel,
} from '../../../entity/chat/template_card_entities';

interface Props {
  card: CusMsgTemplateSystemCardEntity;
  onClick: (action: TemplateAction) => void;
}

const BUTTON_HEIGHT = 42;
const LINE = { color: AppColors.greyEE };

/** A notice of the platform. If one of its buttons is for the users of this app, all of them are shown. */
export const SystemCard = ({ card: { title, subTitle, labels, actions }, onClick }: Props) => (
  <View style={styles.card}>
    {!!title && (
      <>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {hLine(0.5, LINE)}
      </>
    )}
    {!!subTitle && <Text style={styles.subTitle}>{TextUtils.breakWord(subTitle)}</Text>}
    {labels?.length ? <LabelRows labels={labels} /> : vGap(16)}
    {actions?.some(it => it.isAvailable) && <Buttons actions={actions} onClick={onClick} />}
  </View>
);

const LabelRows = ({ labels }: { labels: TemplateLabel[] }) => (
  <View style={styles.labels}>
    {labels
      .filter(it => it.value)
      .map(({ label, value }, index) => (
        <View key={index} style={styles.labelRow}>
          {!!label && <Text style={styles.label}>{label}</Text>}
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
  </View>
);

const Buttons = ({ actions, onClick }: { actions: TemplateAction[] } & Pick<Props, 'onClick'>) => (
  <>
    {hLine(0.5, LINE)}
    <View style={styles.buttons}>
      {actions
        .filter(it => it.title)
        .map((action, index) => (
          <Fragment key={index}>
            {index > 0 && vLine(0.5, LINE.color, w(BUTTON_HEIGHT))}
            <Pressable accessibilityRole="button" style={styles.button} onPress={() => onClick(action)}>
              <Text style={styles.buttonText}>{action.title}</Text>
            </Pressable>
          </Fragment>
        ))}
    </View>
  </>
);

const styles = scaledStyles(() => ({
  card: {
    marginHorizontal: w(16),
    marginVertical: w(4),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  title: {
    paddingHorizontal: w(16),
    paddingVertical: w(12),
    color: AppColors.black11,
    fontSize: sp(14),
    fontWeight: FontWeightExt.medium,
  },
  subTitle: { paddingHorizontal: w(16), paddingTop: w(16), color: AppColors.grey33, fontSize: sp(14) },
  labels: { gap: w(12), paddingHorizontal: w(16), paddingTop: w(12), paddingBottom: w(16) },
  labelRow: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12) },
  label: { flexShrink: 0, color: AppColors.grey99, fontSize: sp(12), lineHeight: sp(12) * 1.4 },
  value: {
    flex: 1,
    minWidth: 0,
    color: AppColors.grey33,
    fontSize: sp(12),
    fontWeight: FontWeightExt.medium,
    lineHeight: sp(12) * 1.4,
  },
  buttons: { flexDirection: 'row' },
  button: { flex: 1, height: w(BUTTON_HEIGHT), alignItems: 'center', justifyContent: 'center' },
  buttonText: { color: AppColors.theme, fontSize: sp(14), fontWeight: FontWeightExt.medium },
}));
