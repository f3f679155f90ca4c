/*
 * Plays the steps of a battle's script and answers them, so that the battle can go on. A step
 * enters at HandleDialog, which may leave it to the Downfall to repeat later, or else notes its ID
 * and passes it to ShowScriptStep. Operas end by time in Update, dialogues and lessons by calls
 * from outside, warnings by callback; the answer then goes out through FiniseDialog with the noted
 * ID. Speeches that are waited for send their own answer. The clock is the time of the last
 * Update, from which an opera's end is reckoned.
 */
#include "game/battle/flow/BattleStory.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/BossEntrance.h"
#include "game/battle/flow/Downfall.h"
#include "game/battle/flow/FieldOperaMgr.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/FieldSysPara.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/Thunderstorm.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/tables/VNOperaInfoMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogMap.h"
#include "game/guide/DialogMgr.h"
#include "game/guide/DialogUIMgr.h"
#include "game/heroes/speech/HeroSpeakMap.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameClientUnit.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RestraintDialogMgr.h"

using namespace GameClient;

namespace {

Ref<VNPrefabOperaInfo> OperaOf(const Text& name) {
  auto operas = VNLocalDataManager::GetLocalDataMap<VNOperaInfoMap>();
  return operas ? operas->m_prefabOperaInfo.Find(name) : nullptr;
}

// Without the table the list is empty rather than null, so callers may count and walk it
// unchecked.
List<Ref<HeroSpeakData>> LinesOf(const Text& speakId) {
  auto speeches = VNLocalDataManager::GetLocalDataMap<HeroSpeakMap>();
  return speeches ? speeches->GetHeroSpeakData(speakId) : List<Ref<HeroSpeakData>>::New();
}

}  // namespace

// The panel's callback is bound to m_dialogMgr, so that member must stay declared before
// m_dialogPanel: members are made in the header's order, not in the order written here.
BattleStory::BattleStory(Ref<FieldSysPara> battle, Ref<BattleUIMgr> hud, Ref<VNCameraMgr> camera,
                         Ref<IDialogCallBack> owner, Callback<> goOn)
    : m_battle(battle),
      m_battleUIMgr(hud),
      m_cameraMgr(camera),
      m_goOn(goOn),
      m_dialogMgr(New<DialogMgr>()),
      m_dialogPanel(New<DialogUIMgr>(VornCore::GetInstance()->GetUICameraGO(),
                                     Callback<>(m_dialogMgr, &DialogMgr::OnCurDialogFinished))),
      m_entrance(New<BossEntrance>(hud, camera)),
      m_thunderstorm(New<Thunderstorm>(hud, camera)) {
  m_dialogMgr->SetDialogUI(m_dialogPanel, owner);
  On(ServerEvents::HandleDialog, &BattleStory::HandleDialog);
}

// The steps that play a scene animation or add an environment use the scene unchecked, so it has
// to be set before they come.
void BattleStory::SetScene(Ref<BattleSceneMgr> scene) {
  m_battleSecenMgr = scene;
  m_entrance->SetScene(scene);
  m_thunderstorm->SetScene(scene);
}

void BattleStory::Update(double time) {
  // This is stored first, because a second opera started on the next line counts its length from
  // m_time.
  m_time = time;
  if (m_operaFinishTime >= 0 && time > m_operaFinishTime) GoOnAfterOpera();
  m_dialogMgr->UpdateDialog(time);
  if (m_cameraMgr->GetCamera()) m_cameraMgr->Frame().SetLifted(m_dialogPanel->GetEnable());
  m_entrance->Update(time);
  m_thunderstorm->Update(time);
}

// The entrance is left, not ended, so an answer it still holds is dropped instead of sent to a
// battle that is over.
void BattleStory::Destroy() {
  ServerListener::Destroy();
  m_operaFinishTime = -1;
  m_entrance->Leave();
  m_thunderstorm->End();
  m_dialogPanel->Uninitiate();
  m_dialogMgr->Uninititate();
  RestraintDialogMgr::GetInstance()->Destroy();
}

// --- The steps.

