/*
 * Keeps the rebirth screen alive from entering to leaving and tells it which hero to show.
 * Entering, choosing another hero and the server's answer all go through Show, which builds the UI
 * on first need. m_cardId stays the hero the player came from, for the way back, while m_shownId
 * may move on to another.
 */
#include "game/heroes/rebirth/RebornSystem.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "engine/draw/Material.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/heroes/rebirth/RebornSysPara.h"
#include "game/heroes/rebirth/RebornSysUI.h"
#include "game/native/events/HeroEvents.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

RebornSystem::RebornSystem() : SubSysBase(ESubSys::Reborn) {}

void RebornSystem::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleCardRebornRewards, &RebornSystem::OnRewards);
}

void RebornSystem::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  auto request = Cast<RebornSysPara>(para);
  if (!request) return;
  m_cardId = request->m_cardID;
  if (!m_shownId.IsAsLeft()) m_shownId = m_cardId;
  Show(m_shownId, true);
}

void RebornSystem::ExitSys() {
  SubSysBase::ExitSys();
  // The member is emptied before Destroy runs, so it never points at a screen being torn down, and
  // the next Show builds a new one.
  if (m_RebornSysUI) std::exchange(m_RebornSysUI, nullptr)->Destroy();
}

void RebornSystem::Show(int cardID, bool showSay) {
  if (!m_RebornSysUI) {
    auto resources = VornCore::GetInstance()->GetResourceMgr();
    m_RebornSysUI = New<RebornSysUI>(
        this, resources->GetResourceByPath<Material>("ShareTexture/SystemUseRender_Material"));
  }
  m_RebornSysUI->Show(cardID, showSay);
}

void RebornSystem::OnBackToLastSys() {
  Toast(PubMethod::ChangeSysCheckOpen(ELimitSystemType_CardSystem, New<CardInfoSysPara>(false, m_cardId)));
}

void RebornSystem::OnRewards(Ref<FromServerData> fsData) {
  // Without a reward list in field 1 no dialog opens, but the hero in field 0 is redrawn either
  // way.
  if (auto rewards = fsData->Get<List<Ref<PlayerReward>>>(1)) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  }
  DestinyActiveShowMgr::GetInstance()->ClearData();  // what a lost rank leaves is no news
  Show(fsData->Get<int>(0), false);
}
