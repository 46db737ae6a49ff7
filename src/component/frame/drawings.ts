/**
 * The app's own drawings, on a square of 24. `--icon-fill` fills each "body" and `--icon-detail` draws the lines on it,
 * so that a drawing has an outlined, a tinted and a filled form.
 */
export const drawings: Record<string, string> = {
  home: `
    <path class="body" d="M4 10.8 12 4l8 6.8v7.7a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2Z"/>
    <path class="detail" d="M9.3 15.2c1.6 1.4 3.8 1.4 5.4 0"/>`,
  courses: `
    <rect class="body" x="4.5" y="4.8" width="15" height="15.7" rx="2.6"/>
    <path class="detail" d="M8.7 11h6.6M8.7 15.2h3.8"/>
    <path d="M9 3.3v3M15 3.3v3"/>`,
  week: `
    <rect class="body" x="3.8" y="5.2" width="16.4" height="15.3" rx="2.8"/>
    <path class="detail" d="M4.6 10.2h14.8M8 13.8h1M11.5 13.8h1M15 13.8h1M8 17h1M11.5 17h1"/>
    <path d="M8 3.5v3.3M16 3.5v3.3"/>`,
  teaching: `
    <path class="body" d="M12 6.7c-2-1.3-4.7-1.9-8.2-1.9v12.6c3.5 0 6.2.6 8.2 2 2-1.4 4.7-2 8.2-2V4.8c-3.5 0-6.2.6-8.2 1.9Z"/>
    <path class="detail" d="M12 7.5v11"/>`,
  enroll: `
    <circle class="body" cx="10" cy="8" r="3.8"/>
    <path class="body" d="M3.3 20.2c0-3.7 2.9-5.9 6.7-5.9s6.7 2.2 6.7 5.9Z"/>
    <path d="M18.7 6.5v5M16.2 9h5"/>`,
  institution: `
    <path class="body" d="M4.8 20.3V6.3a2 2 0 0 1 2-2h7.4a2 2 0 0 1 2 2v14Z"/>
    <path d="M16.2 10.5h1.5a1.8 1.8 0 0 1 1.8 1.8v8M3 20.3h18"/>
    <path class="detail" d="M8.7 8.5h3.6M8.7 12h3.6M8.7 15.5h3.6"/>`,
  brand: `
    <path class="body" d="M6 4.8c4.3-2.2 7.2 2.2 12.5.2v9c-5.3 2-8.2-2.4-12.5-.2Z"/>
    <path d="M6 3.5v17.3"/>`,
  exam: `
    <path d="m8.3 13.5-1.5 7 5.2-2.7 5.2 2.7-1.5-7"/>
    <circle class="body" cx="12" cy="9.2" r="5.7"/>
    <path class="detail" d="m9.8 9.4 1.6 1.6 2.9-3.1"/>`,
  mall: `
    <path class="body" d="M5.7 8h12.6l1 10.3a2 2 0 0 1-2 2.2H6.7a2 2 0 0 1-2-2.2Z"/>
    <path class="detail" d="M9 11c0 4 6 4 6 0"/>
    <path d="M8.8 8c0-5.6 6.4-5.6 6.4 0"/>`,
  storage: `
    <path class="body" d="M7 19a4.3 4.3 0 0 1-.6-8.6 5.7 5.7 0 0 1 11.2 0A4.3 4.3 0 0 1 17 19Z"/>
    <path class="detail" d="M12 16v-5.5M9.7 12.6l2.3-2.3 2.3 2.3"/>`,
  video: `
    <path class="body" d="M6 5h12a2.5 2.5 0 0 1 2.5 2.5v9A2.5 2.5 0 0 1 18 19H6a2.5 2.5 0 0 1-2.5-2.5v-9A2.5 2.5 0 0 1 6 5Z"/>
    <path class="detail" d="M10.2 9.2v5.6L15 12Z"/>`,
  sms: `
    <path class="body" d="M6 4.5h12A2.5 2.5 0 0 1 20.5 7v7.5A2.5 2.5 0 0 1 18 17h-7l-4 3.5V17H6a2.5 2.5 0 0 1-2.5-2.5V7A2.5 2.5 0 0 1 6 4.5Z"/>
    <path class="detail" d="M8 9h8M8 12.5h5"/>`,
  match: `
    <path d="M7.8 6.3H4.3c0 3.3 1.4 5 4 5.3M16.2 6.3h3.5c0 3.3-1.4 5-4 5.3M12 15v5M8.3 20.3h7.4"/>
    <path class="body" d="M7.8 4h8.4v6.7a4.2 4.2 0 0 1-8.4 0Z"/>`,
  manual: `
    <path class="body" d="M7.5 3.8h10.7v16.5H7.5a2.2 2.2 0 0 1-2.2-2.2V6a2.2 2.2 0 0 1 2.2-2.2Z"/>
    <path class="detail" d="M5.5 17.7c.2-.9 1-1.5 2-1.5h10.5M9.5 8h4.8"/>`,
  about: `
    <circle class="body" cx="12" cy="12" r="8.5"/>
    <path class="detail" d="M12 11.3v5M12 7.8v.1"/>`,
  complaint: `
    <path class="body" d="M6.2 4.3h11.6a2.2 2.2 0 0 1 2.2 2.2v8a2.2 2.2 0 0 1-2.2 2.2h-5.6l-4.4 3.8v-3.8H6.2A2.2 2.2 0 0 1 4 14.5v-8a2.2 2.2 0 0 1 2.2-2.2Z"/>
    <path class="detail" d="M8.3 9h7.4M8.3 12.3h4.2"/>`,
  setting: `
    <path d="M4 7.5h8M18.3 7.5H20M4 16.5h1.7M12 16.5h8"/>
    <circle class="body" cx="15.2" cy="7.5" r="3"/>
    <circle class="body" cx="8.8" cy="16.5" r="3"/>`,
  edit: `
    <path class="body" d="m4.5 19.5.9-4L15.7 5.2a1.9 1.9 0 0 1 2.7 0l.4.4a1.9 1.9 0 0 1 0 2.7L8.5 18.6Z"/>
    <path class="detail" d="m14 7 3 3"/>`,
  phone: `
    <rect class="body" x="6.8" y="3.3" width="10.4" height="17.4" rx="2.4"/>
    <path class="detail" d="M10.8 17.7h2.4"/>`,
  lock: `
    <path d="M8 10.3V8a4 4 0 0 1 8 0v2.3"/>
    <rect class="body" x="5" y="10.3" width="14" height="10.2" rx="2.4"/>
    <path class="detail" d="M12 14v2.7"/>`,
  code: `
    <path d="m12 3.5 7 2.6v5.4c0 4.3-2.8 7.6-7 9-4.2-1.4-7-4.7-7-9V6.1Z"/>
    <path d="m9 11.8 2.2 2.2 3.9-4.2"/>`,
  eye: `
    <path class="body" d="M2.8 12c4.6-7.6 13.8-7.6 18.4 0-4.6 7.6-13.8 7.6-18.4 0Z"/>
    <circle class="detail" cx="12" cy="12" r="2.7"/>`,
  'eye-closed': `
    <path d="M3.3 10c4.3 5.3 13.1 5.3 17.4 0M12 14v3M7.2 12.9l-1.5 2.7M16.8 12.9l1.5 2.7"/>`,
  supervision: `
    <path class="body" d="M11 19.5H6.2A2.2 2.2 0 0 1 4 17.3V7a2.2 2.2 0 0 1 2.2-2.2h10.6A2.2 2.2 0 0 1 19 7v3.4"/>
    <path d="M8.2 3.2v3M14.8 3.2v3M4.3 9.5h14.4"/>
    <circle cx="16" cy="15.8" r="3.6"/>
    <path d="m18.8 18.6 2 2"/>`,
  opening: `
    <path class="body" d="M4 19.5V6a1.8 1.8 0 0 1 1.8-1.8h12.4A1.8 1.8 0 0 1 20 6v13.5"/>
    <path d="M2.5 19.7h19M12 8.5v6.6M8.7 11.8h6.6"/>`,
  reschedule: `
    <circle class="body" cx="12" cy="12" r="8.2"/>
    <path class="detail" d="M12 7.6V12l3 2"/>
    <path d="M18.6 3.4v3.7h-3.7M5.4 20.6v-3.7h3.7"/>`,
  makeup: `
    <circle class="body" cx="9.5" cy="8" r="3.7"/>
    <path class="body" d="M3 19.8c0-3.6 2.8-5.7 6.5-5.7 1.3 0 2.5.3 3.5.8"/>
    <path d="M20.5 16.3a3.7 3.7 0 0 1-6.5 2.3M13.8 15.7a3.7 3.7 0 0 1 6.5-2.2M20.7 11.3v2.5h-2.5M13.6 20.9v-2.4h2.5"/>`,
  tap: `
    <path d="M6.3 8.4a4.6 4.6 0 1 1 8.8 0"/>
    <path class="body" d="M9.2 14V7a1.5 1.5 0 0 1 3 0v5l5 .9c1.5.3 2.5 1.6 2.2 3.1l-.6 3.2c-.3 1.4-1.4 2.3-2.8 2.3h-4.2c-1 0-1.9-.5-2.5-1.2L5.8 15.6c-.5-.7-.4-1.6.2-2.1.6-.6 1.5-.5 2.1 0z"/>`,
  bell: `
    <path class="body" d="M6.3 10.3a5.7 5.7 0 0 1 11.4 0v3.9l1.6 2.8H4.7l1.6-2.8Z"/>
    <path d="M10 19.8c1.1 1.1 2.9 1.1 4 0M12 3v1.5"/>`,
  share: `
    <path class="body" d="M20 4.3 3.8 11l5.4 2.9.9 5.3 3-3 4 2.3Z"/>
    <path class="detail" d="m10 13.4 5.3-4.7"/>`,
  chart: `
    <rect class="body" x="4" y="4" width="16" height="16" rx="3"/>
    <path class="detail" d="M8.3 16v-3M12 16V8M15.7 16v-5.2"/>`,
  community: `
    <circle class="body" cx="12" cy="12" r="6.8"/>
    <path d="M5.4 10.8c-2.5 1.9-3.8 3.8-3.2 5 .9 1.9 6 1.3 11.4-1.3s9.1-6.2 8.2-8.1c-.6-1.2-2.9-1.4-5.9-.6"/>`,
  back: `
    <path d="M15 4.5 7.5 12l7.5 7.5"/>`,
}
