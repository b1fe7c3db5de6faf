/*
 * Plays the app's looping loading animation in a square, 40 wide unless told otherwise, from a
 * primary-coloured or a white asset.
 */
import { R } from '../../res/r';
import { SvgaLoop } from '../pictures/svga_view';

interface Props {
  isPrimaryColor: boolean;
  size?: number;
}

/** The app's loading animation. */
export const RefreshHeaderWidget = ({ isPrimaryColor, size = 40 }: Props) => (
  <SvgaLoop
    path={isPrimaryColor ? R.assetsRefreshRefreshHeaderPrimary : R.assetsRefreshRefreshHeaderWhite}
    package="vesk_base"
    width={size}
    height={size}
  />
);
