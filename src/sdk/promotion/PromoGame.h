#pragma once

#include <memory>

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Picture;
}
struct PromoGameOb;

// The button of another game of ours, with its icon. Several icons take turns.
class PromoGame : public engine::Component {
  DESCRIBED(PromoGame)

  engine::Ref<engine::Button> uiBt;
  engine::Ref<engine::Image> uiImg;
  std::shared_ptr<engine::Picture> spDefault;  // until the icon is there

  void intitGame(engine::Ref<engine::Button> bt, engine::Ref<engine::Image> img, std::shared_ptr<PromoGameOb> g);
  void intitGame(std::shared_ptr<PromoGameOb> g);
  // Without a picture the icon is fetched. A game that has none shows nothing.
  void show(std::shared_ptr<engine::Picture> sp2);
  void onclickOtherGame();

  void onEnabled() override;

 private:
  void Load(std::size_t index);
  void ShowFirst(std::shared_ptr<engine::Picture> icon);
  void AddFurther(std::size_t index, std::shared_ptr<engine::Picture> icon);
  engine::Routine TakeTurns();

  std::shared_ptr<PromoGameOb> gameOb;
  std::size_t idxImg = 0;
  bool isani = false;
  bool isLoadOk = false;  // it shows a real icon
};
