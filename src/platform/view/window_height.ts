import { Dimensions } from 'react-native';

/** The height of the window, including what an open keyboard covers. */
export const windowHeight = () => Dimensions.get('window').height;
