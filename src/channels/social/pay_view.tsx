import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { overlay } from '@/platform/view/overlay_host';

import { Refusal } from '../ask_server';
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

/** Asks for the bill; with `isConfirmed` it is paid. */
type AskForBill = (isConfirmed: boolean) => Promise<Bill>;

/** Stands for WeChat, which asks the user for the money. Answers null when she just goes back to the app. */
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
      style={[styles.page, { padding: w(24), gap: w(12) }]}
    >
      <Text accessibilityRole="header" style={[styles.title, { fontSize: sp(20) }]}>
        {step === 'paid' ? '支付成功' : '微信支付'}
      </Text>
      {bill && (
        <View style={[styles.bill, { gap: w(8), paddingVertical: w(24) }]}>
          <Text style={{ fontSize: sp(14), color: '#666666' }}>{bill.merchant}</Text>
          <Text style={{ fontSize: sp(14), color: '#666666' }}>{bill.title}</Text>
          <Text style={[styles.title, { fontSize: sp(36) }]}>{`¥${bill.amount}`}</Text>
        </View>
      )}
      {!!fault && <Text style={{ fontSize: sp(14), color: '#FA5151' }}>{fault}</Text>}
      {fault ? (
        <Choice text="返回商家" color="#999999" onPress={() => onDone({ code: FAILED, text: fault })} />
      ) : step === 'paid' ? (
        <Choice text="完成" color="#07C160" onPress={() => onDone({ code: 0, text: '' })} />
      ) : (
        bill &&
        step === 'open' && (
          <>
            <Choice text="立即支付" color="#07C160" onPress={pay} />
            <Choice text="用零钱支付" color="#FA9D3B" onPress={() => setFault('零钱余额不足')} />
            <Choice text="取消支付" color="#999999" onPress={() => onDone({ code: CANCELLED, text: '' })} />
          </>
        )
      )}
      <Choice text="切换回应用" color="#576B95" onPress={() => onDone(null)} />
    </View>
  );
}

const Choice = (props: Parameters<typeof Button>[0]) => (
  <View style={styles.choice}>
    <Button {...props} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: '#FFFFFF' },
  title: { fontWeight: '600', color: '#111111', textAlign: 'center' },
  bill: { alignItems: 'center' },
  choice: { flexDirection: 'row' },
});
