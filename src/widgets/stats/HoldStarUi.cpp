/*
 * Turns a star count into a tier, which picks the picture, and a number of images, which are shown
 * at once or one after another. ShowMissing works on the images of the last InitStar, so it has to
 * be called after it.
 */
#include "widgets/stats/HoldStarUi.h"

#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(HoldStarUi, engine::Component, starPf, holdStar, txtCount, spMissing, delayActive, delayActiveStar, sound)

void HoldStarUi::InitStar(int star, bool isChar, int mix, bool isAnim) {
  constexpr int StarsOfATier = 5;
  // An item with 7 stars has tier 6 / 5 = 1 and shows 7 - 5 = 2; with 5 it is still tier 0 and
  // shows all five.
  const int tier = isChar ? mix : (star - 1) / StarsOfATier;
  const int count = isChar ? star : star - StarsOfATier * tier;
  const std::string icon = DataManager::Instance()->GetIconStar(tier);
  if (txtCount) txtCount->setText(count > 0 ? std::to_string(count) : "");
  // Reveals left from an earlier call would otherwise go on beside the new ones.
  sequence.stop();
  auto reveals = engine::tween::sequence(*this);
  reveals.wait(delayActive);
  const int images = txtCount ? std::min(count, 1) : count;
  // A negative count would turn into a huge size in the cast.
  MasterHelper::InitListObj(static_cast<std::size_t>(std::max(images, 0)), starPf, listStar, holdStar,
                            [&](engine::Image& image, std::size_t) {
                              UIExtention::SetSprite(&image, icon);
                              if (isAnim) {
                                reveals.wait(delayActiveStar).call([this, &image] {
                                  image.object().show();
                                  if (!sound.empty() && object().activeInTree())
                                    AudioManager::Instance()->PlayRising(sound);
                                });
                              } else {
                                image.object().show();
                              }
                            });
  sequence = reveals.realTime();
}

void HoldStarUi::ShowMissing(int earned) const {
  // A negative `earned` counts as none, so every star gets the missing picture.
  for (auto i = static_cast<std::size_t>(std::max(earned, 0)); i < listStar.size(); ++i)
    UIExtention::SetSprite(listStar[i], spMissing);
}
