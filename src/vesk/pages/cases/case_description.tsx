import RenderHTML, { HTMLContentModel, HTMLElementModel, type RenderersProps } from '@native-html/render';
import { useMemo } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

const MARGIN = 16;

const OWN_ELEMENTS = {
  custom_tag: HTMLElementModel.fromCustomModel({
    tagName: 'custom_tag',
    contentModel: HTMLContentModel.block,
  }),
};

/** As the app's own texts, these keep their size whatever font the system is set to. */
const TEXT_PROPS = { allowFontScaling: false };

/** Links lead nowhere. */
const RENDERERS: Partial<RenderersProps> = {
  a: { onPress: (_event, url) => LogUtil.v(`Opening ${url}...`) },
};

/** The text of a case. Designers write it as HTML, so it is drawn with the app's own views and nothing in it runs. */
export function CaseDescription({ html }: { html: string }) {
  const { width } = useWindowDimensions();
  const source = useMemo(() => ({ html }), [html]);
  if (!html) return null;
  return (
    <View style={styles.place}>
      <RenderHTML
        source={source}
        contentWidth={width - 2 * w(MARGIN)}
        baseStyle={styles.text}
        defaultTextProps={TEXT_PROPS}
        customHTMLElementModels={OWN_ELEMENTS}
        renderersProps={RENDERERS}
        enableExperimentalMarginCollapsing
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  place: { marginTop: w(4), marginBottom: w(16), marginHorizontal: w(MARGIN), overflow: 'hidden' },
  text: { fontSize: w(14), lineHeight: w(14) * 1.7, color: AppColors.grey33 },
}));
