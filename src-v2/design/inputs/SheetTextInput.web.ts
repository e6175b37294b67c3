/** The sheet kit's own input needs what only phones have; a browser moves the page by itself. */
export { TextInput as SheetTextInput } from 'react-native';
