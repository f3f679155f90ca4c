/*
 * Runs the mystery valley: a page of scenes and, inside a chosen one, a page of its stages, with
 * m_isField telling which is in view. EnterSys makes the camera and the screen, gathers the scenes
 * and shows one of the pages; Fill then builds the data of that page and hands it to the UI.
 * OnEnterScene leads from scenes to stages, OnEnterField from a stage to its preparation, and
 * OnBakcToLastSys one step back. ExitSys takes the objects down but does not itself reset
 * m_isField or m_curSceneID, from which EnterSys decides whether to go on with the stages.
 */
#include "game/pve/valley/MysteryValleySys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "game/battle/formation/RecommendFormationDialogMgr.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/Player.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/pve/valley/MysteryValleySysUI.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

const RedTip redTip(ELimitSystemType_SkillActivity, &MysteryValleySys::CheckShowRedTips);

// What each kind of scene is opened by, and who rules there.
struct Kind {
  ELimitSystemType opensWith;
  const char* model;
};
// Null for a type outside the table: IsActivityOpen then counts the scene as closed, and
// InitFieldPlayerGo shows the player's own model. The pointer stays good because the map is static
// and never changed.
const Kind* KindOf(int actType) {
  static const std::map<int, Kind> kinds = {
      {ESkillActType_Physical, {ELimitSystemType_SkillActivityNoPhysic, "RockGiant"}},
      {ESkillActType_Magic, {ELimitSystemType_SkillActivityNoMgic, "MistLord"}},
      {ESkillActType_Female, {ELimitSystemType_SkillActivity, "Diaochan"}},
      {ESkillActType_Man, {ELimitSystemType_SkillActivityNoMan, "FlowerQueen"}}};
  auto at = kinds.find(actType);
  return at == kinds.end() ? nullptr : &at->second;
}

int TriesLeft(const Ref<SFightFieldData>& field) {
  // Both are filled through references; only the tries are wanted here.
  std::uint8_t stars = 0, left = 0;
  getUserFieldInfo(field->field_id_, stars, left);
  return left;
}
// Of a stage, or of several.
struct Tries {
  int left = 0, most = 0;
  Text Show() const { return Str(left, "/", most); }
};
Tries TriesOf(const Ref<SFightFieldData>& field) {
  return {TriesLeft(field), GetAddTimesDailyMax(field)};
}
// All stages of a scene share theirs.
Tries TriesOfScene(int scene) {
  Tries tries;
  // Each stage overwrites the one before, so the last one speaks for all: three stages at 2/5 give
  // 2/5, not 6/15. A scene without stages gives 0/0.
  for (auto [node, field] : getFieldDatasOfScene(scene)) tries = TriesOf(field);
  return tries;
}
int Level() {
  return game_client_->player_->player_level_;
}

}  // namespace

MysteryValleySys::MysteryValleySys() : SubSysBase(ESubSys::MysteryValley) {}

// Tells whether the scene can be entered, and writes the text to go with it: why it is locked,
// that it is open or closed, or the time that remains. The text stays empty when the scene has no
// activity or its type is not in the table.
bool MysteryValleySys::IsActivityOpen(int sceneId, Text& remainTime) {
  remainTime = "";
  auto activity = getActivtyData(sceneId);
  const Kind* kind = activity ? KindOf(activity->act_type_) : nullptr;
  if (!kind) return false;
  // The player's own progress comes first, so a locked system gives its condition even while the
  // activity is running.
  if (!PubMethod::CheckSysOpen(kind->opensWith, true)) {
    remainTime = PubMethod::GetUnOpenWarningString(kind->opensWith, true);
    return false;
  }
  if (activity->open_flag_ == 1) {
    remainTime = Lang(1946);  // "Open now"
    return true;
  }
  // Without the flag the time decides: 0 seconds is closed, while 90 is open and shown as a span
  // between colour tags.
  int seconds = activity->getRemainTime(game_client_->local_client_id_);
  remainTime = seconds < 1 ? Lang(1947) : Str("[00ff24]", PubMethod::Span(seconds), "[-]");  // "Closed now"
  return seconds >= 1;
}

