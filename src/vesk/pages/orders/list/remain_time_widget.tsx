import { Fragment, useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { twoDigits } from '@/platform/two_digits';
import { AppColors } from '@/vesk_base/res/app_colors';

const SECOND = 1000;

interface Props {
  /** Milliseconds left at mount. Later changes are ignored; give the widget another `key` instead. */
  remainTime: number;
  /** The numbers are red while fewer milliseconds than this are left. */
  warningTime: number;
  /** Called once, a second after the countdown has reached zero. */
  onTimeOut?: () => void;
}

/** Counts hours, minutes and seconds down. */
export function RemainTimeWidget({ remainTime, warningTime, onTimeOut }: Props) {
  const [first] = useState(remainTime);
  const [left, setLeft] = useState(first);
  const timeOut = useEffectEvent(() => onTimeOut?.());

  useEffect(() => {
    const start = Date.now();
    const timer = setInterval(() => {
      // Calculated from the clock, because timers are suspended while the app is in the background.
      const rest = first - Math.round((Date.now() - start) / SECOND) * SECOND;
      setLeft(Math.max(rest, 0));
      if (rest >= 0) return;
      clearInterval(timer);
      timeOut();
    }, SECOND);
    return () => clearInterval(timer);
  }, [first]);

  const seconds = Math.floor(left / SECOND);
  const numbers = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  const isWarning = left < warningTime;
  const text = [styles.text, isWarning && styles.warningText];
  return (
    <View role="timer" style={styles.row}>
      {numbers.map((number, index) => (
        <Fragment key={index}>
          {index > 0 && <Text style={text}>:</Text>}
          <View style={[styles.block, isWarning && styles.warningBlock]}>
            <Text style={text}>{twoDigits(number)}</Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: w(3) },
  block: {
    minWidth: w(18),
    height: w(18),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(2),
    backgroundColor: '#E4E6E6',
  },
  warningBlock: { backgroundColor: '#FAEFF2' },
  text: { color: AppColors.grey33, fontSize: sp(12), fontVariant: ['tabular-nums'] },
  warningText: { color: '#E73900' },
}));
