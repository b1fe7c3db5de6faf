// Mends the library with which photos and films are chosen.
const editPackage = require('./edit_package');

module.exports = editPackage('expo-image-picker', {
  ios: {
    'ios/MediaHandler.swift': [
      // From iOS 27.1 on the first question ends the app, whatever has been chosen. Nobody here wants live photos, so it
      // need not be asked.
      [
        'if itemProvider.canLoadObject(ofClass: PHLivePhoto.self) && options.mediaTypes.contains(.livePhotos) {',
        'if options.mediaTypes.contains(.livePhotos) && itemProvider.canLoadObject(ofClass: PHLivePhoto.self) {',
      ],
    ],
  },
});
