export * as Backgrounds from './backgrounds';
export * as EmptyStates from './empty_states';
export * as Graphics from './graphics';
export * as Icons from './icons';
export * as Shapes from './shapes';
