/*
 * Supplies the pieces that surround or cover a web view: a top bar, a floating back button, a
 * loading cover, a progress line and an error screen. They share one view model. The back button,
 * the loading cover and the progress line watch it through `useSelector`, while the top bar and
 * the error screen read its fields directly and rely on their parent to render them again. Taps
 * are only passed on to the parent's callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { DefaultBusyWidget } from '@/vesk_base/widgets/loading/default_busy_widget';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { isDark, VeskAppBar, VeskAppBarBackPressedWidget } from '@/vesk_base/widgets/vesk_app_bar';

import { webModule } from '../web_module';
import type { WebPageViewModel } from './web_page_view_model';

interface BarProps {
  model: WebPageViewModel;
  onBack: () => void;
}

/** The title bar, or only the strip of the status bar in the page's colour. */
export function WebTopBar(props: BarProps & { full: boolean; onClose: () => void }) {
  // Read without `useSelector`, so a new title, colour or `canGoBack` appears here only when the
  // parent renders this bar again.
  const { barColor, canGoBack, title } = props.model;
  const { top } = useSafeAreaInsets();
  // The strip is exactly as high as the top inset. Its icons follow its colour, light on a dark
  // one and dark on a light one, to stay readable.
  if (!props.full)
    return (
      <View style={{ height: top, backgroundColor: barColor }}>
        <StatusBar barStyle={isDark(barColor) ? 'light-content' : 'dark-content'} />
      </View>
    );

  // The buttons come from `leading`, with `isBack` off. Back is there at all times; close joins it
  // only while `canGoBack` is true.
  return (
    <VeskAppBar
      title={title}
      isBack={false}
      showLeading
      leading={
        <View style={styles.row}>
          <BarButton icon={R.libAssetsIcBack} label="返回" onPress={props.onBack} />
          {canGoBack && <BarButton icon={R.libAssetsIcCloseBlack} label="关闭" onPress={props.onClose} />}
        </View>
      }
    />
  );
}

/**
 * The package is fixed, so `icon` has to be a path from the `R` of `vesk_base`, not from this
 * module's own `R`.
 */
const BarButton = (props: { icon: string; label: string; onPress: () => void }) => (
  <VeskAppBarBackPressedWidget
    icon={props.icon}
    label={props.label}
    package="vesk_base"
    width={w(40)}
    height={w(40)}
    color="#777777"
    pressedColor={AppColors.grey33}
    onPressed={props.onPress}
  />
);

/** A back button for pages without the app's title bar, shown while the web page has none of its own. */
export function WebWayBack({ model, onBack, under = 0 }: BarProps & { under?: number }) {
  // `under` becomes the `top` offset as it is, without `w()`, so callers pass a finished layout
  // length.
  const isNeeded = useSelector(model, it => it.needsWayBack);
  if (!isNeeded) return null;
  return (
    <View style={[styles.wayBack, { top: under }]}>
      <BarButton icon={R.libAssetsIcBack} label="返回" onPress={onBack} />
    </View>
  );
}

/** Covers the page until most of it is loaded; appears again only for a retry. */
export function WebLoadingView({ model }: { model: WebPageViewModel }) {
  const isLoading = useSelector(model, it => it.isLoading);
  // Read before the early return because React needs the same hooks in the same order on each
  // render. A retry gets an opaque white cover that hides what lies beneath; a first load shows
  // only the busy widget on a transparent one.
  const isRetrying = useSelector(model, it => it.isRetrying);
  if (!isLoading) return null;
  return (
    <View style={[StyleSheet.absoluteFill, styles.center, isRetrying && styles.white]}>
      <DefaultBusyWidget />
    </View>
  );
}

export function WebProgressBar({ model }: { model: WebPageViewModel }) {
  // A fraction from 0 to 1: 0.35 draws 35% of the width. Only exactly 1 removes the line.
  const progress = useSelector(model, it => it.progress);
  if (progress === 1) return null;
  return (
    <View
      style={[styles.progress, { width: `${progress * 100}%`, backgroundColor: webModule().primaryColor }]}
    />
  );
}

/**
 * Lies over the whole parent in opaque white. With `withTitleBar` false it has no back button of
 * its own, so the way out has to come from elsewhere.
 */
export function WebErrorView(props: BarProps & { withTitleBar: boolean; onRetry: () => void }) {
  return (
    <View style={[StyleSheet.absoluteFill, styles.white]}>
      {props.withTitleBar && (
        <VeskAppBar
          title={props.model.title}
          isBack={false}
          showLeading
          leading={<BarButton icon={R.libAssetsIcBack} label="返回" onPress={props.onBack} />}
        />
      )}
      <CommonPageWrapper
        image={R.libAssetsStateEmptyNetworkError}
        text="网络开小差了，请稍后再试！"
        package="vesk_base"
        onRetry={props.onRetry}
        state={ViewState.error}
      />
    </View>
  );
}

/**
 * `box-none` on `center` lets touches beside the busy widget through to the views beneath, even
 * while the cover is white.
 */
const styles = scaledStyles(() => ({
  progress: { position: 'absolute', height: w(2) },
  row: { flexDirection: 'row', alignItems: 'center' },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  wayBack: { position: 'absolute', left: 0 },
  white: { backgroundColor: AppColors.white },
}));
