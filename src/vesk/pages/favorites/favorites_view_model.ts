import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ALL_KINDS } from '../../api/favorites/favorites_apis';

export enum SelectMode {
  /** The button for manage mode is hidden, because the visible tab is empty. */
  Hide = 'SelectMode.Hide',
  Normal = 'SelectMode.Normal',
  Select = 'SelectMode.Select',
}

/** The state of manage mode, which the page shares with its tabs. */
export class FavoritesViewModel extends ViewStateModel {
  selectMode = SelectMode.Normal;
  /** The kind of the visible tab. Only that tab may change `selectMode`. */
  shownType = ALL_KINDS;

  get isSelecting() {
    return this.selectMode === SelectMode.Select;
  }

  changeSelectMode() {
    this.setMode(this.isSelecting ? SelectMode.Normal : SelectMode.Select);
  }

  showMenu() {
    this.setMode(SelectMode.Normal);
  }

  hideMenu() {
    this.setMode(SelectMode.Hide);
  }

  /** Called when the user switches to another tab. */
  showTab({ parentType, isEmpty }: { parentType: number; isEmpty: boolean }) {
    this.shownType = parentType;
    if (isEmpty) this.hideMenu();
    else this.showMenu();
  }

  private setMode(mode: SelectMode) {
    this.selectMode = mode;
    this.notifyListeners({ refreshVM: false });
  }
}
