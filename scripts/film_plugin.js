// Mends the library that makes films smaller.
const editPackage = require('./edit_package');

const COMPOSITION = '        let videoComposition = AVMutableVideoComposition()\n';
const COPY = 'inputFileChannel.transferTo(startOffset, lastOffset - startOffset, outputFileChannel)';
const BROKEN_OFF = '            if error {\n';

module.exports = editPackage('react-native-compressor', {
  android: {
    'android/src/main/java/com/reactnativecompressor/Video/VideoCompressor/utils/StreamableVideo.kt': [
      // The finished film is copied once more. On a nearly full phone that may break off without an error, and half the film
      // would take the place of the whole.
      [`    ${COPY}\n    return true\n`, `    return ${COPY} == lastOffset - startOffset\n`],
    ],
  },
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
      // An iPhone takes the encoder away from who looks at another app. Unless its input ends there it is asked once more, and
      // to leave the work twice ends the app.
      [BROKEN_OFF, `${BROKEN_OFF}                input.markAsFinished()\n`],
    ],
  },
});
