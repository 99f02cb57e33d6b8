/*
 * Pins down the arithmetic of `reduced`: lengths are cut to whole pixels, and sizes that fit stay.
 */
import { expect, test } from 'vitest'
import { reduced } from './shrink'

// 2000 * 1600 / 3000 = 1066.67 is cut to 1066; 3 * 1600 / 9000 = 0.53 is raised to 1.
test.each([
  [3000, 2000, 1600, 1066],
  [1600, 2400, 1066, 1600],
  [2000, 2000, 1600, 1600],
  [1600, 1000, 1600, 1000],
  [1200, 800, 1200, 800],
  [4000, 3000, 1600, 1200],
  [9000, 3, 1600, 1],
])('%i × %i becomes %i × %i', (width, height, newWidth, newHeight) => {
  expect(reduced(width, height)).toEqual({ width: newWidth, height: newHeight })
})
