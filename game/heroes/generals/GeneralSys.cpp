/*
 * Runs the screen of the famous generals, opens the panel of one team over it, and passes the
 * server's answers on to that panel. EnterSys builds the screen with ShowTeamPanelClick as its
 * callback; a touch starts a short timer, and ShowTeam then builds the panel. The answers about
 * gifts act on m_teamUI and do nothing to the screen behind it. They take the general's progress
 * from the native state, not from the message, which carries ids, a result or stages.
 */
#include "game/heroes/generals/GeneralSys.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/PveRecords.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/generals/GeneralSysUI.h"
#include "game/heroes/generals/GeneralTeamUI.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Built during static initialisation, so the check is known without a GeneralSys having been made;
// for that it must be a static method.
const RedTip tip(ELimitSystemType_GeneralSystem, &GeneralSys::ChekShowRedTips);

}  // namespace

GeneralSys::GeneralSys() : SubSysBase(ESubSys::General) {}
GeneralSys::~GeneralSys() = default;

bool GeneralSys::ChekShowRedTips() {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_GeneralSystem, true)) return false;
  // A text that isn't empty means that the server has closed the system, so no dot is shown.
  if (!PubMethod::IsServerCloseSys(ELimitSystemType_GeneralSystem, false).IsEmpty()) return false;
  auto tables = GeneralInitData::GetInstance();
  for (auto hero : game_client_->card_bag_->GetActivedCards().Values()) {
    int general = GeneralInitData::IdOf(hero->game_card_->card_sid_);
    auto state = GeneralInitData::StateOf(general);
    // GetDataByGeneralId gives a blank team for a hero who is in none, never null, so HaveGift can
    // be called on it directly.
    if (state && tables->TakesGifts(*state) && tables->GetDataByGeneralId(general)->HaveGift()) return true;
  }
  return false;
}

void GeneralSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleGeneralUpdateInfoCmd, &GeneralSys::OnUpdate);
  On(ServerEvents::HandleRefreshGeneralCmd, &GeneralSys::OnRefresh);
  On(ServerEvents::HandleGeneralRstCmd, &GeneralSys::OnResult);
  On(ServerEvents::HandleGeneralAutoRstCmd, &GeneralSys::OnAutoResult);
}

void GeneralSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_generalUI = New<GeneralSysUI>(GeneralTeamMgr::Choose(this, &GeneralSys::ShowTeamPanelClick));
  m_generalUI->Show();
  // An id other than 0 opens his team at once, without the delay that follows a touch.
  if (int general = Chosen<int>("general"))
    ShowTeam(GeneralInitData::GetInstance()->GetDataByGeneralId(general), general);
  GuideSys::CheckGuide(m_subSysType, nullptr, false);
}

void GeneralSys::UpdateSys(double) {
  // The screen's OnUpdate uses its root without asking, so the root is checked here. The team's
  // panel checks its own.
  if (m_generalUI && m_generalUI->GetRoot()) m_generalUI->OnUpdate();
  if (m_teamUI) m_teamUI->OnUpdate();
}

void GeneralSys::ExitSys() {
  SubSysBase::ExitSys();
  // The timer goes first: its callback ends in ShowTeam, which uses m_generalUI, and that is gone
  // a few lines below.
  m_openTimer.Stop();
  // The member is emptied before the panel is destroyed, so nothing called on the way can reach it
  // through m_teamUI. The panel holds a reference to the screen and is therefore dropped before
  // it.
  if (m_teamUI) std::exchange(m_teamUI, nullptr)->DestroyObject();
  if (m_generalUI) std::exchange(m_generalUI, nullptr)->Destroy();
}

// --- A team opens a moment after the touch.

void GeneralSys::ShowTeamPanelClick(Ref<GeneralTeamData> data, bool isPlayer, int generalID) {
  constexpr float untilOpen = 0.1f;
  // Stays on until ShowTeam refuses the hero or the screen's ShowPanel runs again, as it does when
  // the team's panel is closed.
  m_generalUI->SetColliderActive(true);
  // The player's picture sends 0 as the id, so his own is taken from the middle place of his team.
  int general = isPlayer ? data->genrralId2 : generalID;
  // Team and id are captured by value, because the arguments are gone when the timer fires.
  m_openTimer = TimerHelper::SetTimer({this, [=, this] { ShowTeam(data, general); }}, untilOpen);
}

