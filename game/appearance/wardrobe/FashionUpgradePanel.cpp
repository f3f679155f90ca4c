/*
 * Improves one owned garment in three ways: strengthening, baptism and refining. Choose sets the
 * garment and the way, Refresh draws both, OnUpgrade checks the terms, Send gives the command for
 * the two ways that use locks, and HandleUpgraded shows the result. The panel keeps just the type
 * and id of the garment and looks its record up each time, since it may be gone or made anew.
 * Locks are kept as ids of properties or effects and turned into places when they are shown,
 * priced or sent.
 */
#include "game/appearance/wardrobe/FashionUpgradePanel.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/AppearanceResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/DialogTypes.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;
using Type = PlayerFashionType;

namespace {

// What opens each way of improving, for clothes and for wings.
constexpr ELimitSystemType upgradeSystems[][2] = {
    {ELimitSystemType_FashionTrain, ELimitSystemType_WingTrain},
    {ELimitSystemType_FashionBaptize, ELimitSystemType_WingBaptize},
    {ELimitSystemType_FashionRefine, ELimitSystemType_WingRefine}};

// Rows 0 and 1 serve clothes and wings alike, while strengthening has row 2 for clothes and 3 for
// wings. The result may be null, and callers check it.
Ref<SAppearaceBaptizeRefine> CostOf(const FashionItemData& item, FashionUpgradeType type) {
  int row = type == FashionUpgradeType::Baptize  ? 0
            : type == FashionUpgradeType::Refine ? 1
            : item.Type == Type::Clothes         ? 2
                                                 : 3;
  return getAppearaceBaptizeRefine(item.Quality, row);
}

// Strengthening can do no more.
bool IsFull(const FashionItemData& item) {
  // Also true for a garment without properties, as no line is below its maximum.
  return !item.PropertyDatas.Find([](auto& line) { return line->Property < line->Max; });
}

}  // namespace

FashionUpgradePanel::FashionUpgradePanel(Ref<GameObject> panel, Ref<IPlayerFashionSysCallback> callback,
                                         Ref<FashionStones> stones)
    : m_panel(panel), m_details(New<FashionDetails>(panel->Find("FashionInfo"), callback)), m_stones(stones) {
  // The number of a toggle is the value of its FashionUpgradeType. The rows of upgradeSystems and
  // the lists of texts below follow the same order, so a new way must be added to all of them at
  // the same place.
  for (int i = 0; i < 3; ++i) {
    AddBtnMsg(panel, Str("Toggle", i),
              {this, [this, i] { OnUpgradeType(static_cast<FashionUpgradeType>(i)); }});
  }
  for (auto [toggle, currency] :
       {std::pair("Toggle_Money", EBuyType_Money), {"Toggle_Ticket", EBuyType_Ticket}})
    AddBtnMsg(panel, toggle, {this, [this, currency = currency] { m_currency = currency; }});
  AddBtnMsg(panel, "Btn_DoUpgrade", {this, [this] { OnUpgrade(); }});
  AddBtnMsg(
      panel, "Sprite_Tips",
      {this, [this] {
         constexpr const char* keys[] = {"appearance_Strengthen", "appearance_Baptize", "appearance_Refine"};
         NPCWordInstructionDialog::GetInstance()->ShowExplain(keys[ToInt(m_upgradeType)], nullptr);
       }});
}

// Takes the first way that is open for this type. If none is, it returns false and leaves the
// former garment and way untouched.
bool FashionUpgradePanel::Choose(Type type, int id) {
  auto* open = std::ranges::find_if(
      upgradeSystems, [type](auto& systems) { return PubMethod::CheckSysOpen(systems[ToInt(type)]); });
  if (open == std::end(upgradeSystems)) return false;
  m_type = type;
  m_id = id;
  // The place in the table is the way itself: if just the third row is open, the distance is 2,
  // which is Refine.
  m_upgradeType = static_cast<FashionUpgradeType>(open - upgradeSystems);
  m_currency = EBuyType_Ticket;
  // The locks name lines of the garment chosen before.
  m_locks.Forget();
  return true;
}

bool FashionUpgradePanel::HasGarment() const {
  return static_cast<bool>(FashionDataMgr::Find(m_type, m_id));
}

