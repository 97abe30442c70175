// Runs in place of the app where the browser or the phone's web view is too old for it (index.html), so it's written as they read it.
var words = {
  zh: '这台设备的浏览器太旧，打不开这里。安卓手机请到应用商店更新 Android System WebView 和 Chrome，iPhone 请更新系统，再打开就好。',
  en: 'This device’s browser is too old to open the app. On Android, update Android System WebView and Chrome in your app store. On an iPhone, update iOS. Then open the app again.',
  ja: 'この端末のブラウザーが古いため、開けません。Androidはストアで「Android System WebView」とChromeを、iPhoneはiOSを更新してから、もう一度開いてください。',
  ko: '이 기기의 브라우저가 오래되어 앱을 열 수 없습니다. 안드로이드는 스토어에서 Android System WebView와 Chrome을, iPhone은 iOS를 업데이트한 뒤 다시 열어 주세요.'
}
document.body.innerHTML = '<p role="alert" style="margin: 30vh 2em; font: 18px/1.7 sans-serif">'
document.body.firstChild.textContent = words[navigator.language.slice(0, 2)] || words.en
window.stop()
