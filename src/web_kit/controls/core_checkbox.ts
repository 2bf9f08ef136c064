/** In the primary colour, as every control of the kit unless it is given another. */
export { default as CoreCheckbox } from '@mui/material/Checkbox';
