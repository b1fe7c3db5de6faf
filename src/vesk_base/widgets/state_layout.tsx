/*
 * Shows a picture or a spinner with a line of text below it, in place of a page's content. The
 * state selects the defaults from one table. Callers can replace the text in each state, but the
 * picture only in the empty one.
 */
import type { ReactNode } from 'react';
import { Text, type TextStyle, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../res/app_colors';
import { R } from '../res/r';
import { ImageUtil } from '../utils/image_util';
import { Spinner } from './loading/spinner';

export enum StateType {
  loading = 'loading',
  empty = 'empty',
  error = 'error',
  networkError = 'network_error',
}

interface StateLayoutProps {
  type: StateType;
  hintText?: string;
  textStyle?: TextStyle;
  /** Replaces the picture of the empty state. */
  emptyChild?: ReactNode;
  emptyImage?: string;
  imagePackage?: string;
}

/**
 * The image is null only for the loading state, where `Picture` returns a spinner before it reads
 * this table.
 */
const DEFAULTS = {
  [StateType.loading]: { image: null, hint: '' },
  [StateType.empty]: { image: R.libAssetsStateEmptyNoData, hint: '暂无数据' },
  [StateType.error]: { image: R.libAssetsStateEmptyError, hint: '网络连接异常，请稍后再试' },
  [StateType.networkError]: { image: R.libAssetsStateEmptyNetworkError, hint: '网络连接失败' },
};

/** A loading, empty or error view that a page shows by itself, without a `pageStatusFactory`. */
export function StateLayout({ type, hintText, textStyle, ...props }: StateLayoutProps) {
  // Only a missing `hintText` falls back to the default, so a caller can pass an empty string to
  // show no text.
  const hint = hintText ?? DEFAULTS[type].hint;
  return (
    <View style={styles.layout}>
      <Picture type={type} {...props} />
      {!!hint && <Text style={[styles.hint, textStyle]}>{hint}</Text>}
    </View>
  );
}

/**
 * In the empty state, `emptyChild` wins over `emptyImage`, which wins over the default picture.
 * The error states ignore all three, and also `imagePackage`: their pictures come from
 * 'vesk_base'.
 */
function Picture({ type, emptyChild, emptyImage, imagePackage = 'vesk_base' }: StateLayoutProps) {
  if (type === StateType.loading) return <Spinner mark="dot" size={w(64)} color="#9E9E9E" turn={1200} />;
  if (type === StateType.empty && emptyChild) return emptyChild;
  const isOwn = type === StateType.empty && emptyImage !== undefined;
  // The assertion holds because the loading state, the only one without an image, has returned
  // above.
  return ImageUtil.loadAssetImage(isOwn ? emptyImage : DEFAULTS[type].image!, {
    width: w(180),
    height: w(180),
    package: type === StateType.empty ? imagePackage : 'vesk_base',
  });
}

const styles = scaledStyles(() => ({
  layout: { marginHorizontal: w(15), flex: 1, alignItems: 'center', justifyContent: 'center' },
  hint: { marginTop: w(20), color: AppColors.grey33, fontSize: sp(16), textAlign: 'center' },
}));
