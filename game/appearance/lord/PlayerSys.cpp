/*
 * Runs the lord's screen as one system: entering builds the frame and the page objects, one page
 * is shown at a time, and answers of the native library are passed on to the page they concern.
 * m_curState names the page shown; a click on a tab arrives in ChangeSubSys, which sets it and
 * lets ShowCurPanel tear down the other pages and enter the new one. Clothes and wings are two
 * pages served by one object, m_fashion. The page objects last from EnterSys to ExitSys, while
 * what they show comes and goes with the tabs.
 */
#include "game/appearance/lord/PlayerSys.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceResults.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerSysUI.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/appearance/starchart/PlayerStarSys.h"
#include "game/appearance/wardrobe/PlayerFashionSys.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/warsouls/SoulDataHelp.h"
#include "game/heroes/warsouls/SoulSys.h"
#include "game/native/Client.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using State = PlayerSubState;

// Ties the hint of the whole system to the pages' own checks, without needing a PlayerSys to
// exist.
static const RedTip tip(ELimitSystemType_PlayerSystem, &PlayerPredefine::CheckShowRedTips);

PlayerSys::PlayerSys() : SubSysBase(ESubSys::PlayerSystem) {}

// --- As a system.

void PlayerSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The frame comes first, because the page objects below are built on its root.
  m_ui = New<PlayerSysUI>(this);
  m_stars = New<PlayerStarSys>(m_ui->GetRoot());
  m_fashion = New<PlayerFashionSys>(m_ui->GetRoot(), this);
  m_artifact = New<ArtifactSys>(m_ui->GetRoot());
  // A page still held from an earlier visit wins over the one asked for. Otherwise the child
  // number is the page itself: 3 is State::Soul, matching the entry for the war souls.
  if (!m_curState.IsAsLeft()) m_curState = static_cast<State>(para->m_childSysType);
  // This may replace m_curState by a page that is open, so it has to run before the panel is shown
  // and before the tab is marked below.
  ShowSubSysToggles();
  ShowCurPanel();
  Follow(m_ui->GetRoot(), {this, &PlayerSys::ShowSubSysTips});
  m_ui->SetToggleValue(m_curState);
  GuideSys::CheckGuide(ESubSys::PlayerSystem, nullptr, false);
}

void PlayerSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  // The page objects are there only between EnterSys and ExitSys, hence the checks.
  if (m_stars) m_stars->Update(time);
  if (m_fashion) m_fashion->Update(time);
  if (m_artifact) m_artifact->Update(time);
}

void PlayerSys::ExitSys() {
  SubSysBase::ExitSys();
  // Count stands for no page, so every page is torn down. This must happen before the references
  // are cleared, since DestroyOthers calls through them.
  DestroyOthers(State::Count);
  m_stars = nullptr;
  m_fashion = nullptr;
  m_artifact = nullptr;
  // The frame goes last because the pages were built on its root; m_ui is already empty while
  // Destroy runs.
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
}

void PlayerSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  // Clothes and wings share their handlers for nearly everything. Putting on is the exception: the
  // answer for clothes also carries the id now worn, which HandleClothesWorn has to look at first.
  On(ServerEvents::HandlePlayerStarUpCmd, &PlayerSys::HandleStarUp);
  On(ServerEvents::HandleEquipFashionCmd, &PlayerSys::HandleClothesWorn);
  On(ServerEvents::HandleEquipWingsCmd, &PlayerSys::HandleWorn);
  On(ServerEvents::HandleUnequipFashionCmd, &PlayerSys::HandleTakenOff);
  On(ServerEvents::HandleRemoveEquipWingsCmd, &PlayerSys::HandleTakenOff);
  On(ServerEvents::HandleDeleteFashionCmd, &PlayerSys::HandleTakenOff);
  On(ServerEvents::HandleDragEquipApperanceCmd, &PlayerSys::HandleMoved);
  On(ServerEvents::HandleSetShowAppearaceCmd, &PlayerSys::HandleShowAppearance);
  On(ServerEvents::HandleBuyFashionCmd, &PlayerSys::HandleBought);
  On(ServerEvents::HandleBuyWingsArrayCmd, &PlayerSys::HandleBought);
  On(ServerEvents::HandleSellFashionCmd, &PlayerSys::HandleSold);
  On(ServerEvents::HandleSellWingsCmd, &PlayerSys::HandleSold);
  On(ServerEvents::HandleFuseFashionCmd, &PlayerSys::HandleFused);
  On(ServerEvents::HandleFuseWingsCmd, &PlayerSys::HandleFused);
  On(ServerEvents::HandleFuseFashionArrayCmd, &PlayerSys::HandleFusedMany);
  On(ServerEvents::HandleFuseWingsArrayCmd, &PlayerSys::HandleFusedMany);
  On(ServerEvents::HandleBaptizeRefineFashionCmd, &PlayerSys::HandleUpgraded);
  On(ServerEvents::HandleBaptizeRefineWingsCmd, &PlayerSys::HandleUpgraded);
  On(ServerEvents::HandleFuseAppearaceStoneCmd, &PlayerSys::HandleStoneFused);
  On(ServerEvents::HandleSynthEquip, &PlayerSys::HandleComposed);
  On(ServerEvents::handleSpecialWeaponAttr, &PlayerSys::HandleArtifact);
}

// --- Pages.

