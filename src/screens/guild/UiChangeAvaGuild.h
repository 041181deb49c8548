#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
}
class GuildEmblem;

// One figure or background to choose.
class BtnAvaGuild : public engine::Component {
  DESCRIBED(BtnAvaGuild)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> imgPreview, imgSelect;

  bool IsSetup = false;
};

// Chooses a guild's emblem. There is nothing to confirm: whoever opened it hears of each choice.
class UiChangeAvaGuild : public UIBase {
  DESCRIBED(UiChangeAvaGuild)
  using OnChange = std::function<void(int avaId, int backgroundId)>;

  engine::Ref<GuildEmblem> preview;
  engine::Ref<BtnAvaGuild> btnPf;
  engine::Ref<engine::Object> holdAll;
  engine::Ref<engine::Button> btnTabAva, btnTabBg;
  std::vector<std::string> spBtnSelect, spBtnSelectAva;  // of tabs and of choices. 0: normal; 1: selected

  void Setup() override;
  void Hide(bool hasShowOutAnim = false) override;
  void Init(int avaId, int backgroundId, OnChange onChange);

 private:
  enum class Tab { Figures, Backgrounds };

  void OpenTab(Tab tab);
  void OnClickBtn(int index);
  void OnChangePreview();
  int& Chosen() { return curTab == Tab::Figures ? avaId : backgroundId; }

  std::vector<engine::Ref<BtnAvaGuild>> listButton;
  Tab curTab = Tab::Figures;
  int avaId = 0, backgroundId = 0;
  OnChange onChange;
};
