import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';

/** What a page can have behind its objects, in the picker's order. An `icon` is a preview. */
export const backgrounds = {
  colors: [
    { label: 'White', color: Colors.white },
    { label: 'Faded Blue', color: Colors.lightBlue },
    { label: 'Blue', color: Colors.skyBlue },
    { label: 'Deep Blue', color: Colors.deepBlue },
    { label: 'Faded Green', color: Colors.fadedGreen },
    { label: 'Green', color: Colors.green },
    { label: 'Deep Green', color: Colors.deepGreen },
    { label: 'Faded Yellow', color: Colors.fadedYellow },
    { label: 'Yellow Orange', color: Colors.yellowOrange },
    { label: 'Deep Orange', color: Colors.deepOrange },
    { label: 'Faded Red', color: Colors.fadedRed },
    { label: 'Hot Pink', color: Colors.hotPink },
    { label: 'Deep Red', color: Colors.deepRed },
    { label: 'Faded Purple', color: Colors.fadedPurple },
    { label: 'Mid Purple', color: Colors.midPurple },
    { label: 'Deep Purple', color: Colors.deepPurple },
    { label: 'Faded Grey', color: Colors.fadedGray },
    { label: 'Black', color: Colors.black },
  ],
  /** From the top of the page to its bottom. */
  gradients: [
    {
      label: 'Galaxy',
      icon: Images.Backgrounds.galaxy_gradient_icon,
      gradient: [
        { color: Colors.galaxyGradientTop, offset: 0 },
        { color: Colors.galaxyGradientBottom, offset: 1 },
      ],
    },
    {
      label: 'Ocean',
      icon: Images.Backgrounds.ocean_gradient_icon,
      gradient: [
        { color: Colors.oceanGradientTop, offset: 0 },
        { color: Colors.oceanGradientBottom, offset: 1 },
      ],
    },
    {
      label: 'Calm',
      icon: Images.Backgrounds.calm_gradient_icon,
      gradient: [
        { color: Colors.calmGradientTop, offset: 0 },
        { color: Colors.calmGradientBottom, offset: 1 },
      ],
    },
    {
      label: 'Sunset',
      icon: Images.Backgrounds.sunset_gradient_icon,
      gradient: [
        { color: Colors.sunsetGradientTop, offset: 0 },
        { color: Colors.sunsetGradientBottom, offset: 1 },
      ],
    },
    {
      label: 'Peach',
      icon: Images.Backgrounds.peach_gradient_icon,
      gradient: [
        { color: Colors.peachyGradientTop, offset: 0 },
        { color: Colors.peachyGradientBottom, offset: 1 },
      ],
    },
    {
      label: 'Rainbow',
      icon: Images.Backgrounds.rainbow_gradient_icon,
      gradient: [
        { color: Colors.rainbowGradientRed, offset: 0.16 },
        { color: Colors.rainbowGradientOrange, offset: 0.32 },
        { color: Colors.rainBowGradientYellow, offset: 0.44 },
        { color: Colors.rainbowGradientGreen, offset: 0.6 },
        { color: Colors.rainbowGradientBlue, offset: 0.76 },
        { color: Colors.rainbowGradientPurple, offset: 0.92 },
      ],
    },
  ],
  /** Each is a tile that is repeated over the page. */
  patterns: [
    { label: 'Lines', icon: Images.Backgrounds.lines_icon, pattern: Images.Backgrounds.lines },
    {
      label: 'Graph Paper',
      icon: Images.Backgrounds.graph_paper_icon,
      pattern: Images.Backgrounds.graph_paper,
    },
    {
      label: 'Handwriting Paper',
      icon: Images.Backgrounds.handwriting_paper_icon,
      pattern: Images.Backgrounds.handwriting_paper,
    },
    { label: 'Dots', icon: Images.Backgrounds.dots_icon, pattern: Images.Backgrounds.dots },
    {
      label: 'Music Staff Paper',
      icon: Images.Backgrounds.music_icon,
      pattern: Images.Backgrounds.music,
    },
  ],
};
