import { useEffect, useEffectEvent, useReducer, useState } from 'react';
import { Text, View } from 'react-native';

import { onReturn } from '@/platform/app/on_return';
import { scaledStyles, sp, w } from '@/platform/screen';
import { twoDigits } from '@/platform/two_digits';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../res/theme/app_theme';

const DAY = 24 * 3600;

const secondsUntil = (time: number) => Math.max(Math.ceil((time - Date.now()) / 1000), 0);

/** Returns whether a group buy is still running, and a callback that redraws the component when the countdown ends. */
export function useIsRunning(endDate: number | null): [isRunning: boolean, onEnd: () => void] {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  return [secondsUntil(endDate ?? 0) > 0, redraw];
}

interface Props {
  endDate: number;
  /** Called once, when the countdown reaches zero while it is visible. */
  onEnd: () => void;
}

/** The time left of a group buy: in days, and on the last day as a running clock. */
export const GroupBuyingCountdownWidget = (props: Props) => <Countdown key={props.endDate} {...props} />;

function Countdown({ endDate, onEnd }: Props) {
  const [seconds, setSeconds] = useState(() => secondsUntil(endDate));
  const isTicking = seconds > 0 && seconds < DAY;
  // Reads the clock each time, since timers stop while the app is in the background.
  const tick = useEffectEvent(() => {
    const left = secondsUntil(endDate);
    setSeconds(left);
    if (!left) onEnd();
    return left;
  });
  useEffect(() => {
    if (!isTicking) return;
    const timer = setInterval(() => tick() || clearInterval(timer), 1000);
    return () => clearInterval(timer);
  }, [isTicking]);
  // The number of days may be stale when the app returns to the foreground.
  const countDays = useEffectEvent(() => void (seconds >= DAY && tick()));
  useEffect(() => onReturn(() => countDays()), []);

  return (
    <View style={styles.row}>
      <Text style={styles.label}>距结束</Text>
      {seconds >= DAY ? (
        <>
          <Text style={styles.days}>{Math.floor(seconds / DAY)}</Text>
          <Text style={AppTheme.grey9912}>天</Text>
        </>
      ) : (
        <>
          <Digits value={Math.floor(seconds / 3600)} />
          <Text style={styles.digits}>:</Text>
          <Digits value={Math.floor(seconds / 60) % 60} />
          <Text style={styles.digits}>:</Text>
          <Digits value={seconds % 60} />
        </>
      )}
    </View>
  );
}

const Digits = ({ value }: { value: number }) => (
  <View style={styles.box}>
    <Text style={styles.digits}>{twoDigits(value)}</Text>
  </View>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(2) },
  label: { ...AppTheme.grey9912, marginRight: w(4) },
  days: { color: AppColors.redFF19, fontSize: sp(12) },
  box: {
    width: w(16),
    height: w(16),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(2),
    backgroundColor: '#FFEDED',
  },
  digits: { color: AppColors.redFF19, fontSize: sp(11) },
}));
