/** An empty folder, for missing content. */
export default function EmptyFolder() {
  return (
    <svg width="150" height="120" viewBox="0 0 150 120" fill="none" aria-hidden="true">
      <ellipse cx="75" cy="106" rx="56" ry="8" fill="#E3EAF3" />
      <path d="M32 46a6 6 0 0 1 6-6h22l8 9h44a6 6 0 0 1 6 6v41a6 6 0 0 1-6 6H38a6 6 0 0 1-6-6V46Z" fill="#C9D8EE" />
      <path d="M26 64a5 5 0 0 1 5-6h88a5 5 0 0 1 5 6l-5 33a6 6 0 0 1-6 5H37a6 6 0 0 1-6-5l-5-33Z" fill="#E8F0FB" />
      <path d="M60 78h30M66 86h18" stroke="#A9BFE0" strokeWidth="3" strokeLinecap="round" />
      <circle cx="106" cy="24" r="4" fill="#D5E2F4" />
      <circle cx="52" cy="20" r="6" fill="#E3ECF8" />
      <path d="m80 14 3 6 6 3-6 3-3 6-3-6-6-3 6-3 3-6Z" fill="#BCD0EC" />
    </svg>
  )
}
