/**
 * Rules that useForm applies to text exactly as typed: a single space already counts as filled.
 */
const EMAIL_PATTERN = /^[a-zA-Z0-9.!#$%&'*+/=?^_`{|}~-]+@[a-zA-Z0-9-]+(?:\.[a-zA-Z0-9-]+)*$/;

const SHORTEST_PASSWORD = 8;

export const isFilled = (value: string) => value.length > 0;
export const isEmail = (value: string) => EMAIL_PATTERN.test(value);
export const isPassword = (value: string) => value.length >= SHORTEST_PASSWORD;
