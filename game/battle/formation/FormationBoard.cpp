/*
 * Connects the line-up rules in m_formationLogic with whichever of two screens is open. Clicks go
 * to the rules first; then SelectBtn draws slots and hero list anew from them, under the filter
 * chosen last. Beside this it notes the line-up as stored, so that leaving with changes can be
 * told from leaving without. m_uiType, m_enterType and the rules have to be set before the screen
 * is opened and shown.
 */
#include "game/battle/formation/FormationBoard.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "game/battle/formation/FormationSysPredefine.h"
#include "game/battle/formation/FormationSysUI.h"
#include "game/battle/formation/FormationUiDataHelper.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/pvp/liveduels/PVPHeroChooseSysUI.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

// The attack type that a filter's button shows.
ECardAttackType TypeOf(const Text& button) {
  // Built at the first call and kept until the program ends.
  static auto* types = new Map<Text, ECardAttackType>{
      {"Button_ALL", ECardAttackType_None},   {"Button_MT", ECardAttackType_Tank},
      {"Button_HMT", ECardAttackType_BanRou}, {"Button_AD", ECardAttackType_AD},
      {"Button_AP", ECardAttackType_AP},      {"Button_SPT", ECardAttackType_FuZhu}};
  return (*types)[button];
}

// Whether heroes keep their wounds from one battle to the next.
bool KeepsWounds(FieldEnterType mode) {
  return mode == FieldEnterType::BarbarianbreakoutTeam || mode == FieldEnterType::Expedition ||
         mode == FieldEnterType::FamilyWar;
}

}  // namespace

void FormationBoard::OpenScreen() {
  // Each opening starts as one before a battle, so OnlyStores has to be called after this. It also
  // needs the common screen, which only the PVE branch makes.
  m_onlyStores = false;
  auto parent = VornCore::GetInstance()->GetUICameraGO();
  if (m_uiType == EFormationUiType::PVE) {
    auto screen = PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_formationSys, parent);
    m_formationSysUI = New<FormationSysUI>(screen, Ref<IFormationBaseInterface>(this));
    return;
  }
  auto screen = PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_pvpHeroChoose, parent);
  m_pvpHeroChooseSysUI = New<PVPHeroChooseSysUI>(screen, Ref<IFormationBaseInterface>(this));
  bool isDuel = m_enterType == FieldEnterType::PK || m_enterType == FieldEnterType::PVP_Player;
  m_pvpHeroChooseSysUI->EnableUpDownBtn(!isDuel);
}

void FormationBoard::CloseScreen() {
  if (m_formationSysUI) m_formationSysUI->Uninitiate();
  if (m_pvpHeroChooseSysUI) m_pvpHeroChooseSysUI->Destory();
  m_formationSysUI = nullptr;
  m_pvpHeroChooseSysUI = nullptr;
  // The next opening sorts the heroes anew.
  heroSortList = nullptr;
}

void FormationBoard::ShowAll() {
  SelectBtn("Button_ALL", true);
  VornCore::GetInstance()->GetDataMgr()->ReadSkipHero(m_enterType);
  // From here on the line-up just drawn counts as the unchanged one.
  NoteStored();
}

// --- What is stored, and when.

StoredLineUp::Heroes FormationBoard::LineUp() const {
  StoredLineUp::Heroes heroes;
  // One entry for each slot, in the order of the slots, which Place relies on when it puts them
  // back.
  for (auto [id, slot] : m_formationLogic->GetSlotDict()) heroes.push_back(slot->cardId);
  return heroes;
}

void FormationBoard::NoteStored() {
  m_stored.Note(LineUp());
  m_hasOtherChanges = false;
}

void FormationBoard::WarnOfChanges() const {
  constexpr int done = 447;
  if (HasChanges()) StoredLineUp::TellLoss(m_onlyStores ? Lang(done) : Text(""));
}

void FormationBoard::OnlyStores() {
  m_onlyStores = true;
  m_formationSysUI->OnlyStores();
}

bool FormationBoard::HasRoom() const {
  // Free slots alone aren't enough: with 3 of 5 chosen and nobody left to pick, the line-up counts
  // as full and no question is asked.
  return m_formationLogic->SelectedHeroCount() < m_formationLogic->GetSelectLimit() &&
         m_formationLogic->HasCanPickHero();
}

void FormationBoard::IfFull(Callback<> goOn) {
  constexpr int beforeBattle = 1275, beforeStoring = 10832;
  // With room left, goOn runs only once the player agrees; else it runs at once.
  HasRoom() ? AskFirst(m_onlyStores ? beforeStoring : beforeBattle, goOn) : goOn();
}

void FormationBoard::AskFirst(int text, Callback<> goOn) {
  // Holds its own copy of goOn, since the answer comes after this call has returned. Any button
  // but the left one drops it.
  auto answer = [goOn](DialogEventType button, Value) {
    if (button == DialogEventType::LeftBtn) goOn();
  };
  // He may be sent away meanwhile.
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(text), {m_formationSysUI.Get(), answer},
                                                 TextDialogType::TwoBtn, 100, true);
}

// --- Drawing.

void FormationBoard::SetBattleCard() {
  int fightNum = 0;
  auto slots = FormationUiDataHelper::GetHeroInSlotDataList(m_formationLogic, fightNum);
  if (m_pvpHeroChooseSysUI) return m_pvpHeroChooseSysUI->SetMineHeroInfo(slots, fightNum);
  // Only the common screen needs this, and before it draws, since it completes the slots' data.
  SetSlotOpenInfo(slots);
  m_formationSysUI->SetFormationPanelInfo(slots, fightNum);
}

