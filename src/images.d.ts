/** The bundler turns the import of a picture into what `Image` takes as its source. */
declare module '*.png' {
  const image: import('react-native').ImageSourcePropType;
  export default image;
}
