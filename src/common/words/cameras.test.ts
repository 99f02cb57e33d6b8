/*
 * Checks how addresses shrink to building and camera number; one without 栋 stays whole.
 */
import { expect, test } from 'vitest'
import { cameraPlace } from './cameras'

test.each([
  ['云栖苑3栋东侧机位05', '云栖苑3栋05'],
  ['云栖苑3栋点位5位于二楼', '云栖苑3栋5'],
  ['云栖苑3栋楼顶', '云栖苑3栋'],
  ['桥头路12号', '桥头路12号'],
  [undefined, ''],
])('the camera at %s is named %s', (address, place) => expect(cameraPlace(address)).toBe(place))