void BattleStory::HandleDialog(Ref<SDialogData> dialog, int positiveID, int passiveID, std::uint8_t type) {
  // The lambda copies the arguments, so a delayed step can be repeated whole later. Until then
  // nothing of it takes effect: the noted ID and a waiting lesson stay as they are.
  auto again = [=, this] { HandleDialog(dialog, positiveID, passiveID, type); };
  if (m_downfall && m_downfall->Delays({this, again})) return;
  m_haveGuide = false;
  if (type == BattleWords::Speech) {
    // Just the first line is spoken, by positiveID. Such a speech isn't a step, so m_dialogID
    // stays untouched and nothing is answered.
    auto lines = LinesOf(dialog->contextStr_);
    if (!lines.Count()) return;
    m_battleUIMgr->SetHeroSpeak(positiveID, lines[0]->Contents, lines[0]->Time, nullptr);
    m_battleUIMgr->ShowHeroSpeak(positiveID);
  } else if (type == BattleWords::Step) {
    if (m_downfall) m_downfall->End();
    // The ID must be noted before the step is shown, since some steps are answered at once from
    // within ShowScriptStep.
    m_dialogID = dialog->dialog_sid_;
    ShowScriptStep(dialog, positiveID, passiveID);
  }
}

// Steps differ in who answers them. A text waits for OnDialogFinish, a lesson for FinishGuide, an
// opera for its end; EDialogType_EnvSkillAni is answered on the spot. EDialogType_ChangeLevel,
// EDialogType_RoleSpeak and EDialogType_EnvSkillNW send no answer from here.
void BattleStory::ShowScriptStep(const Ref<SDialogData>& dialog, int positiveID, int passiveID) {
  const Text& what = dialog->contextStr_;
  Callback<> answer = {this, &BattleStory::FiniseDialog};
  bool hasShownBoss = m_battle->m_sceneType == ESceneType_Show;  // in what the battle opened with
  switch (dialog->dialog_type_) {
    case EDialogType_Text:
      return PlayText(what);
    case EDialogType_Guide:
      m_haveGuide = true;
      m_battleUIMgr->Guide(what);
      m_battleUIMgr->ShowBuffPanel(false);
      return m_battleUIMgr->HideAllSkillTips();
    case EDialogType_Prefab:
      if (!OperaOf(what)) return;
      // The second opera and the new scene are noted first. PlayOp then turns the camera off
      // before ResetScene swaps the field, and the time scale returns to 1 whatever speed the
      // battle had.
      m_haveTwoOpera = dialog->contestStr2_;
      m_resetSceneName = dialog->contextStr3_;
      PlayOp(what);
      ResetScene();
      return Clock::SetTimeScale(1);
    case EDialogType_ChangeLevel:
      return m_battleSecenMgr->PlayAnimation(what);
    case EDialogType_Prefab_Text:
      if (!OperaOf(what)) return;
      return PlayOpAndText(what, dialog->contestStr2_);
    case EDialogType_RoleSpeak:
      return ShowSpeeches(what, positiveID, passiveID, false);
    case EDialogType_BubbleWait:
      return ShowSpeeches(what, positiveID, 0, true);
    case EDialogType_FightImage:
      return RestraintDialogMgr::GetInstance()->ShowRestraintDialog(answer);
    case EDialogType_EnvSkill:
      // The entrance shows the warning itself when it ends, so the plain dialog below is for other
      // warnings and for battles that opened with a show.
      if (what == BattleWarning::BossComing && !hasShownBoss) return m_entrance->Announce(answer);
      if (what == BattleWarning::Thunderstorm) m_thunderstorm->Break();
      return FieldWarnningDialogMgr::GetInstance()->Show(what, answer);
    case EDialogType_EnvSkillAni:
      m_battleSecenMgr->AddEnvironment(what);
      return FiniseDialog();
    case EDialogType_EnvSkillNW:
      return FieldWarnningDialogMgr::GetInstance()->Show(what, nullptr);
  }
}

