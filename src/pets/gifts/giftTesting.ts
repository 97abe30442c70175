import { changeTogether } from '@/core/records'
import { checkInData } from '../checkIn/checkInRecords'
import { monthlySkinData, signin7Data } from './giftRecords'

// For those who try out the gifts on a device. The days of check-in count for the realm as well.

/** Opens so many days of both gifts. */
export const openDays = (totalDays: number): boolean => checkInData.change((now) => ({ ...now, totalDays }))

export const resetSignin = (): boolean => signin7Data.forget()

/** The gift begins anew, from the first day on. */
export const resetMonthly = (): boolean => changeTogether(() => monthlySkinData.forget(), () => checkInData.get().totalDays === 0 || openDays(0))
