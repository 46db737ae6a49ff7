/**
 * Everything that differs between installations: hosts, accounts and keys.
 * Each value can be replaced at build time by the variable named beside it; an empty host is the page's own.
 */
const given = import.meta.env

const appFiles = given.VITE_APP_FILES ?? '/storage/app/'

export type Environment = 'debug' | 'test' | 'tiYan' | 'release' | 'localhost'

export const settings = {
  buildEnvironment: (given.VITE_ENVIRONMENT ?? 'release') as Environment,

  /** The service of a developer's machine, and the service proper. */
  developmentHost: given.VITE_DEVELOPMENT_HOST ?? '',
  apiHost: given.VITE_API_HOST ?? '',
  /** The system's version for a computer's browser. */
  webVersion: given.VITE_WEB_VERSION ?? 'web.yunxu.example',
  /** Where parents open shared pages. */
  shareHost: given.VITE_SHARE_HOST ?? '',

  /** Folders of the object storage: files of the app, its fixed pictures, and placeholders of the public storage. */
  appFiles,
  staticPictures: given.VITE_STATIC_PICTURES ?? '/storage/static/',
  publicFiles: given.VITE_PUBLIC_FILES ?? '/storage/public/',
  /** What a new institution and a new teacher start with; the service stores these addresses. */
  defaultLogo: given.VITE_DEFAULT_LOGO ?? `${appFiles}logo/org.png`,
  femalePortrait: given.VITE_FEMALE_PORTRAIT ?? `${appFiles}headIco/teacher/female.png`,
  malePortrait: given.VITE_MALE_PORTRAIT ?? `${appFiles}headIco/teacher/male.png`,
  /** The first slide that a new teacher sees. */
  welcomePicture: given.VITE_WELCOME_PICTURE ?? `${appFiles}advertisement/1.png`,
  /** The banner that a new sign-up page for an exam starts with, and its id in the service. */
  examBanner: given.VITE_EXAM_BANNER ?? `${appFiles}exam/banner/0.png`,
  examBannerId: given.VITE_EXAM_BANNER_ID ?? '1',
  /** What inviting other institutions earns, the rules of that, and the thumbnail of an invitation. */
  referralPicture: given.VITE_REFERRAL_PICTURE ?? `${appFiles}promotion/referral.png`,
  rewardRulesPicture: given.VITE_REWARD_RULES_PICTURE ?? `${appFiles}promotion/rewardRules.png`,
  appLogo: given.VITE_APP_LOGO ?? `${appFiles}promotion/appLogo.png`,
  /** A text file that says "true" while guests may try the app. */
  guestSwitch: given.VITE_GUEST_SWITCH ?? `${appFiles}tiYanServer.txt`,
  /** Replaces the storage provider's own host name, for a storage that stands elsewhere. */
  objectStorageDomain: given.VITE_OBJECT_STORAGE_DOMAIN ?? '',
  objectStorageAppId: given.VITE_OBJECT_STORAGE_APP_ID ?? '1250000000',

  /** Hosts of the content update and of the Android package. */
  contentHost: given.VITE_CONTENT_HOST ?? '',
  fallbackContentHost: given.VITE_FALLBACK_CONTENT_HOST ?? '',
  packageHost: given.VITE_PACKAGE_HOST ?? '',
  appStorePage: given.VITE_APP_STORE_PAGE ?? '',

  mapHost: given.VITE_MAP_HOST ?? '',
  mapKey: given.VITE_MAP_KEY ?? 'AAAAA-BBBBB-CCCCC-DDDDD-EEEEE-FFFFF',

  /** The demonstrations: the developers' server with the comments, and three pictures, with blanks between them. */
  commentDemoHost: given.VITE_COMMENT_DEMO_HOST ?? '',
  commentDemoTicket: given.VITE_COMMENT_DEMO_TICKET ?? '',
  samplePictures: given.VITE_SAMPLE_PICTURES ?? [1, 2, 3].map((number) => `${appFiles}works/${number}.png`).join(' '),

  analyticsKey: given.VITE_ANALYTICS_KEY ?? '000000000000000000000000',
  analyticsBeacon: given.VITE_ANALYTICS_BEACON ?? '',

  paymentMiniProgram: given.VITE_PAYMENT_MINI_PROGRAM ?? 'gh_payment',
  mallMiniProgram: given.VITE_MALL_MINI_PROGRAM ?? 'gh_mall',

  /** An institution created with this invitation code is shown as the app stores' reviewers see it. */
  storeReviewCode: given.VITE_STORE_REVIEW_CODE ?? '46139852',
  serviceHotline: given.VITE_SERVICE_HOTLINE ?? '400-000-0000',
}
