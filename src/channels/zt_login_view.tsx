/*
 * Draws the sign-in form and hands its result to `onDone` once. Both requests, for the SMS code
 * and for the login, go through `run`, which blocks a second request and turns the outcome into
 * the notice under the fields. A successful login leaves through `onDone` with the user's data,
 * the close button with null; a failed request keeps the view open for another try.
 */
import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

import { safeArea } from '@/platform/view/safe_area';

import { type AskServer, Refusal } from './ask_server';
import { fitted } from './low_frame';
import type { ZtLoginInfo } from './zt_login';

interface Props {
  ask: AskServer;
  /**
   * Null means closed without signing in. The caller removes the view; nothing here hides it.
   */
  onDone: (info: ZtLoginInfo | null) => void;
}

/** Signs in with a phone number and an SMS code. Low enough to stay above the keyboard of a small iPhone. */
export function SignInView({ ask, onDone }: Props) {
  // Digits only, without the country code: "+86 100 0000 0000" becomes "8610000000000" and then
  // "10000000000". A leading 86 stays unless exactly 11 digits starting with 1 follow it.
  const [phone, setPhone] = useState('');
  // Digits only. Twelve digits are cut to the last six, so "111111222222" becomes "222222"; other
  // lengths stay as typed.
  const [code, setCode] = useState('');
  const [notice, setNotice] = useState('');
  const [busy, setBusy] = useState(false);

  /** Runs one task at a time, and shows its result or error. */
  const run = async (task: () => Promise<string>) => {
    // Needed besides the disabled login button: the keyboard's submit key and the button for the
    // code stay active during a request.
    if (busy) return;
    setBusy(true);
    // A refusal carries a text meant for the user; other errors get the general network message.
    const explain = (error: unknown) => (error instanceof Refusal ? error.message : '网络异常，请稍后重试');
    // Errors are turned into text here, so the next line also runs after a failure and the form
    // can be used again.
    setNotice(await task().catch(explain));
    setBusy(false);
  };

  const sendCode = async () => (await ask<{ text: string }>('sendCode', { phone })).text;

  const signIn = async () => {
    // Reached only with an accepted login; a rejection skips `onDone` and ends up as the notice.
    onDone(await ask<ZtLoginInfo>('login', { phone, code }));
    return '';
  };

  const field = { height: fitted(56), fontSize: fitted(17) };
  // Takes precedence over the general `padding`, so only the top edge gets the safe area's extra
  // space.
  const paddingTop = fitted(12) + safeArea.top;
  return (
    <View accessibilityViewIsModal style={[styles.page, { padding: fitted(24), paddingTop }]}>
      <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={() => onDone(null)}>
        <Text style={{ fontSize: fitted(22), color: '#666666' }}>✕</Text>
      </Pressable>
      <Image
        source={require('../../assets/images/splash/splash_logo.png')}
        style={{ width: fitted(56), height: fitted(56), marginTop: fitted(8), borderRadius: fitted(12) }}
      />
      <Text
        accessibilityRole="header"
        style={[styles.title, { fontSize: fitted(24), marginTop: fitted(16), marginBottom: fitted(16) }]}
      >
        手机号登录
      </Text>
      <TextInput
        style={[styles.field, styles.line, field]}
        placeholder="手机号"
        placeholderTextColor="#BBBBBB"
        accessibilityLabel="手机号"
        autoFocus
        inputMode="tel"
        autoComplete="tel"
        value={phone}
        // Autofill adds spaces and the country code.
        onChangeText={it => setPhone(it.replace(/\D/g, '').replace(/^86(?=1\d{10}$)/, ''))}
      />
      <View style={[styles.row, styles.line, { marginTop: fitted(8) }]}>
        <TextInput
          style={[styles.field, styles.grow, field]}
          placeholder="验证码"
          placeholderTextColor="#BBBBBB"
          accessibilityLabel="验证码"
          inputMode="numeric"
          autoComplete="one-time-code"
          value={code}
          // Autofill appends the code of a second SMS to the first one.
          onChangeText={it => setCode(it.replace(/\D/g, '').replace(/^\d{6}(?=\d{6}$)/, ''))}
          onSubmitEditing={() => void run(signIn)}
        />
        <Pressable
          accessibilityRole="button"
          style={{ padding: fitted(12) }}
          onPress={() => void run(sendCode)}
        >
          <Text style={[styles.accent, { fontSize: fitted(14) }]}>获取验证码</Text>
        </Pressable>
      </View>
      <Text
        accessibilityLiveRegion="polite"
        style={{ fontSize: fitted(13), color: '#666666', height: fitted(40), paddingTop: fitted(8) }}
      >
        {notice}
      </Text>
      <Pressable
        accessibilityRole="button"
        disabled={busy}
        style={[styles.button, { height: fitted(48), borderRadius: fitted(24), opacity: busy ? 0.5 : 1 }]}
        onPress={() => void run(signIn)}
      >
        <Text style={{ fontSize: fitted(16), color: '#FFFFFF' }}>登录</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#FFFFFF' },
  title: { fontWeight: '600', color: '#111111' },
  field: { color: '#111111', outlineWidth: 0, outlineStyle: 'solid' },
  line: { borderBottomWidth: 1, borderBottomColor: '#E5E7E9' },
  row: { flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  accent: { color: '#35C4C4' },
  button: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#35C4C4' },
});
