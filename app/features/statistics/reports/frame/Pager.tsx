import type { ComponentType } from 'react'
import FirstIcon from '~icons/ph/caret-double-left'
import LastIcon from '~icons/ph/caret-double-right'
import PreviousIcon from '~icons/ph/caret-left'
import NextIcon from '~icons/ph/caret-right'
import styles from './Pager.module.css'

interface PagerProps {
  /** The current page, counted from 1. */
  page: number
  pages: number
  onTurn: (page: number) => void
}

const maxButtons = 8

/** Returns the numbers of the pages around the current one. */
function pagesAround(page: number, pages: number): number[] {
  const count = Math.min(pages, maxButtons)
  const firstPage = Math.max(1, Math.min(page - Math.floor(count / 2), pages - count + 1))
  return Array.from({ length: count }, (_, index) => firstPage + index)
}

export function Pager({ page, pages, onTurn }: PagerProps) {
  const buildStepButton = (label: string, Icon: ComponentType, targetPage: number) => (
    <button
      type="button"
      className={styles.step}
      aria-label={label}
      disabled={targetPage < 1 || targetPage > pages || targetPage === page}
      onClick={() => onTurn(targetPage)}
    >
      <Icon />
    </button>
  )
  return (
    <nav className={styles.pager} aria-label="分页">
      {buildStepButton('第一页', FirstIcon, 1)}
      {buildStepButton('上一页', PreviousIcon, page - 1)}
      {pagesAround(page, pages).map((number) => (
        <button
          key={number}
          type="button"
          className={styles.page}
          aria-current={number === page ? 'page' : undefined}
          onClick={() => onTurn(number)}
        >
          {number}
        </button>
      ))}
      {buildStepButton('下一页', NextIcon, page + 1)}
      {buildStepButton('最后一页', LastIcon, pages)}
    </nav>
  )
}
