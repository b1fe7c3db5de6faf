/*
 * Draws a small line icon as SVG, looked up by name in a table of paths that also defines the
 * names allowed.
 */
import { Path, Svg } from 'react-native-svg';

const LINES = {
  arrowUp: 'M12 20V5M5.5 11.5L12 5l6.5 6.5',
  arrows: 'M20 11.5A8 8 0 0 0 5.6 7.2M4 12.5a8 8 0 0 0 14.4 4.3M5.2 2.8v4.6h4.6M18.8 21.2v-4.6h-4.6',
  check: 'M4.5 12.8l5 5L19.5 7',
  cross: 'M6 6l12 12M18 6L6 18',
  error: 'M12 3a9 9 0 1 0 0 18a9 9 0 1 0 0-18M12 7.5v5.5M12 16.4v.1',
};

interface Props {
  name: keyof typeof LINES;
  size: number;
  color: string;
}

/**
 * The stroke scales with the 24-unit box: at size 15, it is 1.25 wide.
 */
export const RefreshIcon = ({ name, size, color }: Props) => (
  <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
    <Path
      d={LINES[name]}
      stroke={color}
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  </Svg>
);
