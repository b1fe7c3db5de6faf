import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';
import { safeArea } from '@/platform/view/safe_area';

import { Refusal } from '../ask_server';
import { fitted } from '../low_frame';
import { Button } from './share_view';

const FAILED = -1;
const CANCELLED = -2;

interface Bill {
  merchant: string;
  title: string;
  /** In yuan. */
  amount: string;
}

interface Answer {
  code: number;
  text: string;
}

/** Loads the bill, and pays it when `isConfirmed` is true. */
type AskForBill = (isConfirmed: boolean) => Promise<Bill>;

/** Fakes WeChat's payment page. Resolves with null when the user switches back to the app without a result. */
export function askToPay(ask: AskForBill): Promise<Answer | null> {
  return new Promise(resolve => {
    const finish = (answer: Answer | null) => {
      remove();
      resolve(answer);
    };
    const remove = overlay.insert(() => <PayView ask={ask} onDone={finish} />, {
      onBack: () => finish(null),
    });
  });
}

function PayView({ ask, onDone }: { ask: AskForBill; onDone: (answer: Answer | null) => void }) {
  const [bill, setBill] = useState<Bill>();
  const [step, setStep] = useState<'open' | 'paying' | 'paid'>('open');
  const [fault, setFault] = useState('');

  const fail = (error: unknown) =>
    setFault(error instanceof Refusal ? error.message : '网络异常，请稍后重试');
  useEffect(() => {
    ask(false).then(setBill, fail);
  }, [ask]);

  const pay = () => {
    setStep('paying');
    ask(true).then(() => setStep('paid'), fail);
  };

  return (
    <View
      role="dialog"
      aria-modal
      aria-label="微信支付"
      style={[
        styles.page,
        { paddingHorizontal: fitted(32), paddingTop: fitted(16) + safeArea.top, gap: fitted(4) },
      ]}
    >
      <Text accessibilityRole="header" style={[styles.title, { fontSize: fitted(17) }]}>
        {step === 'paid' ? '支付成功' : '微信支付'}
      </Text>
      <View style={[styles.bill, { gap: fitted(8), height: fitted(190), paddingTop: fitted(48) }]}>
        {bill && (
          <>
            <Text style={{ fontSize: fitted(14), color: '#666666' }}>{bill.merchant}</Text>
            <Text style={[styles.title, { fontSize: fitted(40) }]}>{`¥${bill.amount}`}</Text>
            <Text style={{ fontSize: fitted(14), color: '#666666' }}>{bill.title}</Text>
          </>
        )}
      </View>
      <Text style={[styles.fault, { fontSize: fitted(14), height: fitted(40) }]}>{fault}</Text>
      {fault ? (
        <Choice text="返回商家" color="#07C160" onPress={() => onDone({ code: FAILED, text: fault })} />
      ) : step === 'paid' ? (
        <Choice text="完成" color="#07C160" onPress={() => onDone({ code: 0, text: '' })} />
      ) : (
        bill &&
        step === 'open' && (
          <>
            <Choice text="立即支付" color="#07C160" onPress={pay} />
            <TextChoice text="用零钱支付" onPress={() => setFault('零钱余额不足')} />
            <TextChoice text="取消支付" onPress={() => onDone({ code: CANCELLED, text: '' })} />
          </>
        )
      )}
      <TextChoice text="切换回应用" onPress={() => onDone(null)} />
    </View>
  );
}

const TextChoice = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" style={[styles.text, { height: fitted(40) }]} onPress={onPress}>
    <Text style={{ fontSize: fitted(15), color: '#576B95' }}>{text}</Text>
  </Pressable>
);

const Choice = (props: Parameters<typeof Button>[0]) => (
  <View style={styles.choice}>
    <Button {...props} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#FFFFFF' },
  fault: { color: '#FA5151', textAlign: 'center' },
  text: { alignItems: 'center', justifyContent: 'center' },
  title: { fontWeight: '600', color: '#111111', textAlign: 'center' },
  bill: { alignItems: 'center' },
  choice: { flexDirection: 'row' },
});
