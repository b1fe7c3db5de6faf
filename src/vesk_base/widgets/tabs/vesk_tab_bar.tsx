import { type ColorValue, Platform } from 'react-native';
import {
  type Route,
  TabBar,
  TabBarIndicator,
  type TabBarIndicatorProps,
  type TabBarProps,
} from 'react-native-tab-view';

const NO_SHADOW = Platform.select({
  web: { boxShadow: 'none' },
  default: { elevation: 0, shadowOpacity: 0 },
});

/** The tab bar above a `TabView`, without a background and shadow. */
export const VeskTabBar = <T extends Route>({ style, ...props }: TabBarProps<T>) => (
  <TabBar
    pressColor="transparent"
    {...props}
    style={[{ backgroundColor: 'transparent' }, NO_SHADOW, style]}
  />
);

interface UnderlineProps<T extends Route> extends TabBarIndicatorProps<T> {
  color: ColorValue;
  thickness?: number;
  lineWidth?: number;
  radius?: number;
}

/** For `renderIndicator`: a line with a fixed length, centred below the selected tab. */
export const VeskCustomUnderlineTabIndicator = <T extends Route>({
  color,
  thickness = 2,
  lineWidth = 20,
  radius = 0.5,
  style,
  ...props
}: UnderlineProps<T>) => (
  <TabBarIndicator
    {...props}
    style={[
      style,
      {
        width: lineWidth,
        height: thickness,
        marginHorizontal: 'auto',
        borderRadius: radius,
        backgroundColor: color,
      },
    ]}
  />
);
