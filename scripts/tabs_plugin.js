// Mends the library behind tabs that are swiped.
const editPackage = require('./edit_package');

const ORIGINAL = '  weak var originalDelegate: UICollectionViewDelegate?\n';

module.exports = editPackage('react-native-pager-view', {
  ios: {
    // It puts itself before the system's own listener, which may go before the pages do. Then it took itself for that one,
    // and asked itself for ever: the app ended.
    'ios/PagerScrollDelegate.swift': [[ORIGINAL, `${ORIGINAL}  weak var installedView: UICollectionView?\n`]],
    'ios/PagerView.swift': [
      [
        'if scrollDelegate.originalDelegate == nil {\n',
        `if scrollDelegate.installedView !== collectionView {
        scrollDelegate.installedView = collectionView
`,
      ],
    ],
  },
});
