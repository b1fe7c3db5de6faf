/*
 * Draws a square of fixed size that blurs what is behind it, and treats an empty hint like a
 * missing one: the spoken label falls back to the default and no text is rendered.
 */
import { BlurView } from 'expo-blur';
import { ActivityIndicator, Text } from 'react-native';

import { sp, w } from '@/platform/screen';

/** A small frosted box with a spinner and, if given, a hint. */
export function ProgressDialog({ hintText }: { hintText?: string }) {
  // The hint is clipped if it outgrows the box, since the size is fixed and overflow is hidden.
  return (
    <BlurView
      intensity={40}
      tint="light"
      accessibilityRole="progressbar"
      accessibilityLabel={hintText || '加载中'}
      style={{
        width: w(100),
        height: w(100),
        borderRadius: w(13),
        overflow: 'hidden',
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: '#EDEDEDBF',
      }}
    >
      <ActivityIndicator size={w(28)} color="#8E8E93" />
      {!!hintText && (
        <Text style={{ marginTop: w(12), color: '#666666', fontSize: sp(12), textAlign: 'center' }}>
          {hintText}
        </Text>
      )}
    </BlurView>
  );
}
