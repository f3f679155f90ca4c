/*
 * Runs the training ground, where heroes are put on platforms to learn. Requests go to the server
 * as text commands, and OnPlatform gathers the records it sends in items. There are two panels,
 * the scene and the choice of heroes; ShowTraining and ShowHeroes enable one and disable the
 * other. Messages ending in "_" and a number drive the change between them: ShowHeroes remembers
 * the platform, and PutHero later uses it with the chosen card.
 */
#include "game/heroes/training/PracticedSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"
#include "game/core/AccountResets.h"
#include "game/core/SubSysMgr.h"
#include "game/core/SystemMessage.h"
#include "game/core/VNEnum.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/training/PracticedChangeSysPara.h"
#include "game/heroes/training/UIPracticedCardBagPanelScript.h"
#include "game/heroes/training/UIPracticedPanelScript.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Travels with the question and comes back with its answer, by which OnAnswer tells its own
// question from those of others.
constexpr const char* changeTag = "changePlantformPlayer";

// Takes what follows the last underscore: "changePlantformPlayer_3" gives 3. Without an underscore
// or a number it gives 0.
int NumberOf(const Text& message) {
  auto words = message.Split("_");
  return words.Count() > 1 ? ParseInt32(words.Last()).value_or(0) : 0;
}

const RedTip tip(ELimitSystemType_Practiced, &PracticedSys::CheckShowRedTips);
const AtReLogin forget(&PracticedSys::ChangeServer);

}  // namespace

PracticedSys::PracticedSys() : SubSysBase(ESubSys::PracticedSys) {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this,
      {EventMainType::FromServer, EventMainType::CommonAlertWinEvent, EventMainType::SystemMessageEvent});
  // Heard from construction on, so items is filled even while the scene isn't open.
  m_alwaysHeard.On(this, ServerEvents::HandleSendRolePlatformInfoCmd, &PracticedSys::OnPlatform);
}

void PracticedSys::Ask(const char* message, int number) {
  SendSystemMessage(Str(message, "_", number));
}

void PracticedSys::RequestDataFromServer() {
  VornCore::HandleGMCmd("getPracticedSysInfo");
}

void PracticedSys::Unlock(int platform) {
  VornCore::HandleGMCmd(Str("unlcokPlatform ", platform));
}

// The player's own card counts as taken too, so it is never among those who can come. A card id of
// 0 marks an empty platform.
List<int> PracticedSys::GetHadAddCard() {
  auto cards = List<int>::New();
  if (items) {
    for (auto platform : items.Values()) {
      if (platform->card_sid_) cards.Add(platform->card_sid_);
    }
  }
  cards.Add(getPlayerCardSid());
  return cards;
}

// The limit comes from the row of the player's level, not the hero's. Without such a row nobody
// can gain.
bool PracticedSys::CanGain(const Ref<GameCard>& hero) {
  auto row = getPlayerExpData(game_client_->player_->player_level_);
  return row && hero->game_card_->card_level_ < row->card_level_max_;
}

// A platform that the player could use stands empty, and somebody could learn there; before the server has
// told, any that he could have.
bool PracticedSys::CheckShowRedTips() {
  // An empty text means that the system is open.
  if (!PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Practiced, true, true).IsEmpty())
    return false;
  auto player = game_client_->player_;
  auto taken = GetHadAddCard();
  auto canCome = [&](const Ref<GameCard>& hero) {
    return CanGain(hero) && !taken.Contains(hero->game_card_->card_sid_);
  };
  if (!game_client_->card_bag_->GetActivedCards().Values().Find(canCome)) return false;
  // Platforms count from 1, and the first number without a row ends the search.
  for (int i = 1;; ++i) {
    auto row = getPracticedData(i);
    if (!row) return false;
    // The price and level count only while items is null. Once the server has told, a platform
    // must be unlocked and empty, however much money the player has.
    bool canOpen = CanPay(ECostType_Money, row->unlcok_money_) && player->player_level_ >= row->unlcok_level_;
    if (!items && canOpen) return true;
    auto platform = items ? items.Find(i) : nullptr;
    bool isOpen = platform && platform->state_ == ToInt(VNEnum::PracticedState::UnLocked);
    if (isOpen && !platform->card_sid_) return true;
  }
}

