declare module '@gorhom/bottom-sheet/lib/module/components/bottomSheetModalProvider' {
  // biome-ignore lint/style/noDefaultExport: the package's own file has one.
  export { BottomSheetModalProvider as default } from '@gorhom/bottom-sheet';
}
