#pragma once

#include "engine/Component.h"
#include "social/chat/DataChat.h"

namespace engine {
class Button;
class Label;
}
class AvatarObj;
class GuildEmblem;

// One face of a message: who wrote it, and his text or his guild's invitation.
class ChatInfo : public engine::Component {
  DESCRIBED(ChatInfo)

  engine::Ref<AvatarObj> avatar;
  engine::Ref<engine::Label> txtName, txtMessage;
  engine::Ref<engine::Object> holdMessage, holdMessageGuild;
  engine::Ref<GuildEmblem> emblem;
  engine::Ref<engine::Label> txtNameGuild, txtRecruitDeclaration, txtMember, txtLevel;
  engine::Ref<engine::Button> btnJoin, btnInfo;

  void onCreated() override;
  void Init(const DataChat& chat, int maxCharInLine);
  // Breaks a text into lines of about so many UTF-16 units, between words if it has any.
  static std::string GetNewMessage(std::string_view mess, int maxCharInLine);

 private:
  void OnClickJoin();
  void OnClickInfo();
  int InvitingGuild() const;  // 0 for a text
  // A callback that is dropped once this face is hidden or shows something else.
  template <class Callback>
  auto WhileSameGuild(Callback callback);

  DataChat dataChat;
};

// A row of the chat. The player's own messages stand on the other side.
class HoldChat : public engine::Component {
  DESCRIBED(HoldChat)

  int maxCharInLine = 50;
  engine::Ref<ChatInfo> myChat, otherChat;

  void Init(const DataChat& chat);
};
