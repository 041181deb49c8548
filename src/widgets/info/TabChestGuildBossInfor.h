#pragma once

#include <vector>

#include "widgets/info/TabResInforBase.h"

namespace engine {
class Label;
}
class HoldInfoItemChestGuildBoss;
class VisualResUI;

// What can be in a chest of the guild's boss.
class TabChestGuildBossInfor : public TabResInforBase {
  DESCRIBED(TabChestGuildBossInfor)

  engine::Ref<engine::Label> txtName;
  engine::Ref<VisualResUI> preview;
  engine::Ref<HoldInfoItemChestGuildBoss> holdInforPf;  // the original, hidden
  engine::Ref<engine::Object> holdAll;

  void Show(const DataResource& d) override;

 private:
  std::vector<engine::Ref<HoldInfoItemChestGuildBoss>> listDes;
};
