/*
 * Runs a dialog of question and answer with the server behind `ask`, and reports the outcome
 * through `onDone`. Mounting loads the first question; a tap sends the choice, after which either
 * the dialog is done or the next question loads. Both paths go through `run`, which turns a failed
 * request into an error result. The caller has to remove the view, since it does not hide itself.
 */
import { useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { keyboard } from '@/platform/input/keyboard';
import { sp, w } from '@/platform/screen';

import type { AskServer } from './ask_server';

/**
 * `id` goes back with the answer. The choices also serve as React keys, so they must differ from
 * each other.
 */
interface Question {
  id: string;
  question: string;
  choices: number[];
}

/**
 * `onDone` without an argument means that the user closed the dialog with no result.
 */
interface Props {
  ask: AskServer;
  onDone: (event?: { validate: string } | { error: string }) => void;
}

/** Takes the focus from the page below, and closes the keyboard, since on phones a `View` cannot have the focus. */
function focus(view: View | null) {
  if (view) keyboard.dismiss();
  view?.focus();
}

/** Shows a small sum with possible answers. After a wrong answer it shows another one. */
export function CaptchaView({ ask, onDone }: Props) {
  const [question, setQuestion] = useState<Question | null>(null);
  const [hasFailed, setHasFailed] = useState(false);

  // Its identity depends on `onDone`, and the effect below depends on it: an `onDone` that changes
  // between renders would load a new question each time.
  const run = useCallback(
    (task: () => Promise<void>) => void task().catch(error => onDone({ error: String(error) })),
    [onDone],
  );
  const next = useCallback(async () => setQuestion(await ask<Question>('question')), [ask]);
  useEffect(() => run(next), [run, next]);

  const answer = async (choice: number) => {
    const { id } = question!;
    // Takes the buttons away until the next question has loaded, and shows an ellipsis instead.
    setQuestion(null);
    const { validate } = await ask<{ validate: string | null }>('answer', { id, choice });
    if (validate) return onDone({ validate });
    // Not reset later, so the failure text stays while further questions are shown.
    setHasFailed(true);
    await next();
  };

  return (
    <View style={styles.page}>
      <View
        ref={focus}
        tabIndex={-1}
        role="dialog"
        aria-modal
        aria-label="安全验证"
        style={[styles.card, { width: w(280), padding: w(20), gap: w(20), borderRadius: w(12) }]}
      >
        <View style={styles.row}>
          <Text accessibilityLiveRegion="polite" style={{ fontSize: sp(14), color: '#666666' }}>
            {hasFailed ? '验证失败，请再试一次' : '请完成安全验证'}
          </Text>
          <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={() => onDone()}>
            <Text style={{ fontSize: sp(16), color: '#666666' }}>✕</Text>
          </Pressable>
        </View>
        <Text style={[styles.question, { fontSize: sp(24) }]}>{question?.question ?? '…'}</Text>
        <View style={[styles.row, { gap: w(12), height: w(44) }]}>
          {question?.choices.map(choice => (
            <Pressable
              key={choice}
              accessibilityRole="button"
              style={[styles.choice, { borderRadius: w(6) }]}
              onPress={() => run(() => answer(choice))}
            >
              <Text style={{ fontSize: sp(16), color: '#FFFFFF' }}>{choice}</Text>
            </Pressable>
          ))}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#00000066' },
  card: { backgroundColor: '#FFFFFF', outlineWidth: 0, outlineStyle: 'solid' },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  question: { textAlign: 'center', color: '#111111', fontVariant: ['tabular-nums'] },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#35C4C4' },
});
