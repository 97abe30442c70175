import { h } from 'vue'

/** What an .svg file of ours draws, as a part of the drawing around it: so it takes the colours of the theme, which no picture can. */
export const SvgPart = ({ file }: { file: string }) => h('g', { innerHTML: file.slice(file.indexOf('>') + 1, file.lastIndexOf('<')) })
