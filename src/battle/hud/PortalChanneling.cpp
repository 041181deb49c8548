/*
 * Shows the portal and runs two animations side by side: the portal's growth in two stages, and a
 * bar whose end calls the callback and hides the portal.
 */
#include "battle/hud/PortalChanneling.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"

DESCRIBE(PortalChanneling, engine::Component, portal, progressBarFillImage, portalVisual, portalScaleCurve,
         portalVisualScaleCurve, progressBarCurve)

void PortalChanneling::onCreated() {
  // Kept because the second stage leaves the visual at three times its size, and Show has to start
  // from the first size each time.
  initPortalVisualScale = portalVisual->localScale();
}

void PortalChanneling::Show(std::function<void()> onLoadingComplete) {
  portal->show();
  portalVisual->setLocalScale(initPortalVisualScale);
  portal->setLocalScale({});
  engine::tween::scale(*portal, 1, 1.5f).ease(portalScaleCurve).onComplete([this] {
    engine::tween::scale(*portalVisual, initPortalVisualScale * 3, 2).ease(portalVisualScaleCurve);
  });

  progressBarFillImage->setFill(0);
  // The callback comes after 0.5 + 2.5 + 0.7 = 3.7 seconds, just after the growth, which takes 1.5
  // + 2 = 3.5.
  engine::tween::sequence(*this)
      .wait(0.5f)
      .append(engine::tween::fill(*progressBarFillImage, 1, 2.5f).ease(progressBarCurve))
      .wait(0.7f)
      .call([this, done = std::move(onLoadingComplete)] {
        // Runs while the portal is still visible; the hiding follows it.
        if (done) done();
        UnShow();
      });
}

void PortalChanneling::UnShow() {
  portal->hide();
}
