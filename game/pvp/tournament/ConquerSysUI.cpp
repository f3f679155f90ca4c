/*
 * Runs the tournament's main screen. Show picks one panel from the clicked tab and the stage that
 * ConquerSystem holds, fills it, and only then marks the tab; button presses go out through
 * m_callBack or as requests of ConquerSystem. The sign-up panel also owns up to three character
 * models, kept in m_showcase and filmed by a camera object outside the panel tree, so Destroy has
 * to release them itself. The log's poll timer is stopped before the screen moves on to something
 * else.
 */
#include "game/pvp/tournament/ConquerSysUI.h"

#include "abi/CompetitionEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/SocialResults.h"
#include "engine/draw/TextLayout.h"
#include "engine/motion/Animator.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/pvp/tournament/ConquerBetInfo.h"
#include "game/pvp/tournament/ConquerDiagramUIInfo.h"
#include "game/pvp/tournament/ConquerFightInfo.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSysTabBtnUI.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PlayerVSDialogData.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using GameClient::game_client_;

namespace {

enum ShareType { ToEverybody = EChatType_World, ToFamily = EChatType_Family };

// What each tab says when there is nothing for it.
struct Refusals {
  // Language ids of the toasts for the player's own battles and for the last time's.
  int ownFights, lastTime;
};
// The reason for having nothing differs by stage, so each has its own pair: opening the own
// battles during sign-up without having joined gives 3522. The default serves the final stage.
Refusals RefusalsIn(EConquerStage stage) {
  switch (stage) {
    case EConquerStage_Idle:
      return {3520, 3521};
    case EConquerStage_Join:
      return {3522, 3523};
    case EConquerStage_Elimination:
      return {3524, 3525};
    default:
      return {3526, 3527};
  }
}

}  // namespace

Text ConquerSysUI::RoundName(int round) {
  // The names follow each other in the language table, so round 1 is text 3494. Round 0 and those
  // past the final give an empty text.
  constexpr int before = 3493, rounds = EConquerPeakRound_Final;
  return round >= 1 && round <= rounds ? Lang(before + round) : Text("");
}

// --- The screen.

ConquerSysUI::ConquerSysUI(Ref<IConquerSys> callBack)
    : UIBase("ConquerSys/ConquerSysPanel"),
      m_callBack(callBack),
      m_conquerMainUI(m_root->Find("ConquerMainUI")) {
  // The order must match the Panel enum, since the loop below uses the index as the panel's
  // number.
  constexpr const char* names[] = {"ConquerApplyUI", "ConquerFightUI", "ConquerDiagramUI", "ConquerLogUI",
                                   "ConquerBetUI"};
  for (int panel = 0; panel < PanelCount; ++panel) m_panels[panel] = m_root->Find(names[panel]);
  // No panel has the number PanelCount, so this hides all five. It needs m_panels filled first.
  ShowPanels(PanelCount);
  m_ConquerDiagramUIInfo = New<ConquerDiagramUIInfo>(m_panels[Diagram], callBack);
  m_ConquerBetInfoList =
      CellsOf<ConquerBetInfo>(m_panels[Bet]->Find("BetList"), "ConquerSys/ConquerSysBetItem");
  auto menus = m_conquerMainUI->Find("Menus");
  // The index is both the suffix of the child's name and the id reported on a click, so the
  // children must be named from TabBtn_0 without gaps, in the order of the Tab enum.
  for (int i = 0; i < menus->ChildCount(); ++i) {
    m_conquerSysTabBtnUIList.Add(New<ConquerSysTabBtnUI>(
        menus->Find(Str("TabBtn_", i)), i, ConquerSysTabBtnUI::main,
        Callback<int, bool>(this,
                            [this](int id, bool isSelected) { m_callBack->ChangeTab(id, isSelected); })));
  }
  Bind();
}

