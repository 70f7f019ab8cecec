export function DefaultGroupAvatar() {
  return (
    <svg viewBox="0 0 80 80" fill="none" role="img" aria-label="群头像">
      <path fill="#DCE8F8" d="M0 0h80v80H0z" />
      <g fill="#B4CCEE">
        <circle cx="20" cy="35" r="9" />
        <circle cx="60" cy="35" r="9" />
        <path d="M4 64c0-11 7-17 16-17s16 6 16 17H4Zm40 0c0-11 7-17 16-17s16 6 16 17H44Z" />
      </g>
      <path d="M18 72c0-15 9-23 22-23s22 8 22 23H18Z" fill="#5C86C4" stroke="#DCE8F8" strokeWidth="3" />
      <circle cx="40" cy="34" r="13" fill="#F7FAFF" stroke="#DCE8F8" strokeWidth="3" />
    </svg>
  )
}
