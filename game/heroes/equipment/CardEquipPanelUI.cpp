/*
 * Runs the equipment panel of a hero: the pieces to choose from, the tabs for strengthening and
 * awakening, and the celebration of results. SetCardEquipData takes in new data, refreshes the
 * pieces, settles the choice and then either shows the tab or celebrates what has happened. The
 * chosen piece and the tab are also kept in CardInfoSystem and read back from there each time.
 * ShowTab copies the piece as it is shown, and that copy becomes the "before" of the next result.
 * The rules at the end decide which pieces are marked as able to grow.
 */
#include "game/heroes/equipment/CardEquipPanelUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/base/Record.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/awakening/CardAwakeIntensifyInfo.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/equipment/CardEquipInfoHero.h"
#include "game/heroes/equipment/CardEquipIntensifyInfo.h"
#include "game/heroes/equipment/CardInfoWeaponRankUpPanelInfo.h"
#include "game/heroes/equipment/EquipTerms.h"
#include "game/heroes/equipment/IntensifyAddItemPanelInfo.h"
#include "game/heroes/equipment/IntensifySucCtr.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace Widgets;

namespace {

// CelebrateAll compares the effect by address, so callers have to pass these constants and not a
// literal of the same text.
constexpr const char *flashOfLevels = "FXU_AllEquipmentQH", *flashOfBreak = "FXU_AllEquipmentTP";
constexpr const char *hammer = "Sound_Strengthen", *success = "Sound_Strengthen_Succ";

Ref<CardInfoSystem> Feature() {
  return VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<CardInfoSystem>();
}

Ref<Equip> AsItIs(const Ref<Equip>& piece) {
  auto now = CopyRecord(piece);
  // The copy gets a list of its own before anything is added; adding to a shared one would change
  // the piece itself.
  now->attrs_ = List<Ref<SPropEntity>>::New();
  for (const auto& property : piece->attrs_) now->attrs_.Add(CopyRecord(property));
  return now;
}

}  // namespace

// Members are set up in the order of their declaration, so m_root has to be declared ahead of the
// parts that are looked up in it.
CardEquipPanelUI::CardEquipPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoWeaponPanel", parent)),
      m_callBack(callBack),
      m_strengthening(New<CardEquipIntensifyInfo>(m_root->Find("Obj_Intensify"), this)),
      m_awakening(New<CardAwakeIntensifyInfo>(m_root->Find("Obj_Awake"), this)),
      m_picker(New<IntensifyAddItemPanelInfo>(m_root->Find("IntensifyAddItemPanel"), this)),
      m_result(New<CardInfoWeaponRankUpPanelInfo>(m_root->Find("CardInfoWeaponRankUpPanel"))) {
  constexpr int slots = 6, tabs = 2;
  auto left = m_root->Find("WeaponLeftPanel");
  for (int i = 0; i < slots; ++i) {
    m_pieces.Add(New<CardEquipInfoHero>(left->Find(Str("Equipment_", i)), this));
  }
  for (int i = 0; i < tabs; ++i) {
    VNCommonFunc::AddBtnMsg(m_root, Str("TabBtn_", i), {this, [=, this] {
                                                          auto type = static_cast<CardEquipType>(i);
                                                          // m_type is read at the time of the click, so a
                                                          // click on the open tab does nothing.
                                                          ChangeTab(type, type == m_type);
                                                        }});
  }
  VNCommonFunc::AddBtnMsg(m_root, "Button_ChooseItems", {this, [this] { OpenIntensifyAddItemPanel(); }});
  Show(m_root, "EffectIntensifySuc", false);
}

void CardEquipPanelUI::EndCelebration() {
  Unlock();
  for (Timer* timer : {&m_timerID, &m_effectTimer}) timer->Stop();
  m_results.clear();
  Show(m_root, "EffectIntensifySuc", false);
  HideEffects();
}

void CardEquipPanelUI::Destroy() {
  // The timers act on objects below m_root, so the celebration has to end before the tree is
  // destroyed.
  EndCelebration();
  m_strengthening->Destroy();
  ::Destroy(m_root);
}

