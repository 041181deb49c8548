#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataGuild.h"

namespace engine {
class InputField;
}
class GuildEmblem;

// What founding a guild and changing one have in common: an emblem, a name and a description, written into a record
// of the screen's own until the server has taken it.
class GuildForm : public UIBase {
  DESCRIBED(GuildForm)

  engine::Ref<GuildEmblem> emblem;
  engine::Ref<engine::InputField> inputName, inputDescription;
  engine::Ref<engine::Button> btnChangeAva;

  void Setup() override;
  void RefreshUI() override;

 protected:
  void Edit(DataGuild guild);
  // False, after a toast, while there is no name.
  bool TakeFields();

  DataGuild data;

 private:
  void OnClickChange();
};
