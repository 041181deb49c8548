/*
 * Runs the card of a single item: what it is, what its next level costs, and the buttons to equip,
 * take off, upgrade or recycle it. Init looks the item up by id and keeps it in data, which the
 * handlers and redraws then share. ShowItem sets the equip buttons first, as InitUpgrade goes by
 * them. Equipping works on the tank that the open workshop shows, and both equipping and taking
 * off close the card.
 */
#include "screens/items/UiItemInforUpgrade.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/PowerToast.h"
#include "data/Wallet.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "records/Const.h"
#include "records/tables/DataResSO.h"
#include "screens/garage/UiUpgrade.h"
#include "screens/items/TabRecyclingItem.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/info/TabItemInfo.h"
#include "widgets/items/ItemUi.h"
#include "widgets/resources/ResName.h"
#include "widgets/resources/ShowPrice.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UiItemInforUpgrade, UIBase, infor, groupRank, btnEquipItem, btnUnEquipItem, btnUpgrade, btnQuickUpgrade,
         notiUpgrade, objMaxLevel, btnRecycling, spBtnEquip, spUpgrade, spQuickUpgrade, txtGoldUpgrade, objBook,
         imgBook, txtBookName, txtBookConsume, fx_Upgrade, tabRecyclingItem)

namespace {

// The tank that the workshop shows, if it is the player's.
DataUnitRef targetTank() {
  // Null when the workshop is closed or shows a tank that isn't owned.
  const auto workshop = UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade);
  return workshop && workshop->Shown().isOwned ? workshop->Shown().unit : nullptr;
}

void endTutorial() {
  // Ends just its own step, so a call during another tutorial changes nothing.
  if (!TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem)) return;
  TutorialManager::Instance()->EndTut(ETutorialStep::EquipFirstItem);
  UIManager::Instance()->HideUiActive(UIName::Tutorial);
}

}

void UiItemInforUpgrade::Setup() {
  UIBase::Setup();
  btnEquipItem->clicked.add(this, &UiItemInforUpgrade::onClickEquipItem);
  btnUnEquipItem->clicked.add(this, &UiItemInforUpgrade::onClickUnEquipItem);
  BindClick(btnUpgrade, this, [this] { onClickUpgrade(false); });
  BindClick(btnQuickUpgrade, this, [this] { onClickUpgrade(true); });
  BindClick(btnRecycling, this, &UiItemInforUpgrade::onClickRecycling);
}

void UiItemInforUpgrade::Init(const DataItem& item) {
  // Works on the item that ItemManager holds under this id rather than on the one passed in.
  data = ItemManager::Instance()->GetDataItem(item.id);
  // The recycling panel may still be open from the item shown before.
  tabRecyclingItem->Hide();
  ShowItem();
  ShowTutorial();
}

void UiItemInforUpgrade::Hide(bool hasShowOutAnim) {
  // Run to its end rather than stopped, so that the rank isn't left dim for the next time.
  ie_warningRank.complete();
  UIBase::Hide(hasShowOutAnim);
}

// ---- What is seen

void UiItemInforUpgrade::RefreshUI() {
  // A refresh may come before an item has been set.
  if (!data) return;
  engine::Log::information("CheckErr 2");  // marks a refresh of the card in the log
  ShowItem();
}

void UiItemInforUpgrade::ShowItem() {
  const DataUnitRef wearer = ItemManager::Instance()->GetWearer(data->id);
  // For a worn item the card also gets the pieces of the same set on its wearer; for a spare one
  // that list is empty.
  infor->Init(*data,
              wearer ? ItemManager::GroupBySet(wearer->ListItem)[data->type.resType] : std::vector<DataItemRef>{});
  btnUnEquipItem->object().setActive(wearer != nullptr);
  btnEquipItem->object().setActive(!wearer);
  // The button stays visible without a suitable tank, but with its other sprite.
  SetButtonSprite(btnEquipItem, spBtnEquip, targetTank() != nullptr);
  InitUpgrade();
}

void UiItemInforUpgrade::InitUpgrade() {
  const auto upgrade = ItemManager::Instance()->GetResUpgrade(*data, false);
  // No upgrade means the highest level. A level that isn't above the present one means the price
  // can't be paid: for an item at level 4, 5 is affordable and 4 is not.
  const bool canPay = upgrade && upgrade->level > data->level;
  // At level 1 there is nothing to take back.
  btnRecycling->object().setActive(data->level > 1);
  // At the highest level the two buttons remain for a worn item. This reads the state of
  // btnUnEquipItem, so ShowItem must have set it before.
  for (const auto& button : {btnUpgrade, btnQuickUpgrade})
    button->object().setActive(upgrade || btnUnEquipItem->object().active());
  SetButtonSprite(btnUpgrade, spUpgrade, canPay);
  notiUpgrade->setActive(canPay);
  SetButtonSprite(btnQuickUpgrade, spQuickUpgrade, canPay);
  objBook->setActive(upgrade.has_value());
  objMaxLevel->setActive(!upgrade);
  txtGoldUpgrade->object().parent()->setActive(upgrade.has_value());
  if (!upgrade) return;
  // Gold goes to its own label, and any other resource is shown as books.
  for (const DataResource& part : upgrade->price) {
    part.type.resType == RES_type::Gold ? ShowPrice(txtGoldUpgrade, part) : ShowBooks(part);
  }
}

