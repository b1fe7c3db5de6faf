let height: number | undefined;

/** The height of the window, an open keyboard included; react-native-web leaves that out. */
export function windowHeight() {
  if (height === undefined) {
    const read = () => (height = window.innerHeight);
    read();
    window.addEventListener('resize', read);
  }
  return height!;
}
