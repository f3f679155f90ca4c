/*
 * Feeds experience items to one hero by text commands and redraws the dialog from the answers.
 * ShowCardUpgrade picks the hero and starts listening; a press reaches OnPress, which sends the
 * first use and starts a timer. From then on OnHeld and OnItemUsed drive each other: the timer
 * sends a use, its answer raises the count and sets the timer again, until OnRelease clears the
 * shared state. CountOfUse and UseItem read m_curUseItemSId, so it has to be set before either is
 * called.
 */
#include "game/heroes/growth/CardUpgradeSys.h"

#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/UICamera.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/PveData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

// No hero passes the player's own.
bool IsFull(const Ref<GameCard>& hero) {
  // A hero on another level than the lord isn't full, whatever his experience. On the same level
  // he is full when his experience reaches next_exp_, or when the table has no row for that level.
  auto lord = getPlayerGameCard();
  if (!hero || !lord || hero->game_card_->card_level_ != lord->game_card_->card_level_) return false;
  auto row = getCardExpData(lord->game_card_->card_level_);
  return !row || hero->game_card_->card_exp_ >= row->next_exp_;
}

// What a hero can still learn until the player's own level holds him back.
double RoomFor(const GameCard& hero) {
  auto row = getPlayerExpData(game_client_->player_->player_level_);
  // Starts below zero, as the experience he already has on this level is part of the first step.
  // At level 9 with 30 experience, a cap of 10 and steps of 100 and 150, the room is -30 + 100 +
  // 150 = 220. The cap's own step counts too, because he can still fill it without rising.
  double room = -hero.game_card_->card_exp_;
  for (int level = hero.game_card_->card_level_; row && level <= row->card_level_max_; ++level) {
    if (auto step = getCardExpData(level)) room += step->next_exp_;
  }
  return room;
}

// How many more items each answer brings, for a hero of that level.
int StepAt(int level) {
  return level >= 70 ? 4 : level >= 60 ? 3 : level >= 50 ? 2 : 1;
}

Ref<CardUpgradeUI::CardUpgradeNeedBoxData> BoxOf(const Ref<ItemData>& item) {
  auto row = item->sitem_data_;
  int count = PubMethod::Owned(row->item_sid_);
  bool isTorn = PubMethod::IsCardDebris(row->item_type_);
  auto box = New<CardUpgradeUI::CardUpgradeNeedBoxData>();
  box->ItemSId = row->item_sid_;
  box->BgQualityName = PubMethod::GetQualityBGName(row->quality_level_, 0, isTorn);
  box->IconName = item->itemIcon_;
  box->ItemName = item->itemName_;
  // The dialog compares this text with "0" to decide whether to show the plus sign, so it has to
  // stay a bare number.
  box->ItemCount = Str(count);
  box->Gives = Lang(10805, {row->item_effect_param1_});  // "Experience +{0}"
  box->color = PubMethod::GetQualityColor(row->quality_level_);
  box->UseAtlas = PubMethod::GetAtlasByAtlasName(item->itemAtlas_, isTorn, count == 0);
  return box;
}

Ref<CardUpgradeUI::CardUpgradeData> DialogOf(const Ref<GameCard>& hero) {
  auto row = hero->card_data_;
  auto state = hero->game_card_;
  auto data = New<CardUpgradeUI::CardUpgradeData>();
  data->BgQualityName = PubMethod::GetQualityBGName(state->card_official_rank_, 1, false);
  data->CardLevel = Str(static_cast<int>(state->card_level_));
  data->CardName = row->cardName_;
  auto look = PubMethod::GetWornLook(row);
  data->UseAtlas = PubMethod::GetAtlasByAtlasName(look->atlasName_);
  data->CardSpriteName = look->cardIcon_;
  data->m_forceType = PubMethod::GetForceTypeIcon(row->force_type_);
  data->m_attackType = PubMethod::GetCardAttackTypeName(row->attack_type_);
  if (auto info = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<CardInfoSystem>()) {
    data->ExpContent = info->GetExpLabel(hero, data->ExpSliderValue);
  }
  PubMethod::GetShowStarInfo(state->card_star_level_, data->StarCount, data->m_iconName);
  for (int sid : getCardExpItems()) {
    // An item without a row is skipped and the next one moves up, so a box's place follows this
    // list and not the table.
    if (auto item = getItemData(sid)) data->BoxDataList.Add(BoxOf(item));
  }
  return data;
}

}  // namespace

