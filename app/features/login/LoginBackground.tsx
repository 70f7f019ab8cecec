import type { ReactNode } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import styles from './LoginBackground.module.css'

export function LoginBackground({ label, children }: { label: string; children: ReactNode }) {
  return (
    <BasePage label={label}>
      <div className={styles.ground}>
        <svg className={styles.scales} viewBox="0 0 220 220" fill="none" aria-hidden="true">
          <defs>
            <linearGradient id="login-scales" x1="0" y1="0" x2="0.4" y2="1">
              <stop stopColor="var(--blue)" stopOpacity="0.16" />
              <stop offset="1" stopColor="var(--blue)" stopOpacity="0.02" />
            </linearGradient>
          </defs>
          <circle cx="140" cy="80" r="118" fill="url(#login-scales)" />
          <g stroke="white" strokeWidth="7" strokeLinecap="round" strokeLinejoin="round" opacity="0.75">
            <path d="M134 46v112M106 158h56M76 70l58-14 58 14" />
            <path d="m76 72-26 56h52L76 72ZM192 72l-26 56h52l-26-56Z" />
            <path d="M50 128c0 16 11 25 26 25s26-9 26-25M166 128c0 16 11 25 26 25s26-9 26-25" />
          </g>
        </svg>
        <svg className={styles.hills} viewBox="0 0 375 150" preserveAspectRatio="none" aria-hidden="true">
          <path d="M0 62c52-32 104-18 150 14s96 50 150 74H0V62Z" fill="#e8f1ff" />
          <path d="M0 104c40-16 78-6 112 14s60 26 92 32H0v-46Z" fill="#d9e7fd" />
        </svg>
        {children}
      </div>
    </BasePage>
  )
}
