// Mends the library of the pages that are swiped below a strip of tabs.
const editPackage = require('./edit_package');

const HELD = '  weak var originalDelegate: UICollectionViewDelegate?\n';
const SHOWN =
  '    originalDelegate?.collectionView?(collectionView, willDisplay: cell, forItemAt: indexPath)\n';
const MORE = 'extension Collection {\n';

/**
 * The system may give one page two places. With the newer one the page goes, and the older one would stay blank: it takes
 * its page back before it shows.
 */
const PLACE = `final class PagePlace: UIView {
  weak var page: UIView?

  static func refill(in view: UIView) {
    if let place = view as? PagePlace {
      if let page = place.page, page.superview == nil { place.addSubview(page) }
      return
    }
    for subview in view.subviews { refill(in: subview) }
  }
}

`;

module.exports = editPackage('react-native-pager-view', {
  ios: {
    // On iPhones it takes the place of the system's own listener, and hands on what it hears. It looked again whenever
    // that one had gone, and found itself: asking itself without end, it took the app along.
    'ios/PagerScrollDelegate.swift': [
      [HELD, `${HELD}  weak var followedPages: UICollectionView?\n`],
      [SHOWN, `${SHOWN}    PagePlace.refill(in: cell.contentView)\n`],
    ],
    'ios/Extensions.swift': [
      ['    let wrapper = UIView()\n', '    let wrapper = PagePlace()\n    wrapper.page = view\n'],
      [MORE, PLACE + MORE],
    ],
    'ios/PagerView.swift': [
      [
        'if scrollDelegate.originalDelegate == nil {\n',
        `if scrollDelegate.followedPages !== collectionView {
        scrollDelegate.followedPages = collectionView
`,
      ],
    ],
  },
});