void FashionUpgradePanel::OnUpgradeType(FashionUpgradeType type) {
  // Refining locks effects and the other ways properties, so ids kept from one way could hit the
  // wrong lines in another. Touching the same way again keeps them.
  if (m_upgradeType != type) m_locks.Forget();
  m_upgradeType = type;
  Refresh();
  GuideSys::ExcuteNextGuide();
}

void FashionUpgradePanel::Refresh() {
  for (int i = 0; i < 3; ++i) {
    m_panel->Find(Str("Toggle", i))->SetActive(PubMethod::CheckSysOpen(upgradeSystems[i][ToInt(m_type)]));
    m_panel->FindComponent<Toggle>(Str("Toggle", i))->SetValue(i == ToInt(m_upgradeType));
  }
  auto item = FashionDataMgr::Find(m_type, m_id);
  // Called even without a garment, so the details learn that it is gone before the rest is
  // skipped.
  m_details->Refresh(item);
  if (!item) return;
  constexpr int fixed = 2;  // a source whose garments have another limit
  int most = item->Source == fixed ? TruncateToInt(getGlobalVar("GV_DisplayFixEffectNum"))
                                   : getDisplayEffectsNum(EAppearaceType_Wing, item->Quality);
  // "Special effects"
  SetText(m_panel, "Label_Effects", Str(Lang(2112), " (", item->EffectDatas.Count(), "/", most, ")"));
  bool trains = m_upgradeType == FashionUpgradeType::Strengthen,
       refines = m_upgradeType == FashionUpgradeType::Refine;
  // Strengthening shows both kinds of lines; refining shows the effects, and baptism the
  // properties.
  m_details->ShowLocks(trains    ? FashionDetails::Lines::Both
                       : refines ? FashionDetails::Lines::Effects
                                 : FashionDetails::Lines::Properties,
                       Locked(*item));
  constexpr int what[] = {2190, 2191, 2192};
  SetText(m_panel, "Label_DoUpgrade", Lang(what[ToInt(m_upgradeType)]));
  constexpr const char* tells[] = {"能力を少しずつ最大まで伸ばします。",
                                   "能力の値を引き直します。鍵で固定した能力は変わりません。",
                                   "効果を引き直します。鍵で固定した効果は変わりません。"};
  SetText(m_panel, "Label_LockHint",
          trains && IsFull(*item) ? "能力はすべて最大です。" : tells[ToInt(m_upgradeType)]);
  // The same Obstacle is the first of the terms in OnUpgrade, so the look of the button and the
  // check agree.
  LookUsable(m_panel->Find("Btn_DoUpgrade"), Obstacle(*item).IsEmpty());
  // The other two ways leave no choice of currency.
  if (trains)
    m_panel->FindComponent<Toggle>(m_currency == EBuyType_Money ? "Toggle_Money" : "Toggle_Ticket")
        ->SetValue(true);
  Follow(m_panel, {this, &FashionUpgradePanel::ShowCosts});
}

void FashionUpgradePanel::ShowCosts() {
  auto item = FashionDataMgr::Find(m_type, m_id);
  if (!item) return;
  bool trains = m_upgradeType == FashionUpgradeType::Strengthen,
       refines = m_upgradeType == FashionUpgradeType::Refine;
  auto cost = CostOf(*item, m_upgradeType);
  // The price of locking depends on how many lines are locked, not on which. There may be no row
  // for that number, and locking then costs nothing.
  auto lock = getAppearanceLockEffect(Locked(*item).Count());
  Show(m_panel, "TrainCost", trains && !IsFull(*item));
  Show(m_panel, "StoneCost", !trains);
  // The two blocks above are switched before this, so they fit the chosen way even when no cost is
  // known.
  if (!cost) return;
  if (trains) {
    // Strengthening costs the same amount in either currency.
    SetText(m_panel, "Label_TrainMoney", RedUnless(CanPay(ECostType_Money, cost->money_), cost->money_));
    return SetText(m_panel, "Label_TrainTicket",
                   RedUnless(CanPay(ERewardType_AppearanceCoin, cost->money_), cost->money_));
  }
  int owned = game_client_->item_bag_->getItemCount(cost->consume_id_);
  auto stone = PubMethod::GetIconNameAndAtlas(ECostType_Item, cost->consume_id_);
  Widgets::SetSprite(m_panel, "Sprite_Stone", stone.icon, stone.atlas);
  SetText(m_panel, "Label_Stone", RedUnless(owned >= cost->consume_num_, owned, "/", cost->consume_num_));
  // One row holds two prices for locks: count_ for refining and wash_cost_ for baptism.
  int diamonds = lock ? (refines ? lock->count_ : lock->wash_cost_) : 0;
  int missing = cost->consume_num_ - owned;
  // Baptism can be paid in diamonds when stones are lacking and can't be made. All the stones are
  // then paid for, not just the missing ones: with 3 of 5 owned at 10 each, 50 is added to the
  // price of the locks.
  if (missing > 0 && !refines && !m_stones->CanMake(cost->consume_id_, missing))
    diamonds += cost->consume_num_ * cost->money_;
  SetText(m_panel, "Label_LockMoney", RedUnless(CanPay(ECostType_Money, diamonds), diamonds));
}

