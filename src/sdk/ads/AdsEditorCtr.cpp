#include "sdk/ads/AdsEditorCtr.h"

#include "engine/interface/Frame.h"
#include "platform/Device.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AdsEditorCtr, engine::Component, adsEditor, fullEditor, giftEditor, loadingAdsCtr, rectEditor)

void AdsEditorCtr::showFullEditor() {
  adsEditor->show();
  fullEditor->show();
  giftEditor->hide();
}

void AdsEditorCtr::loadGiftEditor() {
  SdkUtil::logd("ads helper RequestRewardBasedVideo editor");
}

void AdsEditorCtr::showGiftEditor() {
  adsEditor->show();
  giftEditor->show();
  fullEditor->hide();
}

void AdsEditorCtr::showRect(AD_BANNER_POS location, float dxCenter, float dyVertical) {
  const engine::DeviceFacts& screen = engine::Device::current().facts;
  const engine::Vec2 edge{0.5f, location == AD_BANNER_POS::TOP ? 1.f : 0.f};
  adsEditor->show();
  rectEditor->object().show();
  rectEditor->setAnchor(engine::Anchor::point(edge));
  rectEditor->setPivot(edge);
  // The size is 300 by 250 at 160 dpi, enlarged by half: at 320 dpi the factor is 3, which makes
  // 900 by 750.
  rectEditor->setSize(engine::Vec2{300, 250} * (SdkUtil::ScreenDpi() * 1.5f / 160));
  rectEditor->setPosition(
      {static_cast<float>(screen.screenWidth) * dxCenter, static_cast<float>(screen.screenHeight) * dyVertical});
}

void AdsEditorCtr::hideRect() {
  rectEditor->object().hide();
}