CardUpgradeSys::CardUpgradeSys(Ref<FightingValueChangeUI> fightValueUI) : m_fightValueUI(fightValueUI) {
  auto dialog = PubMethod::OnScreen("PublicDialog/CardUpgradeDialog");
  m_cardUpgradeUI = New<CardUpgradeUI>(
      dialog,
      Callback<EventType, Ref<CardUpgradeUI::CardUpgradeNeedBoxData>>(this, &CardUpgradeSys::OnUIEvent));
  m_cardUpgradeUI->HideUI();
  On(ServerEvents::HandleCardLevelUpCmd, &CardUpgradeSys::OnLevelUp);
  On(ServerEvents::HandleUseItem, &CardUpgradeSys::OnItemUsed);
  // Deaf until a hero is shown; ShowCardUpgrade and HideUI switch this on and off.
  Hear(false);
}

void CardUpgradeSys::ShowCardUpgrade(int cardSId) {
  m_toldGuide = false;
  m_curShowCardSId = cardSId;
  m_curUseItemSId = -1;
  m_fightValueUI->Note(cardSId);
  Hear(true);
  Follow(m_cardUpgradeUI->GetRoot(), {this, &CardUpgradeSys::Fill});
}

void CardUpgradeSys::HideUI() {
  // Stops the timer first, or a held press would go on using items behind the closed dialog.
  OnRelease();
  m_cardUpgradeUI->HideUI();
  Hear(false);
}

void CardUpgradeSys::Destroy() {
  ServerListener::Destroy();
  OnRelease();
  m_cardUpgradeUI->Destroy();
  VornCore::GetInstance()->GetResourceMgr()->ClearResources(false);
}

void CardUpgradeSys::Fill() {
  // A hero who isn't in the bag leaves the dialog as it was.
  if (auto hero = game_client_->card_bag_->getGameCard(m_curShowCardSId)) {
    m_cardUpgradeUI->SetData(DialogOf(hero));
  }
}

// --- Answers.

// What they bring is shown at once; they say nothing of the power, which may still be rolling up.

// Each answer leads to the next, at a pace at which one can let go.
void CardUpgradeSys::OnItemUsed() {
  Fill();
  constexpr float between = 0.3f;
  // A short tap ends here: its answer comes while m_isUseItem is still false, so nothing more is
  // sent.
  if (!m_isUseItem) return;
  if (!CountOfUse()) return OnRelease();
  // At level 55 the step is 2. The press uses 1, the first held use 1 again, and the following
  // ones 3, 5, 7 and so on, until UseItem caps them.
  m_curUseCount += m_addFrequency;
  m_oneClickId = TimerHelper::SetTimer({this, &CardUpgradeSys::OnHeld}, between);
}

void CardUpgradeSys::OnLevelUp(std::int32_t hero) {
  if (hero != m_curShowCardSId) return;  // who learns while nobody looks
  Fill();
  m_fightValueUI->Tell(m_curShowCardSId);
  m_cardUpgradeUI->CardLevelUp();
}

// --- Press, hold and let go.

void CardUpgradeSys::OnUIEvent(EventType type, Ref<CardUpgradeUI::CardUpgradeNeedBoxData> box) {
  // A press on a box without data arrives with a null box and matches no branch, so it is ignored.
  if (type == EventType::Close) {
    HideUI();
    GuideSys::ExcuteNextGuide();
  } else if (type == EventType::StopUse) {
    OnRelease();
  } else if (box) {
    OnPress(box->ItemSId);
  }
}

void CardUpgradeSys::OnPress(int itemSid) {
  constexpr int tooHigh = 389, highest = 275;
  constexpr float goesOnAfter = 1;
  auto hero = game_client_->card_bag_->getGameCard(m_curShowCardSId);
  bool isFull = IsFull(hero);
  // Fullness is tested before ownership, so that a hero who can't learn more isn't sent to buy
  // items.
  if (isFull || !PubMethod::Owned(itemSid)) {
    GuideSys::Refuse();
    if (!isFull) return GotoBuyExp(itemSid);
    // If the table still has a row for his level, it is the lord's level that holds him back;
    // without one he has reached the end of the table.
    return Toast(getCardExpData(hero->game_card_->card_level_) ? tooHigh : highest);
  }
  m_curUseCount = 1;
  m_curUseItemSId = itemSid;
  // Even one item would be mostly wasted, so the player is asked first. No hold starts from here:
  // m_isClick stays false, and a yes uses a single item.
  if (!CountOfUse()) {
    constexpr int question = 10806;
    return Ask(Lang(question, {hero->card_data_->cardName_, std::floor(RoomFor(*hero))}),
               {this, &CardUpgradeSys::UseItem});
  }
  UseItem();
  m_isClick = true;
  // Remembered so that OnHeld can tell when the pointer has slid off the box, even if no release
  // was reported.
  m_touched = UICamera::HoveredWidget();
  m_addFrequency = hero ? StepAt(hero->game_card_->card_level_) : 1;
  m_oneClickId = TimerHelper::SetTimer({this, &CardUpgradeSys::OnHeld}, goesOnAfter);
}