void GeneralSys::ShowTeam(const Ref<GeneralTeamData>& data, int generalID) {
  constexpr int notHere = 1498;
  // The player's hero skips this test, because his card lies in the bag under his own sid, which
  // needn't be 1990.
  if (generalID != GeneralInitData::lord && !game_client_->card_bag_->getGameCard(generalID)) {
    m_generalUI->SetColliderActive(false);
    return Toast(notHere);
  }
  m_generalUI->SetColliderActive(true);
  if (m_teamUI) m_teamUI->DestroyObject();
  m_teamUI = New<GeneralTeamUI>(m_generalUI);
  m_teamUI->Show(data, generalID);
}

// --- What the gifts have brought.

void GeneralSys::ShowAll(int general) {
  auto state = GeneralInitData::StateOf(general);
  if (!m_teamUI || !state) return;
  // While everything is being given at once the title isn't changed here; the panel does that when
  // its promotion animation has ended.
  m_teamUI->ChangeGeneralInfo(state->m_ucStage, state->m_ucLevel, state->m_ucCurLoyal, true,
                              !m_teamUI->isOneKey);
}

void GeneralSys::OnUpdate(Ref<FromServerData> fsData) {
  ShowAll(fsData->Get<int>(0));
  if (m_teamUI) m_teamUI->ShowGiftIcon();
}

void GeneralSys::OnRefresh(Ref<FromServerData>) {}

void GeneralSys::OnResult(Ref<FromServerData> fsData) {
  constexpr int atTheEnd = 1492, full = 1493;
  static const Map<int, int> refusals = {
      {GeneralResult::NoGift, 1494},        // "Not enough gifts"
      {GeneralResult::NoMore, 1495},        // "No more gifts can be given"
      {GeneralResult::NotReady, 1496},      // "Not ready for promotion"
      {GeneralResult::NotAccepted, 1497}};  // "The gift isn't accepted now"
  int general = fsData->Get<int>(0), result = fsData->Get<int>(1);
  auto state = GeneralInitData::StateOf(general);
  if (!m_teamUI || !m_teamUI->GetRoot()) return;
  if (result == GeneralResult::Given) {
    // A gift was accepted, so a button that still offers promotion goes back to showing the
    // bonuses.
    if (m_teamUI->btnType == BtnAdditionType::Evolution)
      m_teamUI->SwitchBtnAdditionType(BtnAdditionType::Addition);
    m_teamUI->AddExpTweenPos(m_teamUI->GetAddExp(false));
  } else if (result == GeneralResult::Full && state) {
    auto tables = GeneralInitData::GetInstance();
    bool isFinal = tables->IsFinal(state->m_ucStage, state->m_ucCurLoyal, state->m_ucLevel);
    Toast(isFinal ? atTheEnd : full);
    m_teamUI->SwitchBtnAdditionType(isFinal ? BtnAdditionType::Addition : BtnAdditionType::Evolution);
    // At the very end only the button and the message change; otherwise the numbers are shown
    // again with a full bar.
    if (!isFinal) ShowAll(general);
  } else if (result == GeneralResult::Promoted) {
    m_teamUI->SwitchBtnAdditionType(BtnAdditionType::Addition);
    if (!state) return;
    // The state already holds the new stage, while the rewards belong to the one just left: on
    // reaching stage 3, the items of row 2 are shown.
    auto rewards = GeneralInitData::GetInstance()->GetLoyalDataByID(state->m_ucStage - 1)->items;
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    m_teamUI->PlayAnimAndSound();
  } else if (result == GeneralResult::Risen) {
    m_teamUI->PlayAnimAndSound();
    if (m_teamUI->isOneKey) m_teamUI->playAddLvFUX();
  } else {
    // Full also lands here when there is no state to tell the end of a title from the end of all.
    TellAnswer(result, refusals);
  }
}

void GeneralSys::OnAutoResult(Ref<FromServerData> fsData) {
  int oldStage = fsData->Get<int>(1), newStage = fsData->Get<int>(2);
  if (!m_teamUI) return;
  m_teamUI->isOneKey = true;
  // The gain is what the bag has lost since the touch, so it is right only once the bag has been
  // updated.
  m_teamUI->AddExpTweenPos(m_teamUI->GetAddExp(true));
  // The stages must be set before the animation starts, since its end reads them to collect the
  // rewards. The false below says that the promotion has already happened and no command need be
  // sent.
  m_teamUI->setStage(oldStage, newStage);
  if (oldStage < newStage) m_teamUI->PlayUpAni(newStage, false);
}
