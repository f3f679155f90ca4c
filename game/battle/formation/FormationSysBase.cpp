/*
 * Runs a line-up screen from entry to exit: RegisterInfo says what is set up and where, the screen
 * opens, and a fresh FormationLogic is made for the operations that follow. Each entry also notes
 * which slots the campaign has opened, so that SetSlotOpenInfo can mark new ones for their
 * animation. The mode decides the rest: the mystery valley limits the heroes, the campaign places
 * new heroes by itself, and the barbarian breakout switches between teams.
 */
#include "game/battle/formation/FormationSysBase.h"

#include "abi/BattleRecords.h"
#include "engine/device/Settings.h"
#include "game/battle/formation/FormationSlotOpenMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/pve/breakout/PlotDataManager.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/pve/valley/MysteryValleySys.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// RegisterInfo comes before the screen, the limit and the logic because they use what it sets.
// CardAutoFormation needs the logic, and ShowAll comes last so that it shows the heroes placed
// there.
void FormationSysBase::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  RegisterInfo(para);
  OpenScreen();
  NoteOpenSlots();
  auto request = Cast<FormationSysPara>(para);
  bool isBreakout = m_enterType == FieldEnterType::BarbarianbreakoutTeam && request;
  PlotCardIdList = isBreakout ? request->plotIDs : nullptr;
  m_formationLogic = New<FormationLogic>(m_armyForm, m_enterType, LimitOfMode(), PlotCardIdList);
  if (isBreakout && request->southTeam2 && request->southTeam3) {
    m_formationLogic->AddExtraFormationId(request->southTeam2);
    m_formationLogic->AddExtraFormationId(request->southTeam3);
    if (m_team) ShowTeam();
  }
  if (m_enterType == FieldEnterType::Scene) CardAutoFormation();
  ShowAll();
}

void FormationSysBase::ExitSys() {
  SubSysBase::ExitSys();
  CloseScreen();
  PlotCardIdList = nullptr;
}

// --- Slots that the campaign opens.

void FormationSysBase::NoteOpenSlots() {
  auto openings = VNLocalDataManager::GetLocalDataMap<FormationSlotOpenMap>();
  if (!openings) return;
  m_slotOpenCur.Clear();
  for (auto row : openings->GetDataList()) {
    m_slotOpenCur.Set(static_cast<std::uint8_t>(row->slotId), isPassTheFieldNode(row->fieldSid));
  }
  Text player = FightFieldMapSys::getOnlyStr();
  // The starting state is taken only when the player's string differs from the last one; later
  // entries of the same player keep it for comparison.
  if (std::exchange(m_slotsOf, player) == player) return;
  m_slotOpenInit = m_slotOpenCur.Copy();
  m_slotOpenHasShow.Clear();
}

void FormationSysBase::SetSlotOpenInfo(const List<Ref<FormationHeroInfoData>>& slots) {
  for (Ref<FormationHeroInfoData> data : slots) {
    auto slot = data.As<FormationHeroInSlotData>();
    std::uint8_t id = slot->slot->slotId;
    // A slot that was closed at the start and whose stage is passed later is in m_slotOpenCur as
    // open but not in m_slotOpenInit, so it is animated; the mark set below prevents a repeat.
    slot->showOpenAnim = m_slotOpenCur.Find(id) && !m_slotOpenInit.Find(id) && !m_slotOpenHasShow.Find(id);
    if (slot->showOpenAnim) m_slotOpenHasShow.Set(id, true);
  }
}

// --- What a mode asks of its heroes.

Ref<FormationSpecialLimit> FormationSysBase::LimitOfMode() const {
  if (m_enterType != FieldEnterType::MysteryValley) return nullptr;
  auto activity = getActivtyData(MysteryValleySys::RequestSceneID());
  if (!activity) return nullptr;
  auto limit = New<FormationSpecialLimit>();
  // Types 2 and 3 give para 1 and 2 and leave the limit's type as constructed; another value
  // returns a limit with its defaults, not null.
  switch (activity->act_type_) {
    case 0:
    case 1:
      limit->type = EFormationSpecialLimitType::AttackType;
      limit->para = activity->act_type_ == 0 ? ECardAttackType_AP : ECardAttackType_AD;
      break;
    case 2:
    case 3:
      limit->para = activity->act_type_ - 1;
      break;
  }
  return limit;
}

// --- New heroes that join the campaign by themselves, each once in an account.

void FormationSysBase::CardAutoFormation() {
  auto keyOf = [](int card) { return Str(FightFieldMapSys::getOnlyStr(), "CardAutoFormation", card); };
  if (!m_cardAutoFormation) {
    m_cardAutoFormation = List<int>::New();
    int count = TruncateToInt(getGlobalVar("GV_CardAutoFormationNum"));
    for (int i = 0; i < count; ++i) {
      m_cardAutoFormation.Add(TruncateToInt(getGlobalVar(Str("GV_CardAutoFormation", i))));
    }
  }
  for (int i = m_cardAutoFormation.Count() - 1; i >= 0; --i) {
    int card = m_cardAutoFormation[i];
    if (Settings::Has(keyOf(card)) || !PubMethod::CheckCardActived(card)) continue;
    // The key is written only once the hero is placed, so a failed attempt is repeated on the next
    // entry. It contains the player's string, which keeps accounts on one device apart.
    if (m_formationLogic->EquipNewCard(card, true)) Settings::SetInt(keyOf(card), 1);
  }
}

// --- The barbarian breakout.

void FormationSysBase::OnBarbarianTeamClick(int teamId) {
  // Must run while the logic still has the old team's formation id; after ShowTeam it would act on
  // the new team.
  m_formationLogic->EquipCardToCardFormation(true);
  m_team = teamId - 1;
  ShowTeam();
  SelectBtn(m_curBtnName, true);
}

void FormationSysBase::ShowTeam() {
  m_formationLogic->SetFormationId(static_cast<EArmyForm>(EArmyForm_South_TEAM_1 + m_team));
}

void FormationSysBase::OnShowPlotPanel() {
  auto panel = PubMethod::OnScreen("BarbarianbreakoutSys/PlotInfoPanel");
  auto story = New<PlotInfoPanelUI>(panel);
  PlotDataManager::SetPlotInfoDialogUI(story);
  if (PlotDataManager::Cities().Count()) story->Show(PlotDataManager::Cities()[0]);
}
