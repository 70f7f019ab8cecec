/** An empty clipboard, for lists without orders. */
export default function EmptyClipboard() {
  return (
    <svg width="225" height="170" viewBox="0 0 225 170" fill="none" aria-hidden="true">
      <ellipse cx="112" cy="152" rx="78" ry="10" fill="#E8EEF6" />
      <rect x="66" y="26" width="92" height="120" rx="10" fill="#C9D8EE" />
      <rect x="74" y="38" width="76" height="100" rx="5" fill="#F5F9FF" />
      <rect x="92" y="18" width="40" height="18" rx="6" fill="#8FB2E3" />
      <circle cx="112" cy="27" r="3.5" fill="#F5F9FF" />
      <path d="M86 60h8M102 60h36M86 78h8M102 78h28M86 96h8M102 96h36" stroke="#D3E0F2" strokeWidth="5" strokeLinecap="round" />
      <circle cx="152" cy="118" r="20" fill="#E8F0FB" stroke="#8FB2E3" strokeWidth="5" />
      <path d="m167 133 14 14" stroke="#8FB2E3" strokeWidth="7" strokeLinecap="round" />
      <path d="M145 118h14" stroke="#A9BFE0" strokeWidth="4" strokeLinecap="round" />
      <path d="m44 48 3 7 7 3-7 3-3 7-3-7-7-3 7-3 3-7Z" fill="#D5E2F4" />
      <circle cx="186" cy="52" r="6" fill="#E3ECF8" />
    </svg>
  )
}
