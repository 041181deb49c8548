/*
 * Lets the player mark a language room without entering it. Show starts from the room in use, a
 * click changes just curLang, and all rows are then filled again so that the mark moves. A choice
 * that isn't confirmed is forgotten at the next Show.
 */
#include "screens/chat/PopupChatList.h"

#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "social/chat/ChatManager.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(BtnChannelChat, engine::Component, btn, txtChannelName)
DESCRIBE(PopupChatList, engine::Component, holdAll, btnChannelPf, spChannelSelect, inputChannel, btnEnterChannel,
         btnClose)

void PopupChatList::Show() {
  object().show();
  curLang = ChatManager::Instance()->CurIdLanguageChat();
  InitChannel();
}

void PopupChatList::Hide() {
  object().hide();
}

void PopupChatList::OnClickChanelChat(int room) {
  curLang = room;
  InitChannel();
}

void PopupChatList::InitChannel() {
  const std::vector<DB_ChannelChat>& rooms = ChatManager::Instance()->dbChannelChat;
  MasterHelper::InitListObj(rooms.size(), btnChannelPf, listChannel, holdAll,
                            [&](BtnChannelChat& choice, std::size_t i) {
                              // The click keeps the room's id from the first filling, while name
                              // and mark are set at each. So a row has to stand for the same room
                              // every time, which holds as long as the rooms keep their order.
                              if (!std::exchange(choice.IsSetup, true))
                                choice.btn->clicked.add(this, [this, id = rooms[i].id] { OnClickChanelChat(id); });
                              choice.object().show();
                              choice.txtChannelName->setText(LocalizedName(rooms[i].channel));
                              SetButtonSprite(choice.btn, spChannelSelect, rooms[i].id == curLang);
                            });
}