// A page that isn't open yet is replaced by the first that is.
void PlayerSys::ShowSubSysToggles() {
  auto open = List<State>::New();
  for (auto [state, system] : PlayerPredefine::SubSysDic()) {
    if (PubMethod::CheckSysOpen(system)) open.Add(state);
  }
  m_ui->ShowSubSysToggles(open);
  // With nothing open the state stays as it is. If only Wing is open and the state is Clothes,
  // open holds just Wing and that becomes the page.
  if (open.Count() && !open.Contains(m_curState)) m_curState = open[0];
}

void PlayerSys::DestroyOthers(State shown) {
  // Clothes and wings share m_fashion, so going from one to the other must not destroy it.
  if (shown != State::Clothes && shown != State::Wing) m_fashion->Destroy();
  if (shown != State::Star) m_stars->Destroy();
  if (shown != State::Artifact) m_artifact->Destroy();
  if (shown != State::Soul) SoulSys::GetInstance()->DestroySys();
}

void PlayerSys::ShowCurPanel() {
  // The old page is cleared away before the new one is entered, as they use the same root.
  DestroyOthers(m_curState);
  if (m_curState == State::Clothes) m_fashion->Enter(PlayerFashionType::Clothes);
  if (m_curState == State::Wing) m_fashion->Enter(PlayerFashionType::Wing);
  if (m_curState == State::Star) m_stars->Enter();
  if (m_curState == State::Artifact) m_artifact->Enter();
  if (m_curState == State::Soul)
    SoulSys::GetInstance()->EnterSys(m_ui->GetRoot(), {this, &PlayerSys::ShowSubSysTips});
  // The star chart is the one page shown without the common background.
  m_ui->ShowBgSprite(m_curState != State::Star);
}

void PlayerSys::ChangeSubSys(State state) {
  auto system = PlayerPredefine::SubSysDic().Find(state);
  // A click on the page already shown changes nothing, and neither does a state that has no system
  // in the table.
  if (state != m_curState && system) {
    // An empty text means that the page may be entered; otherwise it is the reason to tell the
    // player.
    Text closed = PubMethod::IsServerCloseSys(system, false);
    if (closed.IsEmpty()) {
      m_curState = state;
      ShowCurPanel();
    } else {
      Toast(closed);
      // m_curState was not touched, so this puts the mark back on the tab of the page still shown.
      m_ui->SetToggleValue(m_curState);
    }
  }
  // The guide moves on after each click, even when the page was refused or already shown.
  GuideSys::ExcuteNextGuide();
}

Ref<PlayerFashionSys> PlayerSys::Wardrobe() const {
  return m_fashion;
}

void PlayerSys::Back() {
  PubMethod::ToLobby();
}
void PlayerSys::ShowToggles(bool show) {
  m_ui->ShowToggles(show);
}
void PlayerSys::ShowTicket(bool show) {
  m_ui->ShowTicketBar(show);
}

void PlayerSys::ShowSubSysTips() {
  // The list is built afresh for all pages on each call, so a tab that is no longer waiting loses
  // its mark too.
  auto waiting = List<State>::New();
  for (auto [state, system] : PlayerPredefine::SubSysDic()) {
    if (PlayerPredefine::HasTips(state)) waiting.Add(state);
  }
  m_ui->ShowSubSysTips(waiting);
}

// --- Answers.

void PlayerSys::HandleStarUp(int level, int star) {
  m_stars->HandlePlayerStarUpCmd(level, star);
}

void PlayerSys::HandleWorn(std::uint8_t place) {
  m_fashion->HandleWorn(place);
}
// Where clothes are taken off, or go back to whom they belong, the lord's own come by themselves.
void PlayerSys::HandleClothesWorn(std::uint8_t place, int, int worn) {
  // If the id now worn is the player's default one, the answer counts as a removal and place is
  // not used; with any other id the place is passed on.
  worn == game_client_->player_->player_defualt_fashion_id_ ? HandleTakenOff() : HandleWorn(place);
}
void PlayerSys::HandleTakenOff() {
  m_fashion->HandleTakenOff();
}
void PlayerSys::HandleMoved(int, int result, std::uint8_t from, std::uint8_t to) {
  // The wardrobe hears of a failed move as well: any result but Done arrives there as false,
  // together with both places.
  m_fashion->HandleMoved(result == GarmentResult::Done, from, to);
}
void PlayerSys::HandleShowAppearance() {
  m_fashion->HandleShowAppearance();
}
void PlayerSys::HandleBought(List<int> ids) {
  m_fashion->HandleBought(ids);
}
void PlayerSys::HandleSold() {
  m_fashion->HandleSold();
}
void PlayerSys::HandleFused(std::uint8_t quality, int id) {
  m_fashion->HandleFusedTwo(quality, id);
}
void PlayerSys::HandleFusedMany(List<int> succeeded, List<int> failed) {
  m_fashion->HandleFused(succeeded, failed);
}
void PlayerSys::HandleUpgraded(std::uint8_t kind, int id) {
  m_fashion->HandleUpgraded(kind, id);
}
void PlayerSys::HandleStoneFused(int id, int count) {
  // Stones may return nothing; the answer is then dropped. HandleComposed does the same.
  if (auto stones = m_fashion->Stones()) stones->HandleFuseAppearaceStoneCmd(id, count);
}
void PlayerSys::HandleComposed(int item, int effect) {
  if (auto stones = m_fashion->Stones()) stones->HandleSynthEquip(item, effect);
}
void PlayerSys::HandleArtifact(int type, int result, int times) {
  m_artifact->HandleSpecialWeaponAttr(type, result, times);
}
