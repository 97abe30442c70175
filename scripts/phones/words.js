/**
 * Why iOS lets the app have the camera and the pictures, by Apple's names for the app's languages, English first.
 * Android's own camera and album hand over a picture unasked.
 */
export const REASONS = {
  en: {
    NSCameraUsageDescription: 'Take a photo for your avatar.',
    NSPhotoLibraryUsageDescription: 'Choose a picture for your avatar.',
    NSPhotoLibraryAddUsageDescription: 'Save the card of your day to your photos.',
  },
  'zh-Hans': {
    NSCameraUsageDescription: '拍一张照片作为头像。',
    NSPhotoLibraryUsageDescription: '选一张图片作为头像。',
    NSPhotoLibraryAddUsageDescription: '把今日的签图存入相册。',
  },
  ja: {
    NSCameraUsageDescription: 'アイコンにする写真を撮ります。',
    NSPhotoLibraryUsageDescription: 'アイコンにする画像を選びます。',
    NSPhotoLibraryAddUsageDescription: '今日のカードを写真に保存します。',
  },
  ko: {
    NSCameraUsageDescription: '프로필 사진을 찍습니다.',
    NSPhotoLibraryUsageDescription: '프로필 사진을 고릅니다.',
    NSPhotoLibraryAddUsageDescription: '오늘의 카드를 사진에 저장합니다.',
  },
}
