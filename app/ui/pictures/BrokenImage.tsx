/** A landscape at night, shown instead of an image that failed to load. */
export default function BrokenImage() {
  return (
    <svg viewBox="0 0 120 80" preserveAspectRatio="xMidYMid slice" fill="none" role="img" aria-label="图片加载失败">
      <path fill="#EDF2F8" d="M0 0h120v80H0z" />
      <path d="M60 20a10 10 0 1 0 11 14 12 12 0 0 1-11-14Z" fill="#C4D5EC" />
      <path d="M0 66c18-3 26-22 42-22 15 0 19 15 34 15 13 0 20-9 44-9v30H0V66Z" fill="#DCE6F3" />
      <path d="M0 74c24-8 40-9 60-5s42 2 60-3v14H0v-6Z" fill="#CBD9EB" />
      <path d="M77 20h6l-6 7h6M87 13h4l-4 5h4" stroke="#A9BFE0" strokeWidth="2" strokeLinecap="round" strokeLinejoin="round" />
    </svg>
  )
}