void CardEquipPanelUI::SetCardEquipData(Ref<GameCard> card, bool update, int type, List<std::uint8_t> slots) {
  if (!card) return m_callBack->OnBackToLastSys();
  // Has to be found out before m_card is replaced. Without it, going from a hero with a level 10
  // piece to one with level 40 would look like 30 levels won.
  bool isSameCard = m_card && m_card->game_card_->card_sid_ == card->game_card_->card_sid_;
  m_card = card;
  m_chosenId = Feature()->weaponIndex;
  m_type = Feature()->weaponIndex_0;
  if (auto power = m_root->FindComponent<UISpriteLabel>("FightNumLabel")) {
    power->SetText(ToText(getUnitZhanLi(card->game_card_->card_sid_)));
  }
  // The pieces come before Choose, which matches the ids they store here. The piece selected until
  // now also writes playCnt here, which Celebrate reads further down. Slots that the hero has no
  // piece for are hidden.
  for (int i = 0; i < m_pieces.Count(); ++i) {
    m_pieces[i]->SetCardData(i < card->equips_.Count() ? card->equips_[i] : nullptr, card,
                             update && isSameCard);
  }
  if (!m_chosenId && card->equips_.Count()) m_chosenId = card->equips_[0]->id_;
  Choose(m_chosenId, 211);
  if (update) {
    Celebrate(type, slots);
  } else {
    ShowTab(m_type, false);
  }
}

// --- Which piece, and what to do with it.

Ref<Equip> CardEquipPanelUI::Chosen(int* slot) const {
  for (int i = 0; m_card && i < m_card->equips_.Count(); ++i) {
    // If no piece matches, slot keeps the value the caller gave it, so callers start it at 0.
    if (m_card->equips_[i]->id_ != m_chosenId) continue;
    if (slot) *slot = i;
    return m_card->equips_[i];
  }
  return nullptr;
}

bool CardEquipPanelUI::Choose(int equipId, int refusal) {
  auto conf = getEquipConf(equipId);
  // Refused before anything is changed, so the earlier choice, its marks and the stored index stay
  // as they were.
  if (conf && conf->strengthen_flag_ == 1 && PlayerLevel() < playerLevelForExperience) {
    Toast(refusal);
    return false;
  }
  m_chosenId = Feature()->weaponIndex = equipId;
  for (const auto& piece : m_pieces) piece->SetSelected(equipId);
  auto point = GetCardEquipPoint(Chosen(), m_card);
  Show(m_root->Find("TabBtn_0"), "Sprite_Point", point->bIntensify);
  Show(m_root->Find("TabBtn_1"), "Sprite_Point", point->bAwake);
  return true;
}

void CardEquipPanelUI::SelectedEquip(int equipId) {
  // A second click on the chosen piece would redraw the tab for nothing, and a refused choice must
  // leave it alone.
  if (equipId != m_chosenId && Choose(equipId, 210)) ShowTab(m_type, false);
}

void CardEquipPanelUI::ChangeTab(CardEquipType type, bool bSelect) {
  if (bSelect) return;
  // "Equipment can be awakened from level 30 on"
  if (type == CardEquipType::Awake && PlayerLevel() < playerLevelForAwakening) return Toast(209);
  ShowTab(type, false);
}

void CardEquipPanelUI::ShowTab(CardEquipType type, bool update) {
  m_type = Feature()->weaponIndex_0 = type;
  for (int i = 0; i < 2; ++i) {
    auto tab = m_root->Find(Str("TabBtn_", i));
    bool isChosen = i == static_cast<int>(type);
    SetSprite(tab, "Sprite", isChosen ? "tab1_1" : "tab1_2");
    Show(tab, "Label_0", !isChosen);
    Show(tab, "Label_1", isChosen);
    Show(tab, "Checkmark", isChosen);
  }
  int slot = 0;
  auto piece = Chosen(&slot);
  if (!piece) return;
  // Copied at every showing. A result has to take m_before before ShowTab runs again, or it would
  // compare the new state with itself.
  m_before = AsItIs(piece);
  int cardSid = m_card->game_card_->card_sid_;
  bool awakens = type == CardEquipType::Awake;
  // The other view is hidden here; the chosen one switches itself on in SetData.
  Show(m_root, awakens ? "Obj_Intensify" : "Obj_Awake", false);
  if (awakens) {
    m_awakening->SetData(piece, slot, cardSid, m_card);
  } else {
    m_strengthening->SetData(piece, slot, cardSid, m_card->equips_, m_card, update);
  }
}

