import { Dimensions } from 'react-native';

/** The height of the window, an open keyboard included. */
export const windowHeight = () => Dimensions.get('window').height;
