/*
 * Keeps one number of the top bar in step with what the player owns, and leads to where more can
 * be had. `value` is what is on display: SetupDataTop sets it at once, while UpdateText lets a
 * count move it step by step through ShowValue. A count that is cut short leaves the number last
 * shown, and the next one starts from there.
 */
#include "widgets/shell/DataTopUi.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/resources/ResourceCollectVisualizer.h"
#include "widgets/shell/UITop.h"
#include "widgets/Shop.h"

DESCRIBE(DataTopUi, engine::Component, type, txtValue, visualIcon, btnPlus, fx)

namespace {

struct Plus {
  std::string name;  // for the analytics
  UIName leadsTo;
  Shop::Section section{};
};

// A counter with a plus button must have one of these four types, or its click throws. Blue
// crystals name no section, as ClickPlus reads it only for the shop.
Plus plusOf(const DataTypeResource& type) {
  switch (type.resType) {
    case RES_type::Gold:
      return {"gold", UIName::Shop, Shop::Packs};
    case RES_type::Gem:
      return {"gem", UIName::Shop, Shop::Packs};
    case RES_type::Evolution_Player:
      return {"evo_" + std::to_string(type.id), UIName::Shop, Shop::Chests};
    case RES_type::Crystal:
      return {"crystal_blue", UIName::BuyCrystalBlue};
    default:
      throw std::invalid_argument("nothing leads to more " + DataTypeResource::GetKeyRes(type));
  }
}

}

void DataTopUi::Setup() {
  SetupDataTop(type);
  if (btnPlus) btnPlus->clicked.add(this, &DataTopUi::ClickPlus);
}

void DataTopUi::SetupDataTop(const DataTypeResource& type) {
  const auto hub = DataManager::Instance();
  this->type = type;
  UIExtention::SetSprite(visualIcon, hub->GetSprite(type));
  txtModifier = object().get<IUITopTextModifier>().get();
  // A count still running would go on writing amounts of the former type.
  counting.stop();
  ShowValue(hub->GetRes(type));
}

void DataTopUi::ShowValue(int value) {
  this->value = value;
  const std::string text = UITop::ConvertMoneyToString(value);
  txtValue->setText(txtModifier ? txtModifier->ModifyText(text) : text);
}

// With 100 shown and 150 owned it counts up over a second. While the gift window is open it leaves
// 100 standing, so a later call still finds the rise; a drop is counted even then.
void DataTopUi::UpdateText() {
  constexpr float Seconds = 1, Delay = 0.1f, Bounce = 0.25f;
  const int owned = DataManager::Instance()->GetRes(type);
  const bool isGiftOpen = bool(UIManager::Instance()->GetUiActive(UIName::ReceiveGift));
  counting.stop();
  if (owned == value || (owned > value && isGiftOpen)) return;
  counting =
      engine::tween::count(*this, value, owned, Seconds, [this](std::int64_t on) { ShowValue(static_cast<int>(on)); });
  counting.delay(Delay);
  if (owned < value) return;
  counting.onStart([this] {
    if (fx) fx->restart();
    if (!visualIcon) return;
    // Ends a punch that is still running, so that the next one starts from the icon's normal size.
    engine::tween::complete(visualIcon->object());
    engine::tween::punchScale(visualIcon->object(), {Bounce, Bounce}, Seconds / 2);
  });
}

void DataTopUi::Collect(const engine::Frame& from, int icons) const {
  const auto flights = ResourceCollectVisualizer::Instance();
  if (!flights || !object().activeInTree()) return;
  flights->VisualizeResourceCollect(type, from, *object().get<engine::Frame>(), icons);
}

void DataTopUi::ClickPlus() {
  const auto manager = UIManager::Instance();
  const Plus plus = plusOf(type);
  GameManager::LogEvent(LogEvent::ClickPlusInUiTop(plus.name));
  UIBase::PlayClickBtnFx();
  // The click has been logged and heard by now, even if it leads nowhere.
  if (manager->CurrentName == UIName::Shop || manager->IsAction) return;
  if (plus.leadsTo == UIName::Shop) return Shop::Visit(plus.section);
  manager->ShowUI(plus.leadsTo);
}