// So many of them that the hero takes most of what each gives; 0 when even one would be wasted.
int CardUpgradeSys::CountOfUse() const {
  auto hero = game_client_->card_bag_->getGameCard(m_curShowCardSId);
  auto item = getItemData(m_curUseItemSId);
  if (!hero || !item) return 0;
  // With room for 220, an item of 100 gives 2.2, so 2; an item of 500 gives 0.44, so 0. From half
  // an item upwards it rounds up, which accepts some waste on the last one.
  return static_cast<int>(std::round(RoomFor(*hero) / item->sitem_data_->item_effect_param1_));
}

void CardUpgradeSys::OnHeld() {
  // Checked again, since the hero may have filled up or the press may have ended while the timer
  // ran.
  if (!m_isClick || !CountOfUse()) return;
  if (UICamera::HoveredWidget() != m_touched) return OnRelease();
  m_isUseItem = true;
  UseItem();
}

void CardUpgradeSys::OnRelease() {
  m_isClick = m_isUseItem = false;
  m_touched = nullptr;
  m_curUseCount = 1;
  m_oneClickId.Stop();
}

void CardUpgradeSys::UseItem() {
  // Takes the smallest of what was asked, what is owned and what fits: 9 asked, 5 owned and 7
  // fitting give 5. The floor of 1 lets a use go through that the player has agreed to although
  // CountOfUse is 0. With none owned the result is 0 and no command is sent.
  m_curUseCount = std::min({m_curUseCount, PubMethod::Owned(m_curUseItemSId), std::max(CountOfUse(), 1)});
  if (m_curUseCount > 0) {
    VornCore::HandleGMCmd(Str("useItem ", m_curUseItemSId, " ", m_curUseCount, " 1 ", m_curShowCardSId));
  }
  // The old value is tested while the new one is set, so the guide moves on once for each showing
  // and not with every held use.
  if (!std::exchange(m_toldGuide, true)) GuideSys::ExcuteNextGuide();
}

// --- Buying.

void CardUpgradeSys::GotoBuyExp(int itemSid) {
  constexpr int most = 100;
  // An empty text means that buying is open; otherwise the text is the reason, and it is shown
  // instead of the count dialog.
  Text refusal = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_CardLevelUpByGem, true, true);
  if (!refusal.IsEmpty()) return Toast(refusal);
  auto item = getItemData(itemSid);
  if (!item) return;
  auto row = item->sitem_data_;
  auto offer = getExperienceShopData(itemSid);
  bool isTorn = PubMethod::IsCardDebris(row->item_type_);
  auto data = New<BuyItemData>();
  data->bExp = row->item_effect_ == EItemEffect_CardExp;
  data->Count = 1;
  data->MaxCount = most;
  data->QualityBgName = PubMethod::GetQualityBGName(row->quality_level_, 0, isTorn);
  data->UseAtlas = PubMethod::GetAtlasByAtlasName(item->itemAtlas_, isTorn, false);
  data->ItemIcon = item->itemIcon_;
  data->ItemName = item->itemName_;
  data->Price = offer ? offer->m_nItemCoin : 0;
  data->OwnCount = PubMethod::Owned(itemSid);
  data->Quality = row->quality_level_;
  data->m_Des = item->itemDesc_;
  // The price is captured with the item, so BuyExp reckons with the same figure that the dialog
  // was given.
  AskCount(data, {this, [=, this, price = data->Price](int count) { BuyExp(itemSid, count, price); }});
}

void CardUpgradeSys::BuyExp(int itemSid, int count, int price) {
  // The leading 1.0 makes the product a double, so a large count times a large price doesn't
  // overflow an int. The command goes out only when no lack is reported.
  if (!Terms().Take(ECostType_Money, 1.0 * count * price).TellLack())
    VornCore::HandleGMCmd(Str("buyExperienceItem ", itemSid, " ", count));
}
