/** A drawing of a lawyer's licence, as a sample for the photo. */
export default function SampleLicence() {
  return (
    <svg width="220" height="150" viewBox="0 0 220 150" aria-hidden="true">
      <rect x="1" y="1" width="218" height="148" rx="8" fill="#eef4ff" stroke="#b9cdf0" />
      <path d="M110 1v148" stroke="#b9cdf0" />
      <circle cx="55" cy="46" r="17" fill="#d9a441" />
      <path d="m55 35 3.2 7 7.6.8-5.7 5 1.7 7.5-6.8-3.9-6.8 3.9 1.7-7.5-5.7-5 7.6-.8Z" fill="#fff3d6" />
      <text x="55" y="92" fontSize="13" fontWeight="bold" textAnchor="middle" fill="#29466f">
        律师执业证
      </text>
      <path d="M30 108h50M38 120h34" stroke="#c3d3ec" strokeWidth="5" strokeLinecap="round" />
      <rect x="126" y="20" width="34" height="42" rx="3" fill="#cfdcf1" />
      <circle cx="143" cy="36" r="7" fill="#8fa9cf" />
      <path d="M131 62c1-11 23-11 24 0Z" fill="#8fa9cf" />
      <path d="M170 28h34M170 42h26M126 80h78M126 96h60M126 112h70M126 128h44" stroke="#c3d3ec" strokeWidth="5" strokeLinecap="round" />
    </svg>
  )
}
