#pragma once

#include "engine/Component.h"
#include "records/DataTypeResource.h"

namespace engine {
class Image;
class Label;
class Picture;
}
struct DB_Item;
struct DB_SpriteItem;

// How a resource looks: its picture on the colour of its rarity. Tanks and their cards add their faction; equipment
// adds its place on the tank, its stars and, if it is very rare, a glow. A whole cell has all parts; a small one
// has only the icon, with or without its background.
class VisualResUI : public engine::Component {
  DESCRIBED(VisualResUI)

  engine::Ref<engine::Image> bg, icon;
  engine::Ref<engine::Image> frame, faction;     // of a tank
  engine::Ref<engine::Image> bgSet, imgIconSet;  // the place of an item
  engine::Ref<engine::Image> bgStar;
  engine::Ref<engine::Label> txtStar;
  engine::Ref<engine::Image> fxFrame;  // around an item with stars
  engine::Ref<engine::Image> holdFx;   // the glow, which takes the colour of the rarity
  std::string dish;                    // "rewards/saucer", where it lies on something else than a cell

  // The last two arguments are pictures that replace the resource's own background and icon.
  void Init(const DataTypeResource& type, int star = 0, std::string_view bgDf = {}, std::string_view iconDf = {});

 private:
  void SetGround(std::string picture);
  void InitCharacter(const DataTypeResource& type);
  void InitItem(const DB_Item& item, int star);
  void InitStar(std::string_view badge, int star);
  void InitSet(std::string_view place, std::string_view badge);
  void InitFx(const DB_SpriteItem& sprites, int star);

  std::shared_ptr<engine::Picture> plain;  // what is behind a resource that has no colour of its own
};