// Each line is spoken by who stands on its seat. With somebody spoken to, the first one waits for the
// speaker's turn. The battle may wait until one of them has spoken, but not when nobody can.
void BattleStory::ShowSpeeches(Text speakId, int positiveID, int passiveID, bool answers) {
  constexpr std::uint8_t speakersSide = 0;
  Callback<> answer;
  if (answers) {
    // The ID is copied now, so a bubble that ends after another step has begun still answers its
    // own step. For step 7 it sends "dialogResponse 7 0".
    answer = {this, [id = m_dialogID] { VornCore::HandleGMCmd(Str("dialogResponse ", id, " 0")); }};
  }
  bool isHeard = false;
  for (auto line : LinesOf(speakId)) {
    if (passiveID != 0) return m_battleUIMgr->SetHeroSpeak(positiveID, line->Contents, line->Time, nullptr);
    auto unit = getGameUnitBySlotId(speakersSide, static_cast<std::uint8_t>(line->Seat));
    auto hero = unit ? BattleCharactorMgr::GetInstance()->GetHero(unit->unit_id_) : nullptr;
    // An empty seat or a dead hero is passed over, and the line is lost. If that befalls every
    // line, isHeard stays false and the step is answered below, or the battle would wait for
    // nobody.
    if (!hero || hero->GetIsDead()) continue;
    m_battleUIMgr->SetHeroSpeak(unit->unit_id_, line->Contents, line->Time, answer);
    m_battleUIMgr->ShowHeroSpeak(unit->unit_id_);
    isHeard = true;
  }
  if (isHeard || !answers) return;
  m_cameraMgr->HandleCameraCmd(BattleView::Usual);  // it had just turned to the speakers
  answer();
}

void BattleStory::ResetScene() {
  // The name is taken out as it is read, so one step changes the scene at most once. With no name,
  // no active "SceneParent" or no child of that name the present scene stays.
  Text name = std::exchange(m_resetSceneName, "");
  auto scenes = name.IsEmpty() ? nullptr : World::FindActive("SceneParent");
  if (auto scene = scenes ? scenes->Find(name) : nullptr) m_battleSecenMgr->ResetSceneGO(scene);
}

void BattleStory::FinishGuide() {
  m_haveGuide = false;
  FiniseDialog();
}

void BattleStory::FiniseDialog() {
  m_thunderstorm->End();
  // HasJustTold compares this with m_time, so it is true until an Update brings another time. The
  // initial -1 keeps it false before the first answer.
  m_toldAt = m_time;
  VornCore::HandleGMCmd(Str("dialogResponse ", m_dialogID, " 0"));
  BattleCharactorMgr::GetInstance()->AllHerosSetAtSpawnPosition();
}

// --- Operas. The battlefield is hidden meanwhile.

void BattleStory::PlayOp(Text contextStr) {
  auto opera = OperaOf(contextStr);
  if (!opera) return;
  m_oprea = New<FieldOperaMgr>(Str("OperaPrefab/", contextStr), opera);
  // A negative length counts as 0, or the sum could fall below 0, which Update takes for no opera.
  // Begun at 40 with a length of 6.5 it ends at the first Update after 46.5; with a length of -1,
  // at the first one after 40.
  m_operaFinishTime = m_time + std::max(opera->m_animationLength, 0.f);
  m_cameraMgr->EnableCamera(false);
  FieldWarnningDialogMgr::GetInstance()->Enable(false);
  m_battleUIMgr->SetMainPanelActive(false);
  m_battleUIMgr->SetHeroSliderPoolActive(false);
  if (m_battle->m_sceneType == ESceneType_Show) return;
  // Both start at 0, so the button to skip appears only if getUserFieldInfo reports a score for
  // this field.
  std::uint8_t score = 0, dailyCount = 0;
  getUserFieldInfo(m_battle->m_fieldID, score, dailyCount);
  if (score != 0) m_battleUIMgr->ShowSkipOp(true, Lang(1182));  // "Skip the story"
}

void BattleStory::PlayOpAndText(Text opera, Text words) {
  m_textTwoDialog = words;
  PlayOp(opera);
}

// What was to follow the opera is skipped with it.
void BattleStory::SkipOpera() {
  // Left in place, these would be played after the next opera instead.
  m_haveTwoOpera = m_textTwoDialog = "";
  OpEnd(OpEndMode::GoOn);
}

