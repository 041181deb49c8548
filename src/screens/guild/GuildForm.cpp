/*
 * Keeps a draft of a guild that derived screens fill with Edit and read back with TakeFields. A
 * chosen emblem goes into `data` at once, whereas typed text stays in its fields until TakeFields
 * copies it, so `data` is complete only after that call.
 */
#include "screens/guild/GuildForm.h"

#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "engine/Owned.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/UiChangeAvaGuild.h"

DESCRIBE(GuildForm, UIBase, emblem, inputName, inputDescription, btnChangeAva)

void GuildForm::Setup() {
  UIBase::Setup();
  BindClick(btnChangeAva, this, &GuildForm::OnClickChange);
}

// The fields are filled only here, so that what the player has typed outlasts a refresh and the choice of an emblem.
void GuildForm::Edit(DataGuild guild) {
  data = std::move(guild);
  inputName->setText(data.name);
  inputDescription->setText(data.description);
  RefreshUI();
}

void GuildForm::RefreshUI() {
  emblem->Show(data.avaId, data.backgroundId);
}

bool GuildForm::TakeFields() {
  // Both fields are copied before the name is checked, so `data` changes even when the result is
  // false.
  data.name = inputName->written();
  data.description = inputDescription->written();
  if (data.name.empty()) ShowToast("name_not_empty");
  return !data.name.empty();
}

void GuildForm::OnClickChange() {
  const auto onChange = [this](int avaId, int backgroundId) {
    data.avaId = avaId;
    data.backgroundId = backgroundId;
    RefreshUI();
  };
  UIManager::Instance()
      ->ShowUI<UiChangeAvaGuild>(UIName::GuildChangeAva)
      ->Init(data.avaId, data.backgroundId, engine::owned(this, onChange));
}
