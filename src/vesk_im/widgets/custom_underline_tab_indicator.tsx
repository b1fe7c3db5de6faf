import type { Route, TabBarIndicatorProps } from 'react-native-tab-view';

import { VeskCustomUnderlineTabIndicator } from '@/vesk_base/widgets/tabs/vesk_tab_bar';

/** The line's length without its round ends. */
const LENGTH = 18;

interface Props<T extends Route> extends TabBarIndicatorProps<T> {
  color: string;
  thickness: number;
  /** The distance from the bottom of the tab. */
  bottomInset?: number;
}

/** For `renderIndicator`: a short line with round ends below the selected tab. */
export const CustomUnderlineTabIndicator = <T extends Route>({ bottomInset = 0, ...props }: Props<T>) => (
  <VeskCustomUnderlineTabIndicator
    {...props}
    lineWidth={LENGTH + props.thickness}
    radius={props.thickness / 2}
    style={[props.style, { bottom: Math.max(bottomInset + 1 - props.thickness / 2, 0) }]}
  />
);
