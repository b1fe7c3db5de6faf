/*
 * Shows folding text, buttons, menus, drawers, a length-limited field, the share panel and a page
 * that fails to draw. The function components keep what was chosen or typed in hook state. Drawers
 * is a class because it opens its overlays through `floatWidget` of BaseState; what an overlay is
 * closed with comes back through `afterPop` and is printed below the buttons. The last sample
 * pushes a route whose content throws.
 */
import { useRef, useState } from 'react';
import { Pressable, Text, type TextProps, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { limitLength } from '@/vesk_base/utils/text_formatters';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { GradientBorderButton } from '@/vesk_base/widgets/buttons/gradient_border_button';
import { DrawerContainer } from '@/vesk_base/widgets/dialogs/drawer_container';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { PopupMenu } from '@/vesk_base/widgets/popup/popup_menu';

import { AnimatedDrawerPackage } from '../../entity/videos/animated_drawer_package';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { AnimateDrawerContainer, DrawerContext } from '../../widgets/animate_drawer_container';
import { ExpandableText } from '../../widgets/expandable_text';
import { ShareWidget } from '../../widgets/share/share_widget';
import { ShowModelBottomWidget } from '../../widgets/show_model_bottom_widget';
import type { GallerySection } from './gallery_section';

/**
 * Forty characters four times over, 160 in all, which is far more than three lines of a phone
 * hold, so the text has to fold.
 */
const LONG_TEXT = '从业十二年，擅长现代简约与新中式风格，注重收纳与采光，完成过三百多套住宅的设计。'.repeat(
  4,
);

/**
 * `style` comes after the spread, so a style passed by the caller has no effect, while a passed
 * accessibilityRole would win over the one here.
 */
const TextButton = (props: TextProps) => (
  <Text accessibilityRole="button" {...props} style={AppTheme.theme16} />
);

function FoldingText({ themeToggle }: { themeToggle: boolean }) {
  // The button swaps the long text for a short one and back. ExpandableText stays mounted
  // meanwhile, so it has to work out anew whether the text needs folding.
  const [text, setText] = useState(LONG_TEXT);
  return (
    <>
      <ExpandableText text={text} maxLines={3} style={AppTheme.grey6613Height16} themeToggle={themeToggle} />
      <TextButton onPress={() => setText(text === LONG_TEXT ? '一行就够。' : LONG_TEXT)}>换一段</TextButton>
    </>
  );
}

function MenuSample({ columns, count }: { columns: number; count: number }) {
  // The menu is placed against this view. The `!` at the press holds because a press can only come
  // from a mounted Pressable, whose ref is set by then.
  const anchor = useRef<View>(null);
  const [chosen, setChosen] = useState('');
  // A count of 2 keeps the first two titles; a count above five would still give five items.
  const items = ['不喜欢此款', '不推荐此类', '太贵了', '看过了', '其他'].slice(0, count).map(title => ({
    image: ImageUtil.loadAssetImage(R.assetsImagesHomeGroupBuyingDislikedIcon, { width: 24, height: 24 }),
    title,
    textStyle: { fontSize: 14, color: AppColors.grey33 },
  }));
  // Made anew on each render. A menu opened before a re-render still reports correctly, because
  // its callback uses nothing but setChosen, which React keeps the same.
  const menu = new PopupMenu({ items, maxColumn: columns, onClickMenu: it => setChosen(it.title) });
  // An odd count puts the button at the right edge and an even one in the middle, so the menu of
  // five shows how a menu behaves near the side of the screen.
  return (
    <Pressable
      ref={anchor}
      accessibilityRole="button"
      style={{ alignSelf: count % 2 ? 'flex-end' : 'center', padding: w(8) }}
      onPress={() => menu.show(anchor.current!)}
    >
      <Text style={AppTheme.theme16}>{`菜单${count} ${chosen}`}</Text>
    </Pressable>
  );
}

class Drawers extends BaseState {
  /**
   * A plain field, not React state: it must be changed inside `this.update`, or the new text would
   * not be drawn.
   */
  private result = '';

  /**
   * This is a sample inside the gallery's page and not a page of its own, so it opts out of
   * observing one.
   */
  override get isPageObserver() {
    return false;
  }

  /**
   * An arrow function held in a field, so it can be passed as onPress without losing `this`. If
   * the sheet closes with null or undefined, the text says that nothing was chosen.
   */
  private readonly chooseText = () =>
    this.floatWidget<string>(
      () => (
        <DrawerContainer>
          <ShowModelBottomWidget options={['相机', '相册']} />
        </DrawerContainer>
      ),
      { afterPop: it => this.update(() => (this.result = it ?? '没有选择')) },
    );

  /**
   * The consumer has to sit below AnimateDrawerContainer to receive that container's context. The
   * result is printed as JSON, which shows exactly what `afterPop` was given.
   */
  private readonly openDrawer = () =>
    this.floatWidget<object>(
      () => (
        <AnimateDrawerContainer>
          <DrawerContext.Consumer>
            {drawer => (
              <Text
                accessibilityRole="button"
                style={{ width: w(375), height: w(400), backgroundColor: AppColors.white, fontSize: sp(16) }}
                onPress={() => {
                  // The package is loaded before `pop`, so the drawer already holds it when it
                  // closes. Object.assign fills a real AnimatedDrawerPackage, which keeps its
                  // class and the defaults of its other fields; a bare object literal would have
                  // neither.
                  drawer?.loadPackage(Object.assign(new AnimatedDrawerPackage(), { updateComment: true }));
                  drawer?.pop();
                }}
              >
                抽屉
              </Text>
            )}
          </DrawerContext.Consumer>
        </AnimateDrawerContainer>
      ),
      { afterPop: it => this.update(() => (this.result = JSON.stringify(it))) },
    );

  override render() {
    return (
      <>
        <TextButton onPress={this.chooseText}>选照片</TextButton>
        <TextButton onPress={this.openDrawer}>打开抽屉</TextButton>
        <Text>{this.result}</Text>
      </>
    );
  }
}

function ShortText() {
  // The field is limited by a formatter and not here: setText stores whatever onChangeText
  // reports.
  const [text, setText] = useState('');
  return (
    <FormattedTextInput
      accessibilityLabel="六个字"
      placeholder="最多六个字"
      placeholderTextColor={AppColors.greyBB}
      value={text}
      onChangeText={setText}
      formatters={[limitLength(6)]}
      style={AppTheme.grey3316}
    />
  );
}

/**
 * Throws while React draws it, not when the button is pressed, so the error takes the path of a
 * render error. The return type `never` still lets it be used as a JSX element.
 */
function Broken(): never {
  throw new Error('A page that cannot be drawn');
}

export const kitSection: GallerySection = {
  title: 'Texts, menus and drawers',
  samples: [
    { title: 'Folding text, grey toggle', build: () => <FoldingText themeToggle={false} /> },
    { title: 'Folding text, coloured toggle', build: () => <FoldingText themeToggle /> },
    {
      title: 'Border buttons',
      // The second button passes a gradient of two equal colours, which gives a plain grey border;
      // the first relies on the default gradient.
      build: () => (
        <View style={{ flexDirection: 'row', gap: w(12) }}>
          <GradientBorderButton
            buttonText="+ 添加亲友"
            textColor={AppColors.theme}
            textFont={sp(13)}
            width={w(91)}
            height={w(28)}
            onTap={() => {}}
          />
          <GradientBorderButton
            buttonText="退出亲友团"
            textColor={AppColors.grey99}
            textFont={sp(13)}
            width={w(91)}
            height={w(28)}
            gradient={['#D0D0D0', '#D0D0D0']}
            onTap={() => {}}
          />
        </View>
      ),
    },
    { title: 'Menu of one column', build: () => <MenuSample columns={1} count={2} /> },
    { title: 'Menu of two columns', build: () => <MenuSample columns={2} count={5} /> },
    { title: 'Drawers', build: () => <Drawers /> },
    { title: 'Limited text', build: () => <ShortText /> },
    {
      title: 'Sharing',
      build: () => (
        <TextButton
          onPress={() =>
            ShareWidget.show('三室两厅', 'http://localhost/a.png', '幸福里', 'http://localhost/case')
          }
        >
          分享
        </TextButton>
      ),
    },
    {
      title: 'Broken page',
      // `<Broken />` is created in the callback for the new route, so the gallery page itself does
      // not draw it.
      build: () => (
        <TextButton
          onPress={() => NavigatorUtils.pushRoute('/broken', () => <Broken />, { transition: 'inFromRight' })}
        >
          打开坏页面
        </TextButton>
      ),
    },
  ],
};
