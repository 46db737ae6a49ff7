import { showOver } from '@/app/overlays'
import RegionWheel from './RegionWheel.vue'

/** Names of province, city and district. */
export type Region = [province: string, city: string, area: string]

/** Lets the user choose a district on three wheels, set to the given one; resolves with nothing on "取消". */
export const chooseRegion = (region: Region) => showOver<Region>(RegionWheel, { region })