bool MysteryValleySys::CheckShowRedTips() {
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_SkillActivity)) return false;
  Text text;
  for (auto [id, scene] : getAllActivitySceneDatas(ESceneType_SkillActivity)) {
    if (!IsActivityOpen(id, text)) continue;
    for (auto [node, field] : getFieldDatasOfScene(id)) {
      // One try in one open scene is enough, so the search ends here.
      if (TriesLeft(field)) return true;
    }
  }
  return false;
}

// --- Coming and leaving.

void MysteryValleySys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // Without parameters nothing is built, and the fields that ExitSys takes down may be null.
  if (!para) return;
  m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
  m_subSysUI = New<MysteryValleySysUI>(Ref<MysteryValleySys>(this));
  // The screen shows what the camera draws into this texture, so the camera has to exist first.
  m_subSysUI->FlashTexture(m_camera->First<Camera>()->GetTargetTexture());
  m_allSceneData = m_allSceneData.New();
  // Closed scenes are set aside and added after the open ones: 1 closed, 2 open, 3 closed, 4 open
  // are set as 2, 4, 1, 3.
  auto closed = m_allSceneData.New();
  Text text;
  for (auto [id, scene] : getAllActivitySceneDatas(ESceneType_SkillActivity))
    (IsActivityOpen(id, text) ? m_allSceneData : closed).Set(id, scene);
  for (auto [id, scene] : closed) m_allSceneData.Set(id, scene);
  // The stages come back only if their scene is still among the data, since ShowFieldPanel looks
  // it up without asking.
  bool goesOn = m_isField && m_allSceneData.Contains(m_curSceneID);
  goesOn ? ShowFieldPanel() : ShowScenePanel();
  GuideSys::CheckGuide(ESubSys::MysteryValley, nullptr, !goesOn);
  VornCore::EnterCheckSys(ELimitSystemType_SkillActivity);
}

void MysteryValleySys::ExitSys() {
  SubSysBase::ExitSys();
  VornCore::GetInstance()->StopAllCoroutine();
  DestroyPlayerGo();
  if (auto camera = std::exchange(m_camera, nullptr)) Destroy(camera);
  if (auto ui = std::exchange(m_subSysUI, nullptr)) ui->Destroy();
}

void MysteryValleySys::OnBakcToLastSys() {
  // From the stages, back leads to the scenes; only from there does it leave the valley.
  if (m_isField) return ShowScenePanel();
  VornCore::LeaveCheckSys(ELimitSystemType_SkillActivity);
  VornCore::GetInstance()->StopAllCoroutine();
  PubMethod::NormalBackToLastSysCall();
}

void MysteryValleySys::Fill() {
  m_isField ? FillStages() : FillScenes();
}

// --- The scenes.

void MysteryValleySys::ShowScenePanel() {
  // Set before Fill is handed over, because Fill picks the page by it.
  m_isField = false;
  Follow(m_subSysUI->GetRoot(), {this, &MysteryValleySys::Fill});
  RecommendFormationDialogMgr::GetInstance()->Enable(false);
}

void MysteryValleySys::FillScenes() {
  auto cards = List<MysterySceneInfoData>::New();
  Tries all;
  Text text;
  for (auto [id, scene] : m_allSceneData) {
    MysterySceneInfoData card;
    card.m_sceneID = id;
    card.m_sceneName = scene->sceneTitle_;
    card.m_open = IsActivityOpen(id, text);
    Tries tries = TriesOfScene(id);
    card.m_tries = tries.Show();
    // The total counts open scenes only: one open at 2/5 and one closed at 3/5 make 2/5, though
    // the closed card still shows its own 3/5.
    all.left += card.m_open ? tries.left : 0;
    all.most += card.m_open ? tries.most : 0;
    if (auto activity = getActivtyData(id)) {
      card.m_role = NameOf(static_cast<ESkillActType>(activity->act_type_));
      // This type has a picture for each profession, so the profession's id is added to the name.
      if (activity->act_type_ == ESkillActType_None)
        card.m_role = Str(card.m_role, game_client_->player_->player_pro_id_);
      card.m_openLabel = activity->timeDesc_;
    }
    cards.Add(card);
  }
  m_subSysUI->ShowSceneUI(cards, all.Show());
}

