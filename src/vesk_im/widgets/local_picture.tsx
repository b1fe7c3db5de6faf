/*
 * Looks up the address of a stored file and shows a loading placeholder until it is known. A
 * failed lookup and a failed image load both end as a null address, which shows the error
 * placeholder.
 */
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { files } from '@/platform/storage/files';
import { ImageLoadErrorWidget, ImageLoadingWidget } from '@/vesk_base/widgets/pictures/image_placeholders';

/** Fills its parent with a picture file from the phone. */
export function LocalPicture({ path }: { path: string }) {
  // Keeps the path with its address, so that after `path` changes the previous picture is not
  // shown for the new one.
  const [found, setFound] = useState<{ path: string; address: string | null }>();
  useEffect(() => {
    void files
      .addressOf(path)
      .catch(() => null)
      .then(address => setFound({ path, address }));
  }, [path]);
  if (found?.path !== path) return <ImageLoadingWidget />;
  if (!found.address) return <ImageLoadErrorWidget />;
  return (
    <Image
      source={found.address}
      accessibilityLabel=""
      contentFit="cover"
      style={StyleSheet.absoluteFill}
      onError={() => setFound({ path, address: null })}
    />
  );
}
