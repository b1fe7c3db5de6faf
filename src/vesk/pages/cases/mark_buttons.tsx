import type { ReactNode } from 'react';
import { Pressable, type StyleProp, Text, type TextStyle, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import type { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { whenSignedIn } from '../../utils/when_signed_in';
import { Icon, TwoStateIcon } from '../../widgets/icon';
import type { CaseMarks } from './case_marks';

export interface MarksProps {
  marks: CaseMarks;
  /** The view model that notifies its listeners when `marks` have changed. */
  model: ViewStateModel;
}

/** The pictures of the buttons, and their sizes. */
export interface ButtonLook {
  like: [off: string, on: string];
  collection: [off: string, on: string];
  comment: string;
  sizes: { like: number; collection: number; comment: number };
  text: () => StyleProp<TextStyle>;
}

const OVER_A_PICTURE: ButtonLook = {
  like: [R.assetsImagesHomeIcVrUnlike, R.assetsImagesHomeIcVrLike],
  collection: [R.assetsImagesHomeIcVrUncollection, R.assetsImagesHomeIcVrCollection],
  comment: R.assetsImagesHomeIconVideoComment,
  sizes: { like: 34, collection: 36, comment: 36 },
  text: () => styles.count,
};

export const OVER_A_VIDEO: ButtonLook = {
  ...OVER_A_PICTURE,
  like: [R.assetsImagesHomeIcUnlike, R.assetsImagesHomeIcLike],
  collection: [R.assetsImagesHomeIcUnsave, R.assetsImagesHomeIcSave],
  sizes: { like: 34, collection: 34, comment: 36 },
};

/** White text that is readable on a light picture too. */
export const ON_A_PICTURE = {
  color: AppColors.white,
  textShadowColor: '#00000099',
  textShadowOffset: { width: 0, height: 0.5 },
  textShadowRadius: 2,
};

type ButtonProps = MarksProps & { look?: ButtonLook };

export function LikeButton({ marks, model, look = OVER_A_PICTURE }: ButtonProps) {
  const isLike = useSelector(model, () => marks.values.isLike);
  return (
    <CounterButton
      name={isLike ? '已点赞' : '点赞'}
      count={useSelector(model, () => marks.values.likeCount)}
      images={look.like}
      isOn={isLike}
      size={look.sizes.like}
      textStyle={look.text()}
      onPress={() => whenSignedIn(() => marks.toggleLike())}
    />
  );
}

export function CollectionButton({ marks, model, look = OVER_A_PICTURE }: ButtonProps) {
  const isCollection = useSelector(model, () => marks.values.isCollection);
  return (
    <CounterButton
      name={isCollection ? '已收藏' : '收藏'}
      count={useSelector(model, () => marks.values.collectionCount)}
      images={look.collection}
      isOn={isCollection}
      size={look.sizes.collection}
      textStyle={look.text()}
      onPress={() => whenSignedIn(() => marks.toggleCollection())}
    />
  );
}

export function CommentButton({
  marks,
  model,
  look = OVER_A_PICTURE,
  onPress,
}: ButtonProps & { onPress: () => void }) {
  return (
    <CounterButton
      name="评论"
      count={useSelector(model, () => marks.values.commentCount)}
      images={[look.comment]}
      size={look.sizes.comment}
      textStyle={look.text()}
      onPress={onPress}
    />
  );
}

interface CounterProps {
  name: string;
  count: number;
  /** `on` is shown if the user has liked or collected the case. The comment button has no such picture. */
  images: [off: string, on?: string];
  isOn?: boolean;
  size: number;
  textStyle: StyleProp<TextStyle>;
  onPress: () => void;
}

function CounterButton({
  name,
  count,
  images: [off, on],
  isOn = false,
  size,
  textStyle,
  onPress,
}: CounterProps) {
  const number = CommonUtil.transCommentNum(count);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name} ${number}`}
      hitSlop={w(7)}
      style={styles.button}
      onPress={onPress}
    >
      {on ? <TwoStateIcon {...{ off, on, isOn, size }} /> : <Icon name={off} size={size} />}
      <Text style={textStyle}>{number}</Text>
    </Pressable>
  );
}

/** The author's avatar, above the buttons that lie over a picture. */
export const AuthorButton = ({ avatar, onPress }: { avatar: string | null; onPress: () => void }) => (
  <Pressable accessibilityRole="button" accessibilityLabel="作者主页" style={styles.author} onPress={onPress}>
    {NetworkImageUtil.loadNetworkImage(avatar, {
      useOriginImg: false,
      scaleType: ScaleType.scaleByWidth,
      targetWidth: 180,
    })}
  </Pressable>
);

export const ButtonColumn = ({ children }: { children: ReactNode }) => (
  <View style={styles.column}>{children}</View>
);

const styles = scaledStyles(() => ({
  column: { alignItems: 'center', gap: w(15), pointerEvents: 'box-none' },
  button: { alignItems: 'center' },
  count: { ...ON_A_PICTURE, fontSize: sp(13) },
  author: {
    width: w(46),
    height: w(46),
    marginBottom: w(5),
    overflow: 'hidden',
    borderWidth: w(1),
    borderColor: AppColors.white,
    borderRadius: w(16),
    backgroundColor: AppColors.white,
  },
}));
