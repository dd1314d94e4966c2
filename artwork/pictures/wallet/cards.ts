import { spot, type Recipe } from '../../kinds'

export default {
  'sorvek/empty/card.png': spot('emoji:credit-card', { size: 320, ground: 'cream' }),
  'sorvek/empty/city.png': spot('emoji:cityscape', { size: 320, ground: 'sky' }),
} satisfies Record<string, Recipe>
