/*
 * Declares the popup that lists guilds and searches them, with one reused list for both the whole
 * list and the results.
 */
#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataGuild.h"

namespace engine {
class InputField;
class ReusedList;
}

// All guilds, and a search among them.
class UiGuildListPopup : public UIBase {
  DESCRIBED(UiGuildListPopup)

  engine::Ref<engine::InputField> inputSearch;
  engine::Ref<engine::Button> btnSearch;
  engine::Ref<engine::Button> btnReturnSearch;  // back to the whole list
  engine::Ref<engine::ReusedList> listGuild;
  engine::Ref<engine::Object> objEmpty;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // Asks for the whole list again and hides the return button, so a refresh from elsewhere also
  // ends a search.
  void RefreshUI() override;

 private:
  void OnClickSearchGuild();
  void OnClickReturnSearch() { RefreshUI(); }
  void ShowList(std::vector<DataGuildRef> curList);
};
