/*
 * Shows the guilds in a popup and searches among them. RefreshUI asks the manager for the list and
 * draws it at the answer. A search draws its results through the same ShowList and brings up the
 * return button, which leads back to RefreshUI.
 */
#include "screens/guild/UiGuildListPopup.h"

#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/Toast.h"
#include "screens/guild/GuildScreens.h"
#include "screens/guild/HoldGuildInfor.h"
#include "social/guild/GuildManager.h"

DESCRIBE(UiGuildListPopup, UIBase, inputSearch, btnSearch, btnReturnSearch, listGuild, objEmpty)

void UiGuildListPopup::Setup() {
  UIBase::Setup();
  btnSearch->clicked.add(this, &UiGuildListPopup::OnClickSearchGuild);
  btnReturnSearch->clicked.add(this, &UiGuildListPopup::OnClickReturnSearch);
  // Submitting the text field does the same as a click on the search button.
  inputSearch->submitted.add(this, &UiGuildListPopup::OnClickSearchGuild);
}

void UiGuildListPopup::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiGuildListPopup::RefreshUI() {
  btnReturnSearch->object().hide();
  GuildManager::Instance()->RequestListGuild(
      "", whileShown(this, [this](EStatusJoinGuild) {
        // It comes anew with each answer, and stays where the player has scrolled it.
        engine::Scroll& scroll = *listGuild->object().get<engine::Scroll>();
        const engine::Vec2 place = scroll.offset();
        // listGuild may hold no value; an empty list is then drawn, and objEmpty shows.
        ShowList(GuildManager::Instance()->listGuild.value_or(std::vector<DataGuildRef>()));
        scroll.setOffset(place);
      }));
}

void UiGuildListPopup::OnClickSearchGuild() {
  // An empty field ends in a toast, and the list on display stays as it is.
  if (inputSearch->written().empty()) return ShowToast("not_empty");
  GuildManager::Instance()->SearchGuild(inputSearch->written(),
                                        engine::owned(this, [this](std::vector<DataGuildRef> found) {
                                          ShowList(std::move(found));
                                          // The way back appears together with the results, so it
                                          // isn't offered while the whole list is still in view.
                                          btnReturnSearch->object().show();
                                        }));
}

void UiGuildListPopup::ShowList(std::vector<DataGuildRef> curList) {
  objEmpty->setActive(curList.empty());
  // The callback holds its own copy of the list, because rows can be filled after this call, when
  // the parameter is gone.
  listGuild->show(engine::countOf(curList),
                  [curList](engine::Object& row, int i) { row.get<HoldGuildInfor>()->Init(engine::at(curList, i)); });
}