void UiItemInforUpgrade::ShowBooks(const DataResource& books) {
  const auto hub = DataManager::Instance();
  txtBookName->setText(ResName(books.type));
  UIExtention::SetSprite(imgBook, hub->GetSprite(books.type));
  // Written as owned/needed, such as 3/5, with the colour telling whether it can be paid.
  const std::string count = Colored(Wallet::CanPay(books) ? Const::COLOR_GREEN : "FF4437",
                                    engine::format("{0}/{1}", hub->GetRes(books.type), books.amount));
  UIExtention::SetText(txtBookConsume, "consume_x", count);
}

// The tutorial lets nothing else be pressed, so it ends where the equip button would do nothing, or harm.
void UiItemInforUpgrade::ShowTutorial() {
  constexpr float DelayHand = 0.5f;  // seconds
  if (!TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem)) return;
  const DataUnitRef tank = targetTank();
  // The hand points at the equip button only if that is visible, an owned tank is shown and the
  // item fits a free place on it.
  const bool helps = btnEquipItem->object().active() && tank && ItemManager::Instance()->FitsFreePlace(*data, *tank);
  if (!helps) return endTutorial();
  UIManager::Instance()
      ->ShowUI<UiTutorial>(UIName::Tutorial)
      ->SetupTouch(*btnEquipItem->object().get<engine::Frame>(), -1, DelayHand);
}

void UiItemInforUpgrade::WarningRank() {
  constexpr int Blinks = 8;
  constexpr float Interval = 0.1f, Bright = 0.96f, Dim = 0.64f;
  // A second warning replaces the first, as both would set the same alpha.
  ie_warningRank.stop();
  auto blinking = engine::tween::sequence(*this);
  // Eight steps of 0.1 seconds, bright on even and dim on odd ones. The last is dim, so the fade
  // back to 1 closes it after 0.9 seconds in all.
  for (int i = 0; i < Blinks; ++i) {
    blinking.call([this, i] { groupRank->setAlpha(i % 2 == 0 ? Bright : Dim); }).wait(Interval);
  }
  ie_warningRank = blinking.append(engine::tween::fade(*groupRank, 1, Interval));
}

// ---- What is pressed

void UiItemInforUpgrade::onClickUpgrade(bool isQuick) {
  const auto items = ItemManager::Instance();
  // Asked again at the press, because quick and single upgrades differ and the resources may have
  // changed since the card was drawn.
  const auto upgrade = data ? items->GetResUpgrade(*data, isQuick) : std::nullopt;
  if (!upgrade) return;
  // Here an upgrade exists but can't be paid, which is worth a message; at the highest level the
  // press is silent.
  if (upgrade->level <= data->level) return ShowToast("not_enought_resources");
  // The level is raised in the callback given to Pay. It captures locals by reference, so it
  // relies on being run before Pay returns.
  const bool isPaid = Wallet::Pay(upgrade->price, LogServer::UpgradeItem, [&] {
    items->UpgradeItem(data, upgrade->level);
    GameManager::OnUpgradeItem(*data);
  });
  if (!isPaid) return;
  AudioManager::Instance()->PlaySFX(EAudioClip::upgradeItem);
  AnimUpgrade();
}

void UiItemInforUpgrade::AnimUpgrade() {
  constexpr float Height = 30, Seconds = 0.3f;
  // Puts the item back at rest first. A jump started in mid-air would take that height as its new
  // ground, and quick presses would make the item drift.
  hop.complete();
  engine::Frame& thing = *engine::Frame::of(infor->itemPreview->object());
  hop = engine::tween::jump(thing, thing.position(), Height, 1, Seconds);
  for (const auto& effect : fx_Upgrade) effect->restart();
}

void UiItemInforUpgrade::onClickRecycling() {
  if (!data) return;
  tabRecyclingItem->Show();
  tabRecyclingItem->Init(data);
}

void UiItemInforUpgrade::onClickEquipItem() {
  AudioManager::Instance()->PlaySFX(EAudioClip::equipItem);
  const auto workshop = UIManager::Instance()->GetUiActive<UiUpgrade>(UIName::Upgrade);
  // Needs an item that nobody wears and an open workshop whose tank may be changed; otherwise the
  // press has no effect beyond the sound.
  if (!data || !workshop || ItemManager::Instance()->GetWearer(data->id) || !workshop->Shown().MayChange()) return;
  // Comes before the rank check, so that a player whose rank is too low isn't held in the
  // tutorial.
  endTutorial();
  if (!ItemManager::IsRankEnough(*data)) {
    WarningRank();
    return ShowToast("not_enough_military_rank");
  }
  // The change is passed as a function so that WithPowerToast can wrap it.
  WithPowerToast([&] { ItemManager::Instance()->EQuipItem(workshop->Shown().unit->type, data->id); });
  // The card closes before the redraw, which shows the workshop with its new equipment.
  Hide();
  UIManager::Instance()->RefreshUI();
}

void UiItemInforUpgrade::onClickUnEquipItem() {
  AudioManager::Instance()->PlaySFX(EAudioClip::unequipItem);
  // Works while the workshop shows an owned tank. The item itself must be worn, but its wearer
  // isn't compared with that tank.
  if (!data || !targetTank() || !ItemManager::Instance()->GetWearer(data->id)) return;
  WithPowerToast([&] { ItemManager::Instance()->UnEquipItem({data}); });
  Hide();
  UIManager::Instance()->RefreshUI();
}
