#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}

class CommanderPlate;
struct DataUser;

// One player of the ranking. A tap opens his card.
class RankItem : public engine::Component {
  DESCRIBED(RankItem)

  engine::Ref<engine::Label> ranking;
  engine::Ref<engine::Image> rankingIcon;
  std::vector<std::string> rankingIconList;  // of the first places
  engine::Ref<CommanderPlate> plate;
  engine::Ref<engine::Label> txtPower;
  engine::Ref<engine::Object> ownMark;  // on the player's own row
  engine::Ref<engine::Button> btnInfo;

  void Init(const std::shared_ptr<DataUser>& dataUser, int idx);

  void onCreated() override;

 private:
  void OpenCard() const;

  std::shared_ptr<DataUser> shown;
};

// The best players, as last heard from the server, with the player among them. It stands beside a ReusedList.
class RankingListCommander : public engine::Component {
  DESCRIBED(RankingListCommander)

  static constexpr int Longest = 200;

  void ReinitData();
  // Reads the players anew and keeps the place, as the player's own formation may have changed.
  void Refresh();

 private:
  int Count() const;
  void ProvideData(engine::Object& row, int idx) const;

  std::vector<std::shared_ptr<DataUser>> dataUsers;
};
