import { Pressable, ScrollView, Text } from 'react-native';

import { w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { showDialog, showSheet } from '@/vesk_base/widgets/popups';

export class StartPage extends BaseScaffoldState {
  override buildBody() {
    const entries: [string, () => void][] = [
      ['push', () => void NavigatorUtils.push('/start')],
      ['unknown', () => void NavigatorUtils.push('/nowhere')],
      ['loading', () => (this.showLoading(), void setTimeout(() => this.hideLoading(), 2000))],
      ['dialog', () => void showDialog(close => <Text onPress={() => close()}>DIALOG</Text>)],
      [
        'sheet',
        () =>
          void showSheet(close => (
            <Text style={{ height: 200, backgroundColor: 'white' }} onPress={() => close()}>
              SHEET
            </Text>
          )),
      ],
    ];
    return (
      <ScrollView>
        {entries.map(([title, open]) => (
          <Pressable key={title} onPress={open} style={{ padding: w(16) }}>
            <Text>{title}</Text>
          </Pressable>
        ))}
      </ScrollView>
    );
  }
}
