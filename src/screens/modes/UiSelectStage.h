#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "records/DataResource.h"
#include "records/enums/Battle.h"

class FigureUi;
class ListResUi;
namespace engine {
class Label;
}

// The page of a mode that is entered for free once a day, and then with tickets. It shows one stage at a time, with its
// boss and the kinds of its rewards.
class UiSelectStage : public UIBase {
  DESCRIBED(UiSelectStage)

  engine::Ref<FigureUi> bossPreview;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Label> levelText, ticketText, bossName, playButtonText;
  engine::Ref<engine::Button> playButton, nextLevelButton, previousLevelButton, buyTicket;
  engine::Ref<engine::Object> lockScreen;     // covers the page until the player has the rank
  std::vector<std::string> playButtonSprite;  // pictures without an entry, and with one

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override { ValidateTicket(); }  // a gift may bring an entry

 protected:
  struct Words {
    GameMode mode;
    const char* ticketKey;       // of the text that counts its tickets
    const char* negativeReason;  // tells the log that a count below zero was put right
  };
  virtual Words GetWords() const = 0;
  virtual int NewestLevel() const;
  virtual std::vector<DataResource> RewardsOf(int level) const = 0;
  virtual DataTypeResource BossOf(int level) const = 0;

 private:
  void ValidateTicket();
  void SelectLevel(int level);
  void NextLevel() { SelectLevel(currentSelectedLevel + 1); }
  void PreviousLevel() { SelectLevel(currentSelectedLevel - 1); }
  void ValidateNavigateLevelButton();
  void PreviewBoss(int level);
  void BuyTicket();
  void Play();

  int currentSelectedLevel = 1;
  bool isPlay = false;  // the curtain is closing
};

class UiSelectLevelDungeon : public UiSelectStage {
  DESCRIBED(UiSelectLevelDungeon)

  Words GetWords() const override { return {GameMode::Dungeon, "dungeon_ticket_x", "negative_dungeon_ticket"}; }
  int NewestLevel() const override;
  std::vector<DataResource> RewardsOf(int level) const override;
  DataTypeResource BossOf(int level) const override;
};

class UiSelectLevelSecretTreasure : public UiSelectStage {
  DESCRIBED(UiSelectLevelSecretTreasure)

  Words GetWords() const override {
    return {GameMode::SecretTreasure, "secret_treasure_ticket_x", "negative_amount_st_ticket"};
  }
  std::vector<DataResource> RewardsOf(int level) const override;
  DataTypeResource BossOf(int level) const override;
};
