/*
 * Lets the player pick a guild's figure and background on two tabs that share one set of buttons.
 * Init takes the present pair and a callback; a click stores the new index, tells the callback
 * both values, and redraws the preview and the tab. The values chosen are places in the picture
 * tables of the guild manager.
 */
#include "screens/guild/UiChangeAvaGuild.h"

#include "engine/interface/Button.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "screens/guild/GuildLook.h"
#include "social/guild/GuildManager.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(BtnAvaGuild, engine::Component, btn, imgPreview, imgSelect)
DESCRIBE(UiChangeAvaGuild, UIBase, preview, btnPf, holdAll, btnTabAva, btnTabBg, spBtnSelect, spBtnSelectAva)

void UiChangeAvaGuild::Setup() {
  UIBase::Setup();
  btnTabAva->clicked.add(this, [this] { OpenTab(Tab::Figures); });
  btnTabBg->clicked.add(this, [this] { OpenTab(Tab::Backgrounds); });
  btnPf->object().hide();
}

void UiChangeAvaGuild::Hide(bool hasShowOutAnim) {
  // Lets go of the callback and what it captured, so a closed screen no longer holds on to whoever
  // opened it.
  onChange = {};
  UIBase::Hide(hasShowOutAnim);
}

void UiChangeAvaGuild::Init(int avaId, int backgroundId, OnChange onChange) {
  this->avaId = avaId;
  this->backgroundId = backgroundId;
  this->onChange = std::move(onChange);
  OnChangePreview();
  OpenTab(Tab::Figures);
}

void UiChangeAvaGuild::OpenTab(Tab tab) {
  curTab = tab;
  const bool isFigures = tab == Tab::Figures;
  const DB_AvaBgFrameGuild& table = *GuildManager::Instance()->dbAvaBgFrame;
  const std::vector<std::string>& pictures = isFigures ? table.avatars : table.bg;
  SetButtonSprite(btnTabAva, spBtnSelect, isFigures);
  SetButtonSprite(btnTabBg, spBtnSelect, !isFigures);
  MasterHelper::InitListObj(pictures.size(), btnPf, listButton, holdAll, [&](BtnAvaGuild& choice, std::size_t place) {
    const int index = static_cast<int>(place);
    // Buttons are filled again at each change of tab, so the click is added the first time only.
    // It captures the place but not the tab, which Chosen() looks up at the click.
    if (!std::exchange(choice.IsSetup, true)) choice.btn->clicked.add(this, [this, index] { OnClickBtn(index); });
    choice.object().name = "Choice" + std::to_string(index);
    choice.object().show();
    UIExtention::SetSprite(choice.imgPreview, pictures[place]);
    UIExtention::SetSprite(choice.imgSelect, spBtnSelectAva.at(index == Chosen() ? 1 : 0));
  });
}

void UiChangeAvaGuild::OnClickBtn(int index) {
  // Writes to avaId or backgroundId according to the open tab: index 3 under Backgrounds makes
  // backgroundId 3 and leaves avaId alone.
  Chosen() = index;
  if (onChange) onChange(avaId, backgroundId);
  OnChangePreview();
  OpenTab(curTab);
}

void UiChangeAvaGuild::OnChangePreview() {
  preview->Show(avaId, backgroundId);
}