// What can be locked, which may stand at another line after each result.
List<int> FashionUpgradePanel::LinesOf(const FashionItemData& item) const {
  // The order is that of the lines on the screen, so an index touched there is a place in this
  // list.
  if (m_upgradeType != FashionUpgradeType::Refine) return item.PropertyIds;
  auto effects = List<int>::New();
  for (auto effect : item.EffectDatas) effects.Add(effect->EffectId);
  return effects;
}

// The places of the locked lines.
List<int> FashionUpgradePanel::Locked(const FashionItemData& item) const {
  auto places = List<int>::New();
  auto lines = LinesOf(item);
  for (int locked : m_locks.Get()) {
    if (int place = lines.IndexOf(locked); place >= 0) places.Add(place);
  }
  return places;
}

// One line at least stays free.
void FashionUpgradePanel::OnLock(int index) {
  auto item = FashionDataMgr::Find(m_type, m_id);
  // Strengthening has nothing to lock.
  if (!item || m_upgradeType == FashionUpgradeType::Strengthen) return;
  bool refines = m_upgradeType == FashionUpgradeType::Refine;
  // A copy, so the stored list isn't changed before the new one is set as a whole.
  auto lines = LinesOf(*item), locks = m_locks.Get().Copy();
  // Removing fails if the line wasn't locked, and then it is locked instead. So a touch on a
  // locked line frees it, whatever the limit.
  if (!locks.Remove(lines[index])) {
    // With 3 lines the third lock is refused, as 2 are there already; a single line can't be
    // locked at all.
    if (locks.Count() >= lines.Count() - 1) return Toast(refines ? 2173 : 2172);
    locks.Add(lines[index]);
  }
  m_locks = locks;
  Refresh();
}

// Why it can't be improved that way, whatever is paid; "" when it can.
Text FashionUpgradePanel::Obstacle(const FashionItemData& item) const {
  constexpr int atTheirBest = 1406, noEffect = 2175;
  if (m_upgradeType == FashionUpgradeType::Strengthen) return IsFull(item) ? Lang(atTheirBest) : Text("");
  if (m_upgradeType == FashionUpgradeType::Baptize) return "";
  // For refining, quality 2 is refused first, whether or not the garment has effects.
  if (item.Quality == 2) return Lang(m_type == Type::Wing ? 2167 : 2166);
  return item.EffectDatas.Count() ? Text("") : Lang(noEffect);
}

