// Mends the library that makes films smaller.
const editPackage = require('./edit_package');

const COMPOSITION = '        let videoComposition = AVMutableVideoComposition()\n';

module.exports = editPackage('react-native-compressor', {
  ios: {
    'ios/Video/NextLevelSessionExporter.swift': [
      // iPhones film with more light than other screens show. Unless the colours are named, they are handed on as they
      // are, and the film looks pale on most Androids.
      [
        COMPOSITION,
        `${COMPOSITION}        videoComposition.colorPrimaries = AVVideoColorPrimaries_ITU_R_709_2
        videoComposition.colorTransferFunction = AVVideoTransferFunction_ITU_R_709_2
        videoComposition.colorYCbCrMatrix = AVVideoYCbCrMatrix_ITU_R_709_2
`,
      ],
    ],
  },
});
