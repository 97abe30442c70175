import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import vue from 'eslint-plugin-vue'
import floors from './scripts/eslint-floors.js'

const BROWSER = ['window', 'document', 'navigator', 'localStorage', 'sessionStorage', 'location', 'history', 'fetch', 'XMLHttpRequest', 'matchMedia']

export default defineConfigWithVueTs(
  { ignores: ['dist', 'public', 'test-results', 'playwright-report'] },
  vue.configs['flat/essential'],
  vueTsConfigs.recommended,
  {
    plugins: { house: { rules: { floors } } },
    rules: {
      'house/floors': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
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
