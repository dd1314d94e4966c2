import { expect, test } from 'vitest'
import type { CoachHome } from '@/api/booking'
import { shortMotto, shownCoach } from './coachHome'

test('joined texts become lists, missing ones empty lists, and videos are left out', () => {
  const coach = {
    areasExpertiseName: '瑜伽,拉伸',
    scoreStars: 5,
    certificationUrl: 'a.png,b.png',
    honorInfo: '',
    caseInfo: null,
    coachPhoto: ['a.jpg', 'b.mp4', 'c.mp4.jpg'],
  } as CoachHome
  expect(shownCoach(coach)).toMatchObject({
    areasExpertiseNames: '瑜伽、拉伸',
    scoreStars: '5.0',
    certificationUrls: ['a.png', 'b.png'],
    honorInfo: [],
    caseInfo: [],
    coachPhoto: ['a.jpg', 'c.mp4.jpg'],
  })
})

test('a motto is cut only beyond 58 characters', () => {
  const fits = '练'.repeat(58)
  expect(shortMotto(fits)).toBe(fits)
  expect(shortMotto(`${fits}习`)).toBe(`${fits}...`)
})
