import RenderHTML, { HTMLContentModel, HTMLElementModel, type RenderersProps } from '@native-html/render';
import { useMemo } from 'react';
import { PixelRatio, useWindowDimensions, View } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { withBrowserLayout } from './editors_html';
import { LINE_HEIGHT } from './editors_styles';
import { TextPicture } from './text_picture';

const MARGIN = 16;
/** Pictures are requested as wide as the screen, but at most this many pixels. */
const WIDEST = 1440;

const OWN_ELEMENTS = {
  custom_tag: HTMLElementModel.fromCustomModel({
    tagName: 'custom_tag',
    contentModel: HTMLContentModel.block,
  }),
};

/** The system's font size does not change these texts, as everywhere in the app. */
const TEXT_PROPS = { allowFontScaling: false };

const OWN_RENDERERS = { img: TextPicture };

/** Links in the text do nothing: without `onPress`, a tap would open them. */
const RENDERERS: Partial<RenderersProps> = {
  a: { onPress: (_event, url) => LogUtil.v(`Opening ${url}...`) },
};

/** The description of a case. Designers write it as HTML; native views render it, so no script in it runs. */
export function CaseDescription({ html }: { html: string }) {
  const { width } = useWindowDimensions();
  const source = useMemo(() => ({ html }), [html]);
  const pixels = Math.min(PixelRatio.getPixelSizeForLayoutSize(width), WIDEST);
  const column = width - 2 * w(MARGIN);
  const domVisitors = useMemo(() => withBrowserLayout(pixels, column), [pixels, column]);
  if (!html) return null;
  return (
    <View style={styles.place}>
      <RenderHTML
        source={source}
        contentWidth={column}
        baseStyle={styles.text}
        defaultTextProps={TEXT_PROPS}
        customHTMLElementModels={OWN_ELEMENTS}
        renderers={OWN_RENDERERS}
        renderersProps={RENDERERS}
        domVisitors={domVisitors}
        enableExperimentalMarginCollapsing
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  place: { marginTop: w(4), marginBottom: w(16), marginHorizontal: w(MARGIN), overflow: 'hidden' },
  text: { fontSize: w(14), lineHeight: w(14) * LINE_HEIGHT, color: AppColors.grey33 },
}));
