#pragma once

#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

class TabResInforBase;

// Explains a resource that the player has touched.
class UiResInfor : public UIBase {
  DESCRIBED(UiResInfor)

  engine::Ref<TabResInforBase> tabChestGuildBoss, tabResInfor, tabItemInfor;

  // Whether there is something to say about it.
  static bool HasInfor(const DataResource& data);
  void Setup() override;
  void Init(const DataResource& data);

 private:
  void ShowTab(TabResInforBase& tab, const DataResource& data);

  engine::Ref<TabResInforBase> curTab;
};
