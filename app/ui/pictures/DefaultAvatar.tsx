export default function DefaultAvatar() {
  return (
    <svg viewBox="0 0 80 80" fill="none" role="img" aria-label="头像">
      <path fill="#DCE8F8" d="M0 0h80v80H0z" />
      <path d="M12 80c0-17 12-27 28-27s28 10 28 27H12Z" fill="#8FB2E3" />
      <path d="M32 48h16v8a8 8 0 0 1-16 0v-8Z" fill="#E9F1FC" />
      <circle cx="40" cy="34" r="16" fill="#F7FAFF" />
      <path d="M23 35c-1-14 7-21 18-21 10 0 17 7 16 20-5-2-8-5-10-10-5 6-14 9-24 11Z" fill="#5C86C4" />
      <path d="M35 41c3 3 7 3 10 0" stroke="#5C86C4" strokeWidth="2" strokeLinecap="round" />
    </svg>
  )
}
