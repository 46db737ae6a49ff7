import './app/olderWebViews'
import { createApp } from 'vue'
import App from './App.vue'
import { listenToBackButton } from './app/backButton'
import { addDirectives } from './app/directives'
import { go } from './app/history'
import { settings } from './app/settings'
import { preparePhone } from './plugins/device'
import { tellError } from './service/remote/errors'
// The first screen of every run comes with the start, without a second round of loading.
import './templates/user/login.vue'
import './theme.css'

const app = createApp(App)
addDirectives(app)
app.config.errorHandler = tellError
window.addEventListener('unhandledrejection', ({ reason }) => tellError(reason))

const firstScreen =
  import.meta.env.MODE === 'development' && window.location.pathname === '/pieces'
    ? import('./pieces/index').then(({ showPieces }) => showPieces())
    : go('login')

// With its first screen there, the app is drawn only once.
firstScreen.finally(() => {
  app.mount('#app')
  // These would only hold up the first screen.
  listenToBackButton()
  preparePhone()
  if (settings.analyticsBeacon) import('./plugins/beacon').then(({ loadBeacon }) => loadBeacon())
})

// The app's own moves keep the entry's state; a followed link makes an entry without one.
window.addEventListener('hashchange', () => {
  const address = window.location.hash.slice(1)
  if (window.history.state === null) import('./service/session/links').then(({ followLink }) => followLink(address))
})
