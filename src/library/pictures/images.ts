/**
 * The pictures by group and key: `Images.Icons.x_white` is the address of a picture. Name both in the code, so
 * that a page carries only the pictures it shows.
 */
export * as Images from './groups';