void MysteryValleySys::OnEnterScene(int sceneID) {
  Text text;
  if (IsActivityOpen(sceneID, text) && m_allSceneData.Contains(sceneID)) {
    m_curSceneID = sceneID;
    VornCore::GetInstance()->GetDataMgr()->secretValleyEnterSceneID = sceneID;
    VornCore::EnterScene(m_allSceneData[sceneID]->sceneName_);
    ShowFieldPanel();
  } else {
    // The text is the one that IsActivityOpen has just written.
    Toast(text);
  }
  // The guide moves on whether or not the scene was entered.
  GuideSys::ExcuteNextGuide();
}

// --- The stages of one.

void MysteryValleySys::ShowFieldPanel() {
  m_isField = true;
  // The old figure goes first: InitFieldPlayerGo overwrites m_scenePlayer, or returns early and
  // would leave the figure of another scene standing.
  DestroyPlayerGo();
  InitFieldPlayerGo();
  Follow(m_subSysUI->GetRoot(), {this, &MysteryValleySys::Fill});
  auto rewards = List<int>::New();
  if (auto activity = getActivtyData(m_curSceneID)) {
    for (int item : activity->show_icon_) rewards.Add(item);
  }
  m_subSysUI->PresentField(rewards);
  RecommendFormationDialogMgr::GetInstance()->Show(m_allSceneData[m_curSceneID]->sceneName_);
}

void MysteryValleySys::FillStages() {
  MysterySceneFieldPanelData data;
  if (auto activity = getActivtyData(m_curSceneID)) data.m_sceneDes = activity->adviceDesc_;
  for (auto [node, field] : getFieldDatasOfScene(m_curSceneID)) {
    // Title, cost and tries belong to the whole panel, so the values of the last stage remain.
    // Without stages they stay empty.
    data.m_labelTitle = field->fieldName_;
    // The cost is what is taken at the start and at the end together: 1 and 5 show as 6.
    data.m_strengthPointVal = Str(field->start_play_point_ + field->end_play_point_);
    data.m_challegeCountVal = TriesOf(field).Show();
    // Reaching the level is enough: for a stage that needs 30, 29 is locked and 30 is open. An
    // open stage must get an empty text, because IsOpen goes by that alone.
    bool isLocked = Level() < field->need_level_;
    // "Opens at your Lv.{0}"
    data.m_fieldDataList.Add({field->field_id_,
                              PubMethod::GetAtlasByAtlasName("Dungeon_Atlas", false, isLocked), field->icon_,
                              isLocked ? Lang(1945, {field->need_level_}) : Text("")});
  }
  m_subSysUI->ShowFieldUI(data);
}

void MysteryValleySys::InitFieldPlayerGo() {
  auto activity = getActivtyData(m_curSceneID);
  if (!activity) return;
  const Kind* kind = KindOf(activity->act_type_);
  Text model = kind ? PubMethod::GetRealModelRes(kind->model)
                    : PubMethod::GetPlayerResByProfession(game_client_->player_->player_pro_id_);
  auto clips = List<Ref<Clip>>::New();
  // A model without this clip is still shown, with an empty list of clips.
  if (auto idle = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle")) clips.Add(idle);
  m_scenePlayer = CharacterAnimPlayer::OfHero(model, clips);
  m_scenePlayer->SetAvatarPos({}, {}, m_camera);
}

void MysteryValleySys::DestroyPlayerGo() {
  if (auto player = std::exchange(m_scenePlayer, nullptr)) player->UnInstantiate();
}

void MysteryValleySys::OnEnterField(int fieldID) {
  auto field = getFieldData(fieldID);
  if (!field || !m_allSceneData.Contains(m_curSceneID)) return;
  // A slot reports taps on a locked stage too, so the level is checked here before anything is
  // entered.
  if (Level() < field->need_level_) return Toast(1948);  // "Your level is too low"
  m_requestSceneID = field->scene_data_id_;
  m_requestNodeID = field->scene_node_id_;
  VornCore::EnterScene(m_allSceneData[m_curSceneID]->sceneName_);  // the player may have entered another one
  PubMethod::ChangeSys(
      New<PrepareSysPara>(true, m_allSceneData[m_curSceneID], field, -1, 1, FieldEnterType::MysteryValley));
}