// --- Coming, staying and leaving.

void PracticedSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  m_enterTime = m_stateTime = m_lastSecond = time;
  Clock::SetTimeScale(1);
  m_isAlertShown = false;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  // Kept until the scene has loaded, because only then can the hero be put on his platform.
  m_changeSysPara = Cast<PracticedChangeSysPara>(para);
  VornCore::HandleGMCmd("getPracticedSysInfo");
  if (!m_scenePanel) m_scenePanel = New<UIPracticedPanelScript>();
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(Scene_Name,
                                                               {this, [this] { OnSceneLoaded(); }});
  GuideSys::CheckGuide(m_subSysType, nullptr, false);
}

void PracticedSys::OnSceneLoaded() {
  // The panel may be gone already if the player left while the scene was loading.
  if (m_scenePanel) m_scenePanel->showItemsByPage(m_scenePanel->currentPage());
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  // Taken out, so that the wish is carried out once. A platform of -1 means that there was none.
  auto wanted = std::exchange(m_changeSysPara, nullptr);
  if (!wanted || wanted->floatTableIndex < 0) return;
  // Has to be set before PutHero, which reads it.
  m_selectedPlatform = wanted->floatTableIndex;
  PutHero(wanted->selectCardId);
}

void PracticedSys::UpdateSys(double time) {
  // While heroes are being chosen, the scene neither updates nor takes touches.
  if (m_bagPanel && m_bagPanel->IsEnabled()) return;
  if (!m_scenePanel || !m_scenePanel->IsEnabled() || m_scenePanel->HasDialog()) return;
  m_scenePanel->update();
  if (time - m_lastSecond >= 1) {
    m_lastSecond = time;
    // Runs about once a second, whatever its name says.
    m_scenePanel->updateByMinutes();
  }
  CheckTouch();
}

void PracticedSys::ExitSys() {
  if (m_scenePanel) std::exchange(m_scenePanel, nullptr)->Destroy();
  if (m_bagPanel) std::exchange(m_bagPanel, nullptr)->Destroy();
}

void PracticedSys::Leave() {
  // The panel is taken out below, so a second call ends here and doesn't go back one system
  // further.
  if (!m_scenePanel) return;
  std::exchange(m_scenePanel, nullptr)->Destroy();
  PubMethod::NormalBackToLastSysCall();
}

// --- A touch on a hero of the scene.

void PracticedSys::CheckTouch() {
  constexpr float stillATap = 5;
  auto camera = Camera::Main();
  if (!camera) return;
  if (Input::PrimaryDown()) {
    m_startMousePosition = Input::PointerPosition();
    // Decided at the press: a touch that began on a widget doesn't reach the scene, even if it is
    // released there.
    m_isForScene = !UICamera::HoveredWidget();
  }
  if (!Input::PrimaryUp() || !m_isForScene || m_isAlertShown) return;
  // A pointer that has moved 5 or more since the press was dragging, not tapping.
  if (Distance(Input::PointerPosition(), m_startMousePosition) >= stillATap) return;
  auto hit = VNCommonFunc::GetCameraHitInfo(camera);
  // 0 stands for no platform, so a tap on anything else in the scene asks nothing.
  int platform = hit ? m_scenePanel->PlatformOf(hit->object) : 0;
  if (!platform) return;
  constexpr int question = 15, text = 3570, title = 3571, no = 3572, yes = 3573;
  // Holds back further taps until the question has been answered.
  m_isAlertShown = true;
  ResourcesLackSys::ShowFunctionWindow(question, {Lang(text)}, nullptr, Lang(title),
                                       Str(changeTag, "_", platform), Lang(no), Lang(yes));
}