void ConquerSysUI::Bind() {
  // Wraps an action so that the log's poll stops before it runs; otherwise the timer would go on
  // while the player is in the bets, the ranking or the exchange. The action is captured by value
  // because the handler outlives this call.
  auto leaveLog = [this](auto go) {
    return [this, go] {
      StopLogPoll();
      go();
    };
  };
  AddBtnMsg(m_root, "Button_Back", {this, [this] { m_callBack->OnBackBtn(); }});
  AddBtnMsg(m_root, "Button_Apply", {this, [this] { m_callBack->OnApplyBtn(); }});
  AddBtnMsg(m_panels[Fight], "Btn_1", {this, [this] { m_callBack->ShowKnockoutEmbattle(); }});
  AddBtnMsg(m_root, "Button_Bet", {this, leaveLog([this] { m_callBack->ShowConquerBetUI(); })});
  AddBtnMsg(m_panels[Bet], "Button_Back", {this, [this] { m_callBack->BetBsck(); }});
  AddBtnMsg(m_root, "Button_Rank", {this, leaveLog(&ConquerSystem::sendSyncRankingList)});
  AddBtnMsg(m_root, "Button_Exchange", {this, leaveLog([this] { m_callBack->ShowExchangeUI(); })});
  BindHelp(m_root, "Button_Instruction", "Conquer");
  for (const char* name : {"Btn_ShareCloseBg", "Btn_CloseShare"})
    AddBtnMsg(m_root, name, {this, [this] { CloseShareUI(); }});
  AddBtnMsg(m_root, "BtnShare_1", {this, [this] { Share(ToFamily); }});
  AddBtnMsg(m_root, "BtnShare_2", {this, [this] { Share(ToEverybody); }});
}

// A refused tab returns before SetSelectTabBtn, so the panel and the tab that were open stay as
// they are. Only a stage below Idle hides everything.
void ConquerSysUI::Show(int id, const Lines& logList, std::uint8_t logRound) {
  if (!m_root) return;
  StopLogPoll();
  auto tournament = game_client_->conquer_system_;
  EConquerStage stage = tournament->getStage();
  if (stage < EConquerStage_Idle) {
    ShowPanels(PanelCount);
    m_root->Find("Button_Rank")->SetActive(false);
    return Toast(3528);  // "The tournament is being prepared"
  }
  // Battles take place in these two stages only; both tabs beside the first depend on it.
  bool isFought = stage == EConquerStage_Elimination || stage == EConquerStage_Peak;
  if (id == OwnFights) {
    // Own battles need a player who has joined and a stage after Idle. During sign-up there are
    // none to list yet, hence the separate variant for Join.
    if (stage == EConquerStage_Idle || !tournament->getSelfJoined())
      return Toast(RefusalsIn(stage).ownFights);
    isFought ? OpenConquerFightUI() : OpenConquerFightUI_Join();
  } else if (id != OfStage) {
    // The last time can be looked at only between battles, and only if battles_ holds something.
    if (isFought || !tournament->battles_.Count()) return Toast(RefusalsIn(stage).lastTime);
    ShowReview();
  } else if (stage == EConquerStage_Idle) {
    OpenConquerApplyUI_Idle();
  } else if (stage == EConquerStage_Join) {
    OpenConquerApplyUI_Join();
  } else if (stage == EConquerStage_Elimination) {
    // The only branch that uses logList and logRound.
    OpenConquerLogUI(logList, logRound);
  } else {
    ShowPanels(Diagram);
    m_ConquerDiagramUIInfo->SetInfo();
  }
  // Reached only once a panel has been opened, so the marked tab matches what is shown.
  SetSelectTabBtn(id);
  m_root->Find("Button_Rank")->SetActive(true);
  m_root->SetActive(true);
}

// The bets lie over the sign-up.
void ConquerSysUI::ShowPanels(int shown) {
  // This has to come before the loop below, which closes the bets and would make IsOpen false.
  if (shown != Bet && IsOpen(Bet)) DropSpending();  // they may have closed over a question
  m_conquerMainUI->SetActive(shown != Bet);
  for (int panel = 0; panel < PanelCount; ++panel) m_panels[panel]->SetActive(panel == shown);
}
// Asks for the hierarchy, so a panel that is active itself still counts as closed while a parent
// is hidden.
bool ConquerSysUI::IsOpen(Panel panel) const {
  return m_root && m_panels[panel]->IsActiveInHierarchy();
}

// Every tab is told, which also clears the one chosen before. An id without a button leaves none
// chosen.
void ConquerSysUI::SetSelectTabBtn(int id) {
  m_openTab = id;
  for (int i = 0; i < m_conquerSysTabBtnUIList.Count(); ++i) m_conquerSysTabBtnUIList[i]->Select(i == id);
}

void ConquerSysUI::Write(Panel panel, const char* label, const Text& text) {
  Widgets::SetText(m_panels[panel], label, text);
}

