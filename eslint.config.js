import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import vue from 'eslint-plugin-vue'
import floors from './scripts/eslint-floors.js'
import sentences from './scripts/eslint-sentences.js'
import styles from './scripts/eslint-styles.js'

const BROWSER = ['window', 'document', 'navigator', 'localStorage', 'sessionStorage', 'location', 'history', 'fetch', 'XMLHttpRequest', 'matchMedia']
const TYPED_ADDRESS = String.raw`/^\u002F?(package-\w+\u002F)?pages\u002F\w/`

export default defineConfigWithVueTs(
  { ignores: ['dist', 'android', 'ios', 'public', 'test-results', 'playwright-report'] },
  vue.configs['flat/essential'],
  vueTsConfigs.recommendedTypeChecked,
  {
    plugins: { house: { rules: { floors, sentences, styles } } },
    rules: {
      'house/floors': 'error',
      'house/sentences': 'error',
      'house/styles': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      '@typescript-eslint/no-unnecessary-condition': 'error',
      // Our objects are made by functions, and none of them asks for its "this".
      '@typescript-eslint/unbound-method': 'off',
      // A function that promises something may have it at hand.
      '@typescript-eslint/require-await': 'off',
      // It doesn't see what is inferred from an assertion.
      '@typescript-eslint/no-unnecessary-type-assertion': 'off',
      // What is stored or comes from a service may be anything until it is put into words.
      '@typescript-eslint/no-base-to-string': 'off',
      '@typescript-eslint/restrict-plus-operands': 'off',
      '@typescript-eslint/restrict-template-expressions': 'off',
    },
  },
  {
    // Browsers lack some of what their types promise.
    files: ['src/platform/**'],
    rules: { '@typescript-eslint/no-unnecessary-condition': 'off' },
  },
  {
    files: ['src/**/*.vue'],
    rules: {
      'vue/no-restricted-syntax': [
        'error',
        { selector: 'VAttribute[key.name="d"] > VLiteral[value=/.{200}/]', message: 'Drawings lie in .svg files, and SvgPart shows them.' },
        { selector: 'VElement[name="i"]:has(VAttribute[key.name="class"][value.value=/^icon/]):not(:has(VAttribute[key.name="aria-hidden"])) > :matches(VText[value=/\\S/], VExpressionContainer)', message: 'A drawing stands for this sign, and nobody sees it: aria-hidden="true" lets nobody hear it.' },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/core/pages.ts', 'src/**/*.test.ts'],
    rules: {
      'no-restricted-syntax': ['error', { selector: String.raw`:matches(Literal[value=${TYPED_ADDRESS}], TemplateElement[value.raw=${TYPED_ADDRESS}])`, message: 'Take the address of a page from PAGES (src/core/pages.ts).' }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/platform/**', 'src/**/*.test.ts'],
    rules: {
      'no-restricted-globals': ['error', ...BROWSER.map((name) => ({ name, message: 'Only src/platform/ touches the browser and the phone.' }))],
    },
  },
)
