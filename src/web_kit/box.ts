import { styled } from '@mui/material/styles';

/** A box that lays out its children in a row, unless `sx` or `style` says otherwise. */
export const Box = styled('div')({ display: 'flex' });
