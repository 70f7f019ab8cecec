export type Mistake = 'covered' | 'turned' | 'cut' | 'crowded'

const skinColour = '#f3cdb2'
const hairColour = '#2d2323'

const Person = ({ turned }: { turned?: boolean }) => (
  <>
    <path d="M-46 92c0-34 18-46 46-46s46 12 46 46z" fill="#27406b" />
    <path d="M-12 46 0 68 12 46z" fill="white" />
    <path d="M-9 26h18v24q-9 8-18 0z" fill="#e2ae8f" />
    <ellipse rx="23" ry="30" fill={skinColour} />
    <path
      d={
        turned
          ? 'M-6-30c26-6 36 14 30 44-6-14-8-24-14-32-8 4-14 2-22-2z'
          : 'M-25-2c-4-28 8-38 25-38s29 10 25 38c-4-10-8-16-12-20-12 4-24 4-30 2-4 4-6 10-8 18z'
      }
      fill={hairColour}
    />
    <g fill={hairColour}>
      <circle cx={turned ? -16 : -9} cy="-2" r="2.4" />
      {!turned && <circle cx="9" cy="-2" r="2.4" />}
    </g>
    <path d={turned ? 'M-20 12q5 3 9 1' : 'M-6 13q6 4 12 0'} stroke="#c9505a" strokeWidth="2.6" fill="none" strokeLinecap="round" />
  </>
)

/** A drawing of a person on camera, correctly or with a mistake. */
export const RecordingExample = ({ mistake }: { mistake?: Mistake }) => (
  <svg viewBox={mistake ? '0 0 80 100' : '0 0 240 150'} width="100%" height={mistake ? undefined : '100%'} aria-hidden>
    <path d="M-240-50h720v250h-720z" fill={mistake ? '#e9edf3' : '#cfe0f5'} />
    {!mistake && <path d="M84 14h-8v8m80-8h8v8m-80 118h-8v-8m80 8h8v-8" stroke="#0b7a50" strokeWidth="2.5" fill="none" />}
    <g
      transform={
        {
          covered: 'translate(40 48) scale(.8)',
          turned: 'translate(40 48) scale(.8)',
          cut: 'translate(70 30) scale(1)',
          crowded: 'translate(22 52) scale(.6)',
        }[mistake!] ?? 'translate(120 62)'
      }
    >
      <Person turned={mistake === 'turned'} />
      {mistake === 'covered' && <path d="M-14 40c-8-18-4-28 4-32l20 4c6 4 4 14-4 20z" fill="#e2ae8f" />}
    </g>
    {mistake === 'crowded' && (
      <g transform="translate(58 56) scale(.6)">
        <Person />
      </g>
    )}
    {mistake && (
      <g transform="translate(68 12)">
        <circle r="8" fill="#d4282a" />
        <path d="m-3-3 6 6m0-6-6 6" stroke="white" strokeWidth="2" strokeLinecap="round" />
      </g>
    )}
  </svg>
)