// Collects all terms before anything is sent. For baptism it hands itself to AskToSpend as the
// next step, so garment, stones and price are looked up again after the player's answer.
void FashionUpgradePanel::OnUpgrade() {
  bool isByChance = m_upgradeType != FashionUpgradeType::Strengthen;
  if (isByChance && Clock::GameTime() < m_resultUntil) return;  // the last result is still being shown
  constexpr int hasRunOut = 3444;
  auto item = FashionDataMgr::Find(m_type, m_id);
  if (!item) return Toast(Str("この品", Lang(hasRunOut)));  // while the player was asked
  auto cost = CostOf(*item, m_upgradeType);
  if (!cost) return;
  // The values before the change, in order of lines. HandleUpgraded needs them, as the record will
  // then hold the new ones.
  m_before.Clear();
  for (auto line : item->PropertyDatas) m_before.Add(line->Property);
  auto terms = Terms().Need(Obstacle(*item).IsEmpty(), Obstacle(*item));
  if (m_upgradeType == FashionUpgradeType::Strengthen) {
    auto paidWith = m_currency == EBuyType_Money ? ERewardType_Money : ERewardType_AppearanceCoin;
    if (terms.Take(paidWith, cost->money_).TellLack()) return;
    return VornCore::HandleGMCmd(Str("appearanceTrain ", ToInt(m_type), " ", item->Id, " ", m_currency));
  }
  // Missing is 0 or less when there are enough stones, and then neither making them nor paying for
  // them comes up.
  int stone = cost->consume_id_, stones = cost->consume_num_, missing = stones - PubMethod::Owned(stone);
  auto lock = getAppearanceLockEffect(Locked(*item).Count());
  bool canMake = missing > 0 && m_stones->CanMake(stone, missing);
  if (m_upgradeType == FashionUpgradeType::Refine) {
    // When the missing stones can be made, that is offered instead. Otherwise the stones
    // themselves are required, since refining takes no diamonds for them.
    terms.Need(!canMake, [=, this] { m_stones->Offer(stone, missing); })
        .Take(ECostType_Item, stones, stone)
        .Take(ECostType_Money, lock ? lock->count_ : 0);
    if (!terms.TellLack()) Send(FashionDataMgr::VerbFor(m_type, "refineFashion", "refineWings"), false);
    return;
  }
  bool paysStones = missing > 0;
  // The same sum as in ShowCosts, so a change to one must be made to both. Stones that can be made
  // are counted here too, but the term below stops that case with an offer to make them.
  int diamonds = (lock ? lock->wash_cost_ : 0) + (paysStones ? stones * cost->money_ : 0);
  terms.Need(!canMake, [=, this] { m_stones->Offer(stone, missing); }).Take(ECostType_Money, diamonds);
  constexpr int risk = 2174, forDiamonds = 10841, takes = 10842;
  // The dialog answers after this method has returned, so everything is captured by value.
  auto warn = [=, this](const Callback<>& yes) {
    auto answer = [=, this](DialogEventType button, Value) {
      if (button != DialogEventType::RightBtn) return;
      // The tick is read just when the player agrees; turning the dialog down leaves the warning
      // on.
      m_asksFirst = !PublicDialogSys::GetInstance()->GetTextToggleValue();
      yes();
    };
    // Without diamonds to pay, the line with the price is left out.
    Text price = diamonds ? Str("\n", Lang(takes, {diamonds})) : Text("");
    PublicDialogSys::GetInstance()->ShowTextDialog(Str(Lang(risk), price), {this, answer},
                                                   TextDialogType::TwoBtn, 100, false, false, false, true);
  };
  // While m_asksFirst holds, the question is the warning above; once it is ticked away, the plain
  // question about diamonds takes its place.
  if (AskToSpend(m_asksFirst ? Question("baptism", warn) : Question("baptism", Lang(forDiamonds)), terms,
                 {this, &FashionUpgradePanel::OnUpgrade}))
    Send(FashionDataMgr::VerbFor(m_type, "baptizeFashion", "baptizeWings"), paysStones);
}

void FashionUpgradePanel::Send(const Text& verb, bool paysStones) {
  auto item = FashionDataMgr::Find(m_type, m_id);
  if (!item) return;
  auto locked = Locked(*item), lines = LinesOf(*item);
  Text command = Str(verb, " ", item->Id, " ", paysStones ? 1 : 0, " ", locked.Count());
  for (int place : locked) command = Str(command, " ", lines[place]);
  VornCore::HandleGMCmd(command);
}

void FashionUpgradePanel::HandleUpgraded(int kind, int id) {
  if (!m_panel->IsActive()) return;
  constexpr double resultShows = 1;
  // Until then OnUpgrade ignores touches for baptism and refining, while strengthening can go on
  // at once.
  m_resultUntil = Clock::GameTime() + resultShows;
  PubMethod::PlaySound(AudioType::JobDone);
  Widgets::Replay(m_panel->Find("FXU_FuWenQiangHua"));
  // Comes before the changes, so that these are shown on the new lines.
  Refresh();
  auto item = FashionDataMgr::Find(m_type, id);
  auto changes = List<int>::New();
  // Lines are compared by place: 30 before and 34 now gives 4, and a line that wasn't there before
  // counts from 0. After new effects, or when the garment is gone, the list stays empty.
  for (int i = 0; item && kind != GarmentUpgrade::NewEffects && i < item->PropertyDatas.Count(); ++i)
    changes.Add(item->PropertyDatas[i]->Property - (i < m_before.Count() ? m_before[i] : 0));
  m_details->ShowChanges(changes);
}
