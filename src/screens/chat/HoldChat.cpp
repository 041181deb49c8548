/*
 * Fills a row of the chat from one message. HoldChat picks the face by comparing the writer with
 * the player, and that ChatInfo shows either a text, flattened and broken into lines, or a guild's
 * invitation. InvitingGuild makes this choice, and the two buttons use the same number for their
 * requests. Rows are filled again with other messages, so answers that come later are checked
 * against what the face shows by then.
 */
#include "screens/chat/HoldChat.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/players/AvatarObj.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(ChatInfo, engine::Component, avatar, txtName, txtMessage, holdMessage, holdMessageGuild, emblem, txtNameGuild,
         txtRecruitDeclaration, txtMember, txtLevel, btnJoin, btnInfo)
DESCRIBE(HoldChat, engine::Component, maxCharInLine, myChat, otherChat)

namespace {

// The length is checked before a word is added, so a line may run over by its last word. With a
// line of 10, "hello " counts 6 and "world " makes 12, and the word after them starts a new line.
std::string brokenBetweenWords(std::string_view text, std::size_t line) {
  std::string broken;
  std::size_t inLine = 0;
  for (const std::string& word : engine::fieldsOf(text, ' ')) {
    if (inLine > line) {
      broken += '\n';
      inLine = 0;
    }
    broken += word + " ";
    inLine += engine::lengthOf(word) + 1;
  }
  return broken;
}

// The loop ends because each piece takes something off the text. GetNewMessage therefore asks for
// lines of at least two units, so that a character of two units still fits.
std::string cutIntoLines(std::string_view text, std::size_t line) {
  std::string broken;
  while (!text.empty()) {
    const std::string_view piece = engine::beginningOf(text, line);
    text.remove_prefix(piece.size());
    broken.append(piece).append(text.empty() ? "" : "\n");
  }
  return broken;
}

}

void HoldChat::Init(const DataChat& chat) {
  const bool isOwn = chat.userId == DataManager::Instance()->GetMyInfo().userId;
  myChat->object().setActive(isOwn);
  otherChat->object().setActive(!isOwn);
  (isOwn ? myChat : otherChat)->Init(chat, maxCharInLine);
}

void ChatInfo::onCreated() {
  BindClick(btnJoin, this, &ChatInfo::OnClickJoin);
  BindClick(btnInfo, this, &ChatInfo::OnClickInfo);
}

void ChatInfo::Init(const DataChat& chat, int maxCharInLine) {
  constexpr std::size_t LongestMessage = 300;  // whatever another device sends
  // Kept before anything is chosen, since InvitingGuild reads this copy and not the parameter.
  dataChat = chat;
  dataChat.InitData();
  avatar->Init(chat.avaId, chat.frameId);
  txtName->setText(PlayerLook::OneLine(chat.name));
  holdMessageGuild->setActive(InvitingGuild() > 0);
  holdMessage->setActive(InvitingGuild() == 0);
  if (InvitingGuild() == 0) {
    const std::string text = PlayerLook::Flattened(chat.message, LongestMessage);
    // Escaping comes last, so that the characters it adds don't count towards the length of a
    // line.
    return txtMessage->setText(engine::escapeMarkup(GetNewMessage(text, maxCharInLine)));
  }
  // There is a guild here, because InvitingGuild gives a number above 0 only if chatGuild is set.
  const DataChatGuild& guild = *dataChat.chatGuild;
  emblem->Show(guild.avaId, guild.backgroundId);
  txtNameGuild->setText(PlayerLook::OneLine(guild.name));
  txtMember->setText(engine::format("{0}/{1}", guild.countMember, guild.maxMember));
  txtLevel->setText(engine::format("Lv.{0}", guild.level));
  txtRecruitDeclaration->setText(
      GuildLook::Description(guild.recruitDeclaration.empty() ? guild.description : guild.recruitDeclaration));
}

std::string ChatInfo::GetNewMessage(std::string_view mess, int maxCharInLine) {
  const auto line = static_cast<std::size_t>(std::max(maxCharInLine, 2));  // one character may take two units
  if (engine::lengthOf(mess) <= line) return std::string(mess);
  return engine::contains(mess, " ") ? brokenBetweenWords(mess, line) : cutIntoLines(mess, line);
}

// ---- Invitations

int ChatInfo::InvitingGuild() const {
  // An invitation needs a guild with a name and an id above 0. Anything else is shown as a text.
  const auto& guild = dataChat.chatGuild;
  return guild && !guild->name.empty() ? std::max(guild->id, 0) : 0;
}

template <class Callback>
auto ChatInfo::WhileSameGuild(Callback callback) {
  // The id is taken when the request is made and compared when the answer comes, as the row may
  // have been given another message in between.
  return whileShown(this, [this, id = InvitingGuild(), callback](auto answer) {
    if (InvitingGuild() == id) callback(answer);
  });
}

void ChatInfo::OnClickInfo() {
  const auto show = [](const DataGuildRef& guild) {
    guild ? GuildScreens::ShowCard(guild) : ShowToast("request_faild");
  };
  GuildManager::Instance()->GetDataGuild(InvitingGuild(), WhileSameGuild(show), true);
}

void ChatInfo::OnClickJoin() {
  // A member of a guild is turned away before any request is sent.
  if (DataManager::Instance()->GetMyInfo().guildId > 0) return ShowToast("has_join_guild");
  GuildManager::Instance()->RequestJoinGuild(InvitingGuild(), WhileSameGuild([](EStatusJoinGuild answer) {
                                               GuildScreens::ToastJoinAnswer(answer);
                                               UIManager::Instance()->RefreshUI();  // a new member gets his guild's tab
                                             }));
}
