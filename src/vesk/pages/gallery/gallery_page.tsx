/*
 * Turns the table of sections into the gallery's routes and pages. The index page lists a link per
 * section, and pressing one pushes the path that `galleryRoutes` has built from the same key. The
 * section page then draws the samples under their titles, followed by the section's full-size page
 * if it has one.
 */
import { Pressable, ScrollView, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { type RouterDefine } from '@/vesk_base/router/vesk_router';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';

import { controlsSection } from './controls_section';
import { deviceSection } from './device_section';
import { filesSection } from './files_section';
import { formsSection } from './forms_section';
import type { GallerySection } from './gallery_section';
import { imagesSection } from './images_section';
import { kitSection } from './kit_section';
import { liveSection } from './live_section';
import { mediaSection } from './media_section';
import { peopleSection } from './people_section';
import { pickersSection } from './pickers_section';
import { refreshSection } from './refresh_section';
import { statusSection } from './status_section';
import { viewersSection } from './viewers_section';

/**
 * The one place to register a section: an entry adds both a route and a link. The key becomes the
 * last part of the path, as in `/_gallery/forms`, and the order here is the order of the links.
 */
const SECTIONS: Record<string, GallerySection> = {
  controls: controlsSection,
  forms: formsSection,
  images: imagesSection,
  refresh: refreshSection,
  pickers: pickersSection,
  kit: kitSection,
  status: statusSection,
  media: mediaSection,
  viewers: viewersSection,
  people: peopleSection,
  live: liveSection,
  files: filesSection,
  device: deviceSection,
};

/** Shows every control in its states, for developers and browser tests. Not part of a release. */
export const galleryRoutes: RouterDefine[] = [
  { path: '/_gallery', handler: () => <GalleryPage /> },
  ...Object.entries(SECTIONS).map(([name, section]) => ({
    path: `/_gallery/${name}`,
    // The handler closes over its section, so the page needs no route parameters.
    // GallerySectionPage is declared further down; that works because the handler runs on
    // navigation, after the module has loaded.
    handler: () => <GallerySectionPage section={section} />,
  })),
];

class GalleryPage extends BaseScaffoldState {
  override buildBody() {
    return (
      <ScrollView>
        {Object.entries(SECTIONS).map(([name, { title }]) => (
          <Pressable
            key={name}
            accessibilityRole="link"
            style={{ padding: w(16) }}
            onPress={() => void NavigatorUtils.pushByName(`/_gallery/${name}`)}
          >
            <Text style={{ fontSize: sp(16) }}>{title}</Text>
          </Pressable>
        ))}
      </ScrollView>
    );
  }
}

class GallerySectionPage extends BaseScaffoldState<{ section: GallerySection }> {
  override buildBody() {
    // Without `page` the samples fill the screen and scroll. With it, flex 0 stops them from
    // claiming the free height, which is then left for the page below.
    const { samples, page } = this.props.section;
    // `build` is called as a plain function, not mounted as a component, so a hook inside it would
    // run within this class's render, which React forbids. Samples with state therefore return an
    // element such as `<Form />`. Titles serve as keys and must be unique within a section.
    return (
      <>
        <ScrollView style={{ flex: page ? 0 : 1 }}>
          {samples.map(({ title, build }) => (
            <View key={title} style={{ padding: w(12), gap: w(6) }}>
              <Text style={{ fontSize: sp(11), color: AppColors.grey99 }}>{title}</Text>
              {build()}
            </View>
          ))}
        </ScrollView>
        {page?.()}
      </>
    );
  }
}
