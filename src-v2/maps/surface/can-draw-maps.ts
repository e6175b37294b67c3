/**
 * Some browsers can't draw maps at all. They needn't load the library, which is larger
 * than all else of the first screen.
 */
export const canDrawMaps = () =>
  ['webgl2', 'webgl'].some(kind => {
    const context = document.createElement('canvas').getContext(kind) as WebGLRenderingContext | null;
    // Browsers keep only a few of them.
    context?.getExtension('WEBGL_lose_context')?.loseContext();
    return context !== null;
  });
