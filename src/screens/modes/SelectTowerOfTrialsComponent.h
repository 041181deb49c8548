#pragma once

#include <string>

#include "engine/Component.h"
#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"

class FigureUi;
class ListResUi;
namespace engine {
class Button;
class Image;
class Label;
}

// One tower of trials: a floor with its opponent and its reward, or the reason why it can't be entered today.
class SelectTowerOfTrialsComponent : public engine::Component {
  DESCRIBED(SelectTowerOfTrialsComponent)

  ETowerType towerType = ETowerType::TowerAll;
  engine::Ref<ListResUi> listRes;
  engine::Ref<engine::Label> levelText;
  engine::Ref<FigureUi> bossPreview;
  engine::Ref<engine::Object> lockScreen, stagePanel;
  engine::Ref<engine::Button> nextLevelButton, previousLevelButton, playButton, selectTankButton, lockButton;
  engine::Ref<engine::Image> imgTank;  // the tank that would go in
  engine::Ref<engine::Label> lockText;
  std::string lockDesNotOpened, lockDesNoTankCompatible;  // text keys

  void Init();
  void onCreated() override;

 private:
  void SetInitialTankForTower() const;
  void SelectLevel(int level);
  void NextLevel() { SelectLevel(currentSelectedLevel + 1); }
  void PreviousLevel() { SelectLevel(currentSelectedLevel - 1); }
  void PreviewBoss(int level);
  void ValidateNavigateLevelButton();
  void OnSelectTankButtonClicked();
  void OnSelectTankAndEnterGame(const DataTypeResource& tank, bool isRemembered);
  void PlayTowerOfTrials();
  void OnLockButtonClicked();

  int currentSelectedLevel = 1;
  bool isPlay = false;  // the curtain is closing
  std::string lockKey;
};
