import { type RefObject, useEffect, useState } from 'react';
import { Platform, type View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { showOverPage } from '@/vesk_base/router/page_overlay';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { SelectionToolbar } from './selection_toolbar';
import type { SpecialTextFieldProps } from './special_text_field_types';

type Field = Pick<SpecialTextFieldProps, 'controller' | 'format'>;

/** The menu's entries for the current text and selection. */
export function fieldMenuEntries(
  { controller, format = (_, text) => text }: Field,
  isIos = Platform.OS === 'ios',
) {
  const { text } = controller;
  const [start, end] = controller.selected;
  const hasSelection = start < end;
  const replace = (part: string) => {
    const accepted = format(text, text.slice(0, start) + part + text.slice(end));
    controller.acceptEdit(accepted, Math.min(start + part.length, accepted.length));
  };
  const copy = (note: string) => {
    ToastUtil.show(note);
    return clipboard.copy(text.slice(start, end)).then(
      () => true,
      () => void ToastUtil.showNegativeToast('复制失败'),
    );
  };
  // Skipped if the user has typed on while the clipboard was being accessed.
  const replaceLater = (part: string) => controller.text === text && replace(part);
  const entries = [
    hasSelection && {
      title: '剪切',
      onTap: () => copy('已剪切').then(isCopied => isCopied && replaceLater('')),
    },
    hasSelection && { title: '复制', onTap: () => copy('已复制') },
    !!text &&
      (isIos ? !hasSelection : end - start < text.length) && {
        title: '全选',
        onTap: () => controller.selectAll(),
      },
    {
      title: '粘贴',
      onTap: () => clipboard.read().then(it => it && replaceLater(it.replaceAll('\r\n', '\n'))),
    },
    isIos && !hasSelection && { title: '换行', onTap: () => replace('\n') },
  ];
  return entries.filter(it => it !== false);
}

/** The dark menu above a text field, which replaces the system's menu. */
class FieldMenu {
  field!: Field;
  private open: { close(): void } | null = null;

  constructor(private readonly place: RefObject<Pick<View, 'measureInWindow'> | null>) {}

  readonly show = () => {
    this.hide();
    const open = (this.open = { close() {} });
    this.place.current?.measureInWindow((x, y, width, height) => {
      if (open !== this.open) return;
      const entries = fieldMenuEntries(this.field).map(({ title, onTap }) => ({
        title,
        onTap: () => {
          this.hide();
          void onTap();
          if (title === '全选') this.show();
        },
      }));
      open.close = showOverPage(
        () => <SelectionToolbar entries={entries} region={{ x, y, width, height }} />,
        this.hide,
      );
    });
  };

  readonly hide = () => {
    this.open?.close();
    this.open = null;
  };
}

/** The menu of a text field, which calls `show` and `hide`. Also closes when the text changes or the field unmounts. */
export function useFieldMenu(
  place: RefObject<Pick<View, 'measureInWindow'> | null>,
  { controller, format }: Field,
) {
  const [menu] = useState(() => new FieldMenu(place));
  useEffect(() => void Object.assign(menu, { field: { controller, format } }), [menu, controller, format]);
  useEffect(() => {
    const stop = controller.addListener(menu.hide);
    return () => {
      stop();
      menu.hide();
    };
  }, [menu, controller]);
  return menu;
}