// The opera is taken out of its member before it is destroyed, so a second call can't destroy it
// twice. Camera and HUD come back only if one was playing, but GoOn answers the step in either
// case.
void BattleStory::OpEnd(OpEndMode mode) {
  m_operaFinishTime = -1;
  auto opera = std::exchange(m_oprea, nullptr);
  if (opera) opera->Destroy();
  if (mode == OpEndMode::Quiet) return;
  if (opera) {
    m_cameraMgr->EnableCamera(true);
    m_battleUIMgr->SetMainPanelActive(true);
    m_battleUIMgr->SetHeroSliderPoolActive(true);
    m_battleUIMgr->Update(m_time);  // the heroes may have stood elsewhere
    if (m_battle->m_sceneType != ESceneType_Show) m_battleUIMgr->ShowSkipOp(false, "");
  }
  if (mode != OpEndMode::GoOn) return;
  m_goOn();
  FiniseDialog();
  FieldWarnningDialogMgr::GetInstance()->Enable(true);
  GameClientAdapter::answerAtOnce();  // no fight flashes up before somebody else speaks
}

void BattleStory::GoOnAfterOpera() {
  // Each text is emptied as it is read, so it follows once. With opera A and then B, the first
  // call ends A with Quiet, leaving the field hidden, and starts B; the next finds both texts
  // empty and ends B with GoOn, so the step is answered once.
  if (Text next = std::exchange(m_haveTwoOpera, ""); !next.IsEmpty()) {
    OpEnd(OpEndMode::Quiet);
    PlayOp(next);
  } else if (Text words = std::exchange(m_textTwoDialog, ""); !words.IsEmpty()) {
    OpEnd(OpEndMode::Restore);
    PlayText(words);
  } else {
    OpEnd(OpEndMode::GoOn);
  }
}

// --- Dialogues.

void BattleStory::PlayText(Text contextStr) {
  auto dialogues = VNLocalDataManager::GetLocalDataMap<DialogMap>();
  // A name the table lacks is dropped, except the text of Lang(1181). That one goes on with a null
  // list, for which RaiseSpeakers does nothing.
  if (dialogues && !dialogues->GetDialog(contextStr) && !(contextStr == Lang(1181))) return;
  // The panel stays off until OnDialogFinish turns it on again.
  m_battleUIMgr->EnableBattlePanel(false);
  if (dialogues) RaiseSpeakers(dialogues->GetDialog(contextStr));
  m_dialogMgr->SetDialog(contextStr, LeftAtHome());
}

// A beaten enemy who speaks at the end has got up again: he doesn't fade away while he is answered.
void BattleStory::RaiseSpeakers(const List<Ref<DialogContent>>& lines) const {
  auto enemies = List<Ref<BattleHero>>::New();
  for (auto hero : BattleCharactorMgr::GetInstance()->GetHeros().Values()) {
    if (VNFormationTools::GetTeamIdx(hero->GetHeroEntity()->m_teamIdx) != TEAM_IDX::MY_TEAM)
      enemies.Add(hero);
  }
  // Nobody is raised while a single enemy lives: with two of three beaten the dialogue leaves them
  // down. Once all are dead, those whose model is an actor in the lines get up.
  if (!lines || enemies.FindIndex([](auto& enemy) { return !enemy->GetIsDead(); }) >= 0) return;
  for (auto enemy : enemies) {
    auto isHis = [&](auto& line) { return line->m_actor == enemy->GetHeroEntity()->m_prefabName; };
    if (lines.FindIndex(isHis) >= 0) enemy->GetStateMgr()->HandleUnitReviveCmd();
  }
}

// The models of the player's heroes who don't take part, but for the one who guides him everywhere.
List<Text> BattleStory::LeftAtHome() const {
  constexpr const char* guide = "Huangyueying";
  auto absent = List<Text>::New();
  if (!game_client_->card_bag_) return absent;
  auto fighters = game_client_->damage_show_infos_->client_units_damages_.Values();
  for (auto hero : game_client_->card_bag_->GetActivedCards().Values()) {
    auto row = hero->card_data_;
    // Owned cards and fighters are matched by cardName_, though the list holds cardRes_. With A, B
    // and C owned and A fighting, it gets the models of B and C.
    auto isHere = [&](auto& fighter) { return fighter->card_data_->cardName_ == row->cardName_; };
    if (row->cardRes_ != guide && fighters.FindIndex(isHere) < 0) absent.Add(row->cardRes_);
  }
  return absent;
}

// The owner calls this once the dialogue is over; without it the step stays unanswered and the
// battle panel off.
void BattleStory::OnDialogFinish() {
  FiniseDialog();
  m_battleUIMgr->EnableBattlePanel(true);
  m_dialogMgr->FinishDialog();
  GameClientAdapter::answerAtOnce();  // as above
}