// The timer is stored in the member passed in, so that it can be stopped later, as StopLogPoll
// does.
void ConquerSysUI::Start(Timer& timer, void (ConquerSysUI::*tick)(), float seconds) {
  timer = TimerHelper::SetRepeatTimer({this, tick}, seconds);
}

// Each controller is released before the character it animates, and the characters go before the
// camera object that holds their places. Emptying each entry and the camera keeps a second call
// from releasing them twice.
void ConquerSysUI::Destroy() {
  auto factory = VornCore::GetInstance()->GetCharacterFactory();
  for (Showcase& one : m_showcase) {
    if (one.controller) one.controller->ReleaseAnimatorController();
    if (one.player) factory->DestroyGameObject(one.player);
    one = {};
  }
  ::Destroy(std::exchange(m_ConquerSysApplyCamera, nullptr));
  UIBase::Destroy();
}

// --- Sign-up.

void ConquerSysUI::OpenConquerApplyUI_Idle() {
  // Between tournaments: the panel is shared with sign-up, so the parts of the other variant are
  // switched off or blanked here.
  ShowPanels(Apply);
  m_panels[Apply]->Find("Join")->SetActive(false);
  m_panels[Apply]->Find("Sprite_End")->SetActive(true);
  // "Signing up for the next tournament begins on {0}"
  if (auto conf = ConquerSystem::getConquerConf())
    Write(Apply, "Sprite_End", Lang(10702, {TimeOfDay(conf->join_begin_time_).date}));
  // Sign-up writes its course here; without this the old text would remain.
  Write(Apply, "Label_Course", "");
  ShowTop3();
}

// Sign-up is open: the apply button and the mark for having applied exclude each other, and the
// texts switch from how to sign up to when the first battle is.
void ConquerSysUI::OpenConquerApplyUI_Join() {
  ShowPanels(Apply);
  auto tournament = game_client_->conquer_system_;
  auto conf = ConquerSystem::getConquerConf();
  auto show = [this](const char* name, bool isShown) { m_panels[Apply]->Find(name)->SetActive(isShown); };
  bool isJoined = tournament->getSelfJoined();
  show("Join", true);
  show("Sprite_End", false);
  // Bets are offered only if the last time's best are known.
  show("Button_Bet", tournament->peak_top3_->rank_top3_.Count() > 0);
  show("Button_Apply", !isJoined);
  show("Button_AlreadyApply", isJoined);
  // Without a configuration the labels keep their text, while the buttons and models are still
  // updated.
  if (conf) {
    Write(Apply, "Label_Num", Str(tournament->getConquerorCount(), "/", conf->max_conqueror_));
    // One is taken off the end time further down, so that a tournament ending exactly at midnight
    // is dated by the day that has just finished, not by the next.
    TimeOfDay begin(conf->join_begin_time_), end(conf->join_expire_time_), fight(conf->conquer_begin_time_);
    Text firstFight = fight.DateAndTime();
    // "When one can sign up on each day"
    Write(Apply, "Label_Time",
          isJoined ? Lang(3529, {firstFight})  // "Begins at {0} (day and time)"
                   : Lang(10772, {Str(begin.hour, ":", begin.minute, "～", end.hour, ":", end.minute)}));
    // "Sign up until {0}. The elimination begins on {1}: four..."
    Write(Apply, "Label_Course",
          isJoined ? Lang(10701, {firstFight})  // "The first battle is on {0}. Half an hour before you..."
                   : Lang(10700, {end.date, firstFight, TimeOfDay(conf->conquer_end_time_ - 1).date}));
  }
  ShowTop3();
}

// Fewer than three players, or none, is fine: ShowMode leaves the remaining places empty.
void ConquerSysUI::ShowTop3() {
  auto players = List<Ref<PlayerVSDialogData>>::New();
  for (const auto& player : game_client_->conquer_system_->peak_top3_->getTop3())
    players.Add(PubMethod::GetVSDialogData(player));
  ShowMode(players);
}