void CardEquipPanelUI::RecordFightNum() {
  m_callBack->Record();
}

// --- What a piece takes experience from.

void CardEquipPanelUI::ChooseItem(int itemSid, int count) {
  m_strengthening->RefreshChooseItems_I_1(itemSid, count);
}

void CardEquipPanelUI::UpdataObj_Intensify(Map<int, int> items) {
  m_strengthening->Show_Obj_I_1(items);
}

void CardEquipPanelUI::OpenIntensifyAddItemPanel() {
  if (auto piece = Chosen()) m_picker->SetData(m_strengthening->Chosen(), getEquipConf(piece->id_));
}

// --- Results.

void CardEquipPanelUI::Celebrate(int type, const List<std::uint8_t>& slots) {
  bool isOfAll = type == AllLevels || type == AllBroken;
  int chosen = 0;
  Chosen(&chosen);
  // When the result names slots and the chosen piece isn't among them, the player has moved on.
  // The power still rolls, but no effect is played on the wrong piece. Results for all pieces name
  // several slots and are sorted out in CelebrateAll.
  if (!isOfAll && slots &&
      !slots.Contains(static_cast<std::uint8_t>(chosen))) {  // of a piece before this one
    Feature()->RollPower();
    return ShowTab(m_type, true);
  }
  // The player may go on to another piece meanwhile, and have a result there as well.
  auto showResultAfter = [&](float seconds) {
    // Both states and the tab are captured now and not when the timer fires, since by then another
    // piece may be chosen and m_before overwritten.
    auto show = [this, before = m_before, after = AsItIs(Chosen()), type = m_type] {
      PubMethod::PlaySound(success);
      m_result->Tell({before, after, type});
      ShowTab(m_type, false);
    };
    m_results.emplace_back(TimerHelper::SetTimer({this, show}, seconds));
  };
  switch (type) {
    case Levels:
      Feature()->RollPower();
      // The strokes and the figures that ShowTab sets counting both take their number from
      // playCnt.
      ShowLevels(IntensifySucCtr::playCnt);
      return ShowTab(m_type, true);
    case Broken:
      Feature()->RollPower();
      PubMethod::PlaySound(hammer);
      m_strengthening->ShowEffect("FXU_Effect_WeaponCase_TP", true);
      // The tab isn't redrawn here, so the old state stays in view until the result is told 1.6
      // seconds later.
      return showResultAfter(1.6f);
    case Awakened:
      Feature()->RollPower();
      return showResultAfter(1);
    case OneLevel:
      Feature()->RollPower();
      PubMethod::PlaySound(hammer);
      ShowTab(m_type, true);
      return m_strengthening->ShowEffect("Strengthen_Success", true);
    case AllLevels:
      // Before the check for an empty answer, so that a request which raised nothing doesn't keep
      // the button locked.
      Unlock();
      if (!slots.Count()) return PublicDialogSys::GetInstance()->ShowGetPathDialog(ECostType_Coin);
      return CelebrateAll(flashOfLevels, slots);
    case AllBroken:
      if (!slots.Count()) return Toast(212);  // "No piece can break through now"
      PubMethod::PlaySound(hammer);
      return CelebrateAll(flashOfBreak, slots);
    default:
      return ShowTab(m_type, true);
  }
}

void CardEquipPanelUI::CelebrateAll(const char* effect, const List<std::uint8_t>& slots) {
  for (int slot : slots) {
    if (slot >= m_pieces.Count()) continue;
    m_pieces[slot]->ShowEffect(effect, true);
    // Several pieces may flash, but strokes are struck for the chosen one alone, because playCnt
    // holds its levels.
    if (effect == flashOfLevels && m_pieces[slot]->Id() == m_chosenId) ShowLevels(IntensifySucCtr::playCnt);
  }
  Feature()->RollPower();
  ShowTab(m_type, true);
  m_timerID = TimerHelper::SetTimer({this, &CardEquipPanelUI::HideEffects}, 1.5f);
}

