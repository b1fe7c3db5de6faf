/** What the comment drawer hands back to the page that opened it. */
export class AnimatedDrawerPackage {
  readonly from = 'fromCommentDrawer';
  updateComment = false;

  toJson() {
    return { from: this.from, updateComment: this.updateComment };
  }
}