void ConquerSysUI::ShowMode(const List<Ref<PlayerVSDialogData>>& dataList) {
  // Made on first use and kept over scene changes, so it lasts until Destroy.
  if (!m_ConquerSysApplyCamera) {
    m_ConquerSysApplyCamera = PubMethod::GetInstanceGObyPath("ConquerSys/ConquerSysApplyCamera", nullptr);
    m_ConquerSysApplyCamera->KeepOverScenes();
  }
  // Goes through all places, not all players: with two players, place 2 gets no data, shows its
  // empty background and has its names blanked.
  for (int i = 0; i < honoured; ++i) {
    auto slot = m_panels[Apply]->Find(Str("Texture_", i));
    auto data = i < dataList.Count() ? dataList[i] : nullptr;
    // Without a model name no character can be built, so such a player counts as absent.
    bool isThere = data && !data->resName.IsEmpty();
    auto role = slot->FindComponent<TextureWidget>(Str("Texture_Role_", i));
    role->Owner()->SetActive(isThere);
    slot->Find("Sprite_bg_xu")->SetActive(!isThere);
    // Names come from players, so they go in as literal text, unlike the program's own.
    Widgets::SetText(slot, "Label_Name", isThere ? TextLayout::Literal(data->name) : Text(""));
    Text family = isThere ? TextLayout::Literal(data->family_name_) : Text("");
    if (isThere && family.IsEmpty()) family = Lang(89);  // "No family"
    Widgets::SetText(slot, "Label_UnionName", family);
    // The earlier model of an empty place stays in m_showcase and is merely out of sight with its
    // texture.
    if (!isThere) continue;
    auto camera = m_ConquerSysApplyCamera->Find(Str("Pos_", i))->First<Camera>();
    // Each place has its own camera, whose target texture is what the panel displays.
    role->SetMainTexture(camera->GetTargetTexture());
    ShowModel(i, *data);
  }
}

// Who stands there already stays.
void ConquerSysUI::ShowModel(int slot, const PlayerVSDialogData& data) {
  Showcase& place = m_showcase[slot];
  // The character object carries the player's name, set below, and that is what is compared. It
  // spares rebuilding the model whenever the panel is shown again.
  if (place.player && place.player->Name() == data.name) return;
  auto factory = VornCore::GetInstance()->GetCharacterFactory();
  if (place.controller) place.controller->ReleaseAnimatorController();
  if (place.player) factory->DestroyGameObject(place.player);
  // Emptied before the new character is made, so if that fails the place is blank and the next
  // call tries again.
  place = {};
  Text model = PubMethod::GetRealModelRes(data.resName);
  place.player = factory->CreateCharacter(model, data.fashion, data.wingId, data.proId, data.showFashion,
                                          data.artifactLv, true, true);
  if (!place.player) return;
  place.player->SetName(data.name);
  PubMethod::DefineChildPosition(place.player, m_ConquerSysApplyCamera->Find(Str("Pos_", slot)));
  auto idle = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle");
  auto animator = place.player->First<Animator>();
  // The character then simply stands there without its idle motion.
  if (!idle || !animator) return;
  place.controller = New<VNAnimatorController>(animator, List<Ref<Clip>>{idle}, "TemplateController");
  // The name must be that of the clip loaded above: the model's name and the same suffix.
  place.controller->play(Str(model, "_Panel_Idle"));
}

// --- The last time.

void ConquerSysUI::ShowReview() {
  ShowPanels(Diagram);
  m_ConquerDiagramUIInfo->ShowReview();
}
bool ConquerSysUI::ShowsOwnFightsOfLastTime() const {
  return IsOpen(Diagram) && m_ConquerDiagramUIInfo->ShowsOwnFights();
}
// Changes only what the diagram shows; it neither opens the panel nor touches the tabs.
void ConquerSysUI::ShowOwnFightsOfLastTime() {
  m_ConquerDiagramUIInfo->SetInfoMyDiagram_Review();
}

// --- Sharing a battle.

void ConquerSysUI::ShowShareUI(std::int64_t record_id_) {
  // Only positive ids stand for a battle; others leave the share box and the remembered id
  // untouched.
  if (record_id_ <= 0) return;
  m_record_id = record_id_;
  m_root->Find("ShareUI")->SetActive(true);
}
void ConquerSysUI::CloseShareUI() {
  m_root->Find("ShareUI")->SetActive(false);
}

void ConquerSysUI::Share(int share_type) {
  // The id is 0 until ShowShareUI has been given a battle, and nothing is sent before that.
  if (m_record_id <= 0) return;
  auto family = game_client_->family_data_;
  // Both missing family data and a family id of 0 mean that the player has no family.
  if (share_type == ToFamily && !(family && family->family_id_)) return Toast(3545);  // "Join a family first"
  ConquerSystem::sendConquerShareVideo(static_cast<int>(m_record_id), share_type);
}
