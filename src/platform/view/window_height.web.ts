let height: number | undefined;

/** The height of the window, including what an open keyboard covers. react-native-web leaves that part out. */
export function windowHeight() {
  if (height === undefined) {
    const read = () => (height = window.innerHeight);
    read();
    window.addEventListener('resize', read);
  }
  return height!;
}