Ref<FormationHeroInListData> FormationBoard::DataOf(const Ref<GameCard>& card) const {
  int id = card->card_data_->card_sid_;
  const FormationOpr& waiting = m_formationLogic->GetStartOpr();
  auto data = New<FormationHeroInListData>();
  FormationUiDataHelper::GetFormationHeroInfoData(card, data);
  data->selectModel = waiting.type;
  data->leaderCanOut = m_formationLogic->GetLeaderCanOutValue(0);
  data->hero = m_formationLogic->GetHeroDict()[id];
  data->enough = m_formationLogic->SelectedEnough();
  // Asks for the slot only when the waiting operation is one on a slot.
  data->selectLock =
      waiting.Is(EFormationOprType::Slot) && m_formationLogic->GetSlotDict()[waiting.Slot()]->isLocked;
  if (KeepsWounds(m_enterType)) data->healthPercent = FormationLogic::HealthOf(m_enterType, id);
  if (PlotCardIdList && PlotCardIdList.Contains(id)) data->hero->isPlot = true;
  return data;
}

void FormationBoard::SetHeroPanel(Text name, bool resetPosition, int moveToSpecialId,
                                  Callback<int> reposFinishCall) {
  auto heroes = m_formationLogic->GetHeroDict();
  // Sorted once for each opening, so heroes don't change places in the list while the player picks
  // them.
  if (!heroSortList) {
    heroSortList = heroes.Keys();
    LazyUpChecker::SortCard(heroSortList, false);
  }
  ECardAttackType type = TypeOf(name);
  auto shown = List<Ref<FormationHeroInfoData>>::New(), dead = shown.New();
  for (int id : heroSortList) {
    auto card = heroes.Contains(id) ? game_client_->card_bag_->getGameCard(id) : nullptr;
    if (!card) continue;
    if (!PubMethod::IsOfAttackType(card->card_data_->attack_type_, type)) continue;
    auto data = DataOf(card);
    bool isDead = KeepsWounds(m_enterType) && data->healthPercent <= 0;
    (isDead ? dead : shown).Add(data);
  }
  // Those without health go to the end, with the order kept otherwise: of 5, 8 and 3, with 8 dead,
  // the list is 5, 3, 8.
  shown.AddRange(dead);
  int target = -1;
  if (moveToSpecialId >= 0) {
    // Searched after the dead were added, so the index fits the list as shown: there card 8 is at
    // 2. The duel screen takes neither this index nor the callback.
    target = shown.FindIndex([=](const Ref<FormationHeroInfoData>& data) {
      return data.As<FormationHeroInListData>()->hero->cardId == moveToSpecialId;
    });
  }
  if (m_pvpHeroChooseSysUI) {
    m_pvpHeroChooseSysUI->SetHeroPanelInfo(shown, resetPosition);
    m_pvpHeroChooseSysUI->SetSelectBtns(name);
  } else {
    m_formationSysUI->SetHeroPanelInfo(shown, resetPosition, target, reposFinishCall);
    m_formationSysUI->SetSelectBtns(name);
  }
}

void FormationBoard::SelectBtn(Text name, bool resetPosition, int moveToSpecialId,
                               Callback<int> reposFinishCall) {
  // Remembered so that later clicks draw the list under the same filter.
  m_curBtnName = name;
  SetBattleCard();
  SetHeroPanel(name, resetPosition, moveToSpecialId, reposFinishCall);
}

// --- Clicks.

void FormationBoard::Filter(Text name) {
  SelectBtn(name, true);
}

void FormationBoard::Click(FormationOpr opr) {
  // The rules change first, because the drawing reads from them. OnChanged comes last, when the
  // screen already shows the new line-up.
  m_formationLogic->AddOpr(opr);
  SelectBtn(m_curBtnName, false);
  OnChanged();
}

void FormationBoard::Cancel() {
  // Drops the waiting operation and redraws, without a call of OnChanged.
  m_formationLogic->AddOpr({EFormationOprType::Cancel, nullptr});
  SelectBtn(m_curBtnName, false);
}

void FormationBoard::ChangeSkipOp() {
  if (!m_formationSysUI) return;
  auto session = VornCore::GetInstance()->GetDataMgr();
  session->SetSkipHeroOp(!session->GetSkipHeroOp(), m_enterType);
  // Shows what the session holds after the switch, not what was asked of it.
  m_formationSysUI->SetHeroSkipCheckState(session->GetSkipHeroOp());
}

void FormationBoard::PlaceAll(bool up) {
  constexpr int nobodyFree = 10813;
  if (up) {
    m_formationLogic->EquipAllSlot();
    // Tells the player when even filling all slots didn't bring enough heroes together.
    if (!m_formationLogic->SelectedEnough()) Toast(nobodyFree);
  } else {
    m_formationLogic->unEquipAllSlot(true);
  }
  SelectBtn(m_curBtnName, false);
  OnChanged();
}

void FormationBoard::Place(const StoredLineUp::Heroes& heroes) {
  // Emptied first, so a slot whose hero can't fight now stays empty instead of keeping the one
  // before.
  m_formationLogic->unEquipAllSlot(false);
  auto next = heroes.begin();
  for (std::uint8_t slot : m_formationLogic->GetSlotDict().Keys()) {
    // Goes on by one for each slot, even when the hero is gone, so the others keep their places:
    // of 7, a missing one and 9, the 9 still goes to the third slot. The list needs an entry for
    // each slot, as LineUp gives it.
    auto hero = m_formationLogic->GetHeroDict().Find(*next++);
    if (hero && FormationLogic::IsCanPick(hero)) m_formationLogic->HeroToSlot(hero->cardId, slot);
  }
  Cancel();
}
