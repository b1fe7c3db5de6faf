/** The result that the drawer with comments returns to the page that opened it. */
export class AnimatedDrawerPackage {
  readonly from = 'fromCommentDrawer';
  updateComment = false;

  toJson() {
    return { from: this.from, updateComment: this.updateComment };
  }
}
