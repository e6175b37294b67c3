// Past the package's index, so that the page's first load doesn't hold the whole kit.
export { default as BottomSheetModalProvider } from '@gorhom/bottom-sheet/lib/module/components/bottomSheetModalProvider';