void CardEquipPanelUI::HideEffects() {
  for (const auto& piece : m_pieces) {
    for (const char* effect : {flashOfLevels, flashOfBreak}) piece->ShowEffect(effect, false);
  }
}

// One stroke for each level, none louder than another.
void CardEquipPanelUI::ShowLevels(int count) {
  constexpr float stroke = 0.3f;
  m_effects = count;
  auto strike = [this] {
    // Counts down once per tick: 3 gives three strokes, and the fourth tick stops the timer. A
    // count of 0 stops at the first tick without a sound. The pace equals stepSeconds of the
    // strengthening view, so strokes and figures keep step as long as both are changed together.
    bool goesOn = m_effects-- > 0;
    if (goesOn) {
      Replay(m_root->Find("EffectIntensifySuc"));
      return PubMethod::PlaySound(hammer);
    }
    m_effectTimer.Stop();
  };
  m_effectTimer = TimerHelper::SetRepeatTimer({this, strike}, stroke);
}

// --- Which pieces can grow now.

namespace {

bool CanBreak(const EquipLook& look, const GameCard& card) {
  if (!getEquipStrengthenBreakByID(look.piece->id_, look.piece->level_)) return false;
  auto terms = EquipTerms::OfBreak(look, card);
  // A break that takes diamonds isn't marked, even when it could be paid.
  return terms.AreMet() && !EquipTerms::TakesDiamonds(terms);
}

// Experience in the bag for the next level, and coins for all that it buys.
bool CanFeed(const EquipLook& look, const GameCard& card) {
  int experience = look.piece->exp_, need = look.level->exp_;
  for (auto [sid, stacks] : game_client_->item_bag_->sid_items) {
    const SItemData& item = *stacks[0]->item_data_->sitem_data_;
    if (item.item_effect_ != look.conf->exp_item_effect_) continue;
    // Stops as soon as one level is reached: with 100 needed, 40 held and items worth 25, it goes
    // 65, 90, 115. The price below is then for what 115 brings and not for the whole bag.
    for (int i = 0; i < stacks[0]->count_ && experience < need; ++i) experience += item.item_effect_param1_;
  }
  auto first = MoneyOf(look.level->getCosts());
  // Without a currency in the row there is nothing to check the price against, so the piece counts
  // as not ready.
  if (experience < need || !first) return false;
  int price = CostOfLevels(*look.piece, look.piece->level_, experience, card.game_card_->card_level_);
  return CanPay(static_cast<ECostType>(first->type_), price);
}

bool CanStrengthen(const EquipLook& look, const GameCard& card) {
  if (look.piece->level_full_ == 1) return false;
  if (look.GrowsByExperience() && PlayerLevel() < playerLevelForExperience) return false;
  // Asked before the two ways of growing, in the same order as the views are picked, so the mark
  // fits the view that opens.
  if (look.level->break_mark_) return CanBreak(look, card);
  if (look.GrowsByExperience())
    return EquipTerms::LimitsOf(*look.level, card, EquipTerms::foodLimits).AreMet() && CanFeed(look, card);
  return EquipTerms::OfLevel(look, card).AreMet();
}

bool CanAwaken(const EquipLook& look, const GameCard& card) {
  return look.piece->star_full_ != 1 && PlayerLevel() >= playerLevelForAwakening &&
         EquipTerms::OfStar(look, card).AreMet();
}

}  // namespace

Ref<CardEquipPoint> CardEquipPanelUI::GetCardEquipPoint(Ref<Equip> equip, Ref<GameCard> card) {
  // A point is returned in every case, so callers read it without a check; with no piece, no hero
  // or the feature still closed it stays as created.
  auto point = New<CardEquipPoint>();
  EquipLook look(equip);
  if (!card || !look || !PubMethod::CheckSysOpen(ELimitSystemType_Equip, true)) return point;
  point->bIntensify = CanStrengthen(look, *card);
  point->bAwake = CanAwaken(look, *card);
  return point;
}