// --- Messages.

bool PracticedSys::HandleMessageImpl(Ref<GameEvent> evt) {
  // The branches below read the contents as the type that belongs to their event, so one without
  // contents is dropped first. The result is false even for events that were acted on.
  if (evt->Para.IsNone()) return false;
  if (evt->EvtType == EventMainType::FromServer) {
    m_alwaysHeard.Handle(evt);
  } else if (evt->EvtType == EventMainType::CommonAlertWinEvent) {
    auto answer = evt->Para.As<Values>();
    OnAnswer(answer[0].As<bool>(), answer[1].As<Text>());
  } else if (evt->Para.Is<Text>()) {
    OnMessage(evt->Para.As<Text>());
  }
  return false;
}

void PracticedSys::OnPlatform(Ref<SRolePlatform> platform) {
  if (!platform) return;
  // Created with the first record. Until then null means that the server hasn't told anything,
  // which CheckShowRedTips treats differently from a platform that is missing.
  if (!items) items = items.New();
  // A newer record replaces the one with the same id.
  items.Set(platform->platform_id_, platform);
  if (m_scenePanel) m_scenePanel->refreshServerData(platform->platform_id_);
}

void PracticedSys::OnAnswer(bool isYes, const Text& tag) {
  constexpr float rest = 0.5f;
  if (!tag.Contains(changeTag)) return;
  if (isYes) Ask(SHOW_PRACTICED_CARD, NumberOf(tag));
  // The flag falls half a second after the answer, so a touch in that time doesn't open the next
  // question at once.
  m_alertTimer = TimerHelper::SetTimer({this, [this] { m_isAlertShown = false; }}, rest);
}

// Other systems talk on this channel, too.
void PracticedSys::OnMessage(const Text& message) {
  if (VornCore::GetInstance()->CurSubSys() != m_subSysType) return;
  if (message == EXIT_SYSTEM) {
    // The exit message is compared whole. The others are searched for, as a number hangs on their
    // end.
    Leave();
  } else if (message.Contains(SHOW_PRACTICED_INFO)) {
    if (m_scenePanel) m_scenePanel->showTipsPanel(NumberOf(message));
  } else if (message.Contains(SHOW_PRACTICED_SCENE)) {
    ShowTraining();
    // Here the number is a card, in the other two messages a platform. The platform for this card
    // is the one that ShowHeroes stored.
    PutHero(NumberOf(message));
  } else if (message.Contains(SHOW_PRACTICED_CARD)) {
    ShowHeroes(NumberOf(message));
  }
}

void PracticedSys::ShowTraining() {
  if (!m_scenePanel) m_scenePanel = New<UIPracticedPanelScript>();
  m_scenePanel->Enable(true);
  if (m_bagPanel) m_bagPanel->Enable(false);
}

// Each panel is made when first needed and then kept, only enabled or disabled, until ExitSys or
// Leave destroys it.
void PracticedSys::ShowHeroes(int platform) {
  if (!m_bagPanel) m_bagPanel = New<UIPracticedCardBagPanelScript>();
  if (m_scenePanel) m_scenePanel->Enable(false);
  m_bagPanel->Enable(true);
  m_bagPanel->showCardsByType(ECardAttackType_Max);
  m_selectedPlatform = platform;
}

void PracticedSys::PutHero(int card) {
  constexpr int isFull = 3574;
  // A card of 0, as NumberOf gives for a message without a number, puts nobody on the platform.
  auto hero = card > 0 ? game_client_->card_bag_->getGameCard(card) : nullptr;
  if (!hero) return;
  if (!CanGain(hero)) return Toast(isFull);
  // Only asks the server: platform 2 and card 105 make "setCard 2 105". Nothing in items changes
  // here; that waits for OnPlatform.
  VornCore::HandleGMCmd(Str("setCard ", m_selectedPlatform, " ", card));
}
