/**
 * The plain input. The sheet kit's own one needs what only phones have, and a browser moves the page for the
 * keyboard by itself.
 */
export { TextInput as SheetTextInput } from 'react-native';
