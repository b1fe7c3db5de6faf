// Mends the library of the pages that are swiped below a strip of tabs.
const editPackage = require('./edit_package');

const HELD = '  weak var originalDelegate: UICollectionViewDelegate?\n';

module.exports = editPackage('react-native-pager-view', {
  ios: {
    // On iPhones it takes the place of the system's own listener, and hands on what it hears. It looked again whenever
    // that one had gone, and found itself: asking itself without end, it took the app along.
    'ios/PagerScrollDelegate.swift': [[HELD, `${HELD}  weak var followedPages: UICollectionView?\n`]],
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
