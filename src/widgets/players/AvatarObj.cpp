/*
 * Sets the two pictures of an avatar, from their names or from ids. The ids are looked up in the
 * avatar table, and the results go to the other overload.
 */
#include "widgets/players/AvatarObj.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIExtention.h"
#include "records/tables/DataAvatarSO.h"

DESCRIBE(AvatarObj, engine::Component, imgAvatar, imgFrame, btn)

void AvatarObj::Init(std::string_view avatar, std::string_view frame) {
  UIExtention::SetSprite(imgAvatar, avatar);
  UIExtention::SetSprite(imgFrame, frame);
}

void AvatarObj::Init(int avaId, int frameId) {
  const DataAvatarSO& table = *DataManager::Instance()->dbAvatar;
  Init(table.GetAvatar(avaId), table.GetFrame(frameId));
}
