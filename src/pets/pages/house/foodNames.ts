/*
 * Looks up a food's name by id, with its own as fallback.
 */
import { t } from '@/core/i18n'
import type { FoodItem } from '../../feeding/foods'

export const getFoodName = ({ id, name }: FoodItem) => t(`mascotHouse.food.${id}`, null, name)
