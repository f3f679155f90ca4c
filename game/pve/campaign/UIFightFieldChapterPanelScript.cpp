#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "engine/device/Settings.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/pve/campaign/UIFightFieldConScript.h"
#include "game/pve/campaign/UIFightFieldItemScript.h"
#include "game/pve/campaign/UIFightFieldLetterScript.h"
#include "game/pve/campaign/UIFightFieldNewChapterPanelScript.h"
#include "game/pve/campaign/UIFightFieldRewardScript.h"
#include "game/pve/campaign/UIFightFieldRewardTipsPanelScript.h"
#include "game/pve/campaign/events/RandomEventDialogUI.h"
#include "game/pve/campaign/events/RandomEventUI.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using ChapterUI = UIFightFieldChapterPanelScript;

namespace {

constexpr int eliteApart = 50;  // an elite stage's number is that of its normal one and so much more

}  // namespace

ChapterUI::UIFightFieldChapterPanelScript(Ref<FightFieldMapSys> system)
    : m_FightFieldMapSys(system), gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldChapterPanel")) {
  Bind();
  rewardPanel = New<UIFightFieldRewardScript>(gameObject->Find("RewardBoxPanel"));
  SetTexts(gameObject->Find("RewardBoxPanel"), {{"Label_Title", 3748}});
  letterPanel = New<UIFightFieldLetterScript>(gameObject->Find("LetterPanel"));
  rewardTipsPanel = New<UIFightFieldRewardTipsPanelScript>(gameObject->Find("RewardTipsPanel"));
  eventUI = New<RandomEventUI>(gameObject, Callback<bool>(this, &ChapterUI::HideUI));
  FXU_fingerUP->SetActive(false);
  FXU_fingerDown->SetActive(false);
}

ChapterUI::~UIFightFieldChapterPanelScript() = default;

void ChapterUI::Bind() {
  auto bind = [this](auto& part, const char* name) {
    using Part = typename std::decay_t<decltype(part)>::Target;
    if constexpr (std::is_same_v<Part, GameObject>) {
      part = gameObject->Find(name);
    } else {
      part = gameObject->FindComponent<Part>(name);
    }
  };
  bind(Button_Normal, "Button_Normal"), bind(Button_Elite, "Button_Elite");
  bind(Button_LastChapter, "Button_LastChapter"), bind(Button_NextChapter, "Button_NextChapter");
  bind(Button_Box, "Sprite_Gift"), bind(Button_Letter, "Button_Letter");
  bind(Texture_LetterTitle, "Texture_LetterTitle"), bind(Label_Name, "Label_Name");
  bind(Label_Star, "Label_Star"), bind(Star_Progress, "BoxProgress"), bind(Sprite_Map, "Sprite_Map");
  bind(Sprite_NameBg, "Sprite_NameBg"), bind(Sprite_BottmBg, "Sprite_BottomBg");
  bind(FXU_fingerUP, "FXU_fingerUP"), bind(FXU_fingerDown, "FXU_fingerDown");
  bind(Btn_EventList, "Btn_EventList");
  EventListCount = GetComponentByName<Label>(Btn_EventList, "Label");
  Btn_EventList->SetActive(false);

  const std::pair<const char*, void (ChapterUI::*)(Ref<GameObject>)> clicks[] = {
      {"Button_Lobby", &ChapterUI::OnLobby},
      {"Button_Normal", &ChapterUI::OnNormal},
      {"Button_Elite", &ChapterUI::OnElite},
      {"Button_LastChapter", &ChapterUI::OnLastChapter},
      {"Button_NextChapter", &ChapterUI::OnNextChapter},
      {"Sprite_Gift", &ChapterUI::OnChest},
      {"Button_Letter", &ChapterUI::OnLetter},
      {"Btn_EventList", &ChapterUI::OnEventList},
  };
  for (auto& [name, handler] : clicks) AddBtnMsg(gameObject, name, {this, handler});
}

void ChapterUI::Destory() {
  ShowRandomEvent(-1, true);
  rewardPanel->Destory();
  rewardTipsPanel->Destory();
  ::Destroy(gameObject);
  // The parts call back here.
  eventUI = nullptr, letterPanel = nullptr, rewardPanel = nullptr, rewardTipsPanel = nullptr;
  currentItemsCon = lastItemsCon = nullptr;
  m_FightFieldMapSys = nullptr, data = nullptr;
}

void ChapterUI::HideUI(bool show) {
  if (gameObject) gameObject->SetActive(show);
}

// --- The chapter.

void ChapterUI::setData(Ref<FightFieldChapterData> chapter) {
  if (!chapter) return;
  data = chapter;
  refresh(true);
}

void ChapterUI::setData(Ref<FightFieldChapterData> chapter, int nodeID) {
  setData(chapter);
  if (!currentItemsCon) return;
  for (auto node : currentItemsCon->items) {
    auto field = GameClient::getFieldData(node->data->id);
    if (!field || field->scene_node_id_ != nodeID) continue;
    Vec3 at = node->gameObject->LocalPosition();
    bool isAbove = at.y > 0;
    (isAbove ? FXU_fingerUP : FXU_fingerDown)->SetActive(true);
    at += isAbove ? Vec3{90, -120, 0} : Vec3{-70, 110, 0};
    FXU_fingerUP->SetLocalPosition(at);
    FXU_fingerDown->SetLocalPosition(at);
  }
}

int ChapterUI::getCurrentChapterId() const {
  return data->id;
}

void ChapterUI::refresh(bool left) {
  FXU_fingerUP->SetActive(false);
  FXU_fingerDown->SetActive(false);
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_CHAPTER);
  gameObject->SetActive(true);
  rewardPanel->Hide();
  Button_LastChapter->SetActive(FightFieldMapSys::chapterUnlocked(data->id - 1, data->id, false));
  Button_NextChapter->SetActive(static_cast<bool>(ChapterOf(data->id + 1)));
  Label_Name->SetText(data->name);
  Sprite_Map->SetSpriteName(data->background);
  bool isElite = MapOf(*data) == VNEnum::FightFieldMapType::Elite;
  Sprite_NameBg->SetSpriteName(isElite ? "BossStarBg" : "chapterNameBg");
  Sprite_BottmBg->SetSpriteName(isElite ? "BossStarBg_1" : "chapterNameBg_1");
  ShowStages(left);
  refreshBox();
  refreshLetterButton();
}

// The new ones come from one side while the old ones leave by the other.
void ChapterUI::ShowStages(bool left) {
  float from = left ? -1280 : 1280;
  if (lastItemsCon) lastItemsCon->destroySelf();
  lastItemsCon = std::exchange(currentItemsCon, New<UIFightFieldConScript>(gameObject));
  currentItemsCon->setData(data);
  if (lastItemsCon) {
    lastItemsCon->Slide(0, -from);
    currentItemsCon->Slide(from, 0);
  }
  for (auto node : currentItemsCon->items) {
    AddBtnMsg(node->Button_Box, {this, &ChapterUI::OnStageBox});
    AddBtnMsg(node->Button_Item, {this, &ChapterUI::OnStage});
  }
}

void ChapterUI::destroyStages() {
  for (auto* stages : {&lastItemsCon, &currentItemsCon}) {
    if (*stages) std::exchange(*stages, nullptr)->destroySelf();
  }
}

void ChapterUI::showBtnCircle(bool show) {
  if (!currentItemsCon) return;
  for (auto node : currentItemsCon->items) node->showCircle(show);
}

// --- Stars, chests and boxes.

void ChapterUI::refreshBox() {
  if (!data) return;
  if (currentItemsCon) {
    for (auto node : currentItemsCon->items) {
      node->setMiniBoxState(StageProgress(node->data->id).chest_flag);
    }
  }
  ChapterProgress progress(data->id);
  Label_Star->SetText(Str(progress.stars, "/", progress.maxStars));
  Star_Progress->SetValue(progress.maxStars ? static_cast<float>(progress.stars) / progress.maxStars : 0);
  ShowChest(progress);
  rewardTipsPanel->checkShow(data);
}

void ChapterUI::ShowChest(const ChapterProgress& progress) {
  Text look = progress.claimed ? "box3_1" : progress.stars == progress.maxStars ? "box3_2" : "box3";
  Button_Box->SetSpriteName(look);
  if (auto button = Button_Box->Owner()->Get<Button>()) button->SetSpriteName(ButtonState::Normal, look);
  bool waits = progress.stars >= progress.maxStars && !progress.claimed;
  for (const char* light : {"FXU_LIGHT", "FXU_LIGHT02"}) gameObject->Find(light)->SetActive(waits);
  auto player = Button_Box->Owner()->Get<ClipPlayer>();
  auto opening = player ? player->Find("FXU_OpBox_Anim") : nullptr;
  if (!opening) return;
  opening->speed = waits ? 1 : 0;
  if (!waits) opening->time = 0;
  player->Play(opening->name);
}

void ChapterUI::openRewardBox() {
  if (!data) return;
  showBtnCircle(false);
  ChapterProgress progress(data->id);
  if (progress.scene) rewardPanel->setData(data, progress.maxStars - progress.stars, progress.claimed);
}

// --- Into a stage.

bool ChapterUI::enterFightField(int id) {
  auto scene = GameClient::getSceneData(Str(data->id));
  auto field = GameClient::getFieldData(id);
  if (!scene || !field) return false;
  auto para = FightFieldMapSys::paraData();
  auto request =
      New<PrepareSysPara>(true, scene, field, para ? para->m_getItemId : -1, 1, FieldEnterType::Scene);
  VornCore::GetIntance()->GetDataMgr()->m_sceneData = scene;
  int state = GameClient::checkNodeField(field->scene_data_id_, field->scene_node_id_);
  if (state < GameClient::EFieldOpenState_CanAttack || state > GameClient::EFieldOpenState_lackPoint) {
    return TellWhyClosed(id, state, *field);
  }
  PubMethod::ChangeSys(request);
  VornCore::EnterScene(scene->sceneName_);
  return true;
}

// Always false: it stays closed.
bool ChapterUI::TellWhyClosed(int id, int state, const GameClient::SFightFieldData& field) {
  auto tell = [](Text why) { Toast(why); };
  if (state == GameClient::EFieldOpenState_NotOpen) {
    auto para = FightFieldMapSys::paraData();
    bool isElite = para && para->m_difficulty == VNEnum::FightFieldMapType::Elite;
    if (isElite && MissesNormalStage(id, field.scene_node_id_)) {
      tell(Lang(1215, {field.fieldName_}));
      return false;
    }
    tell(Lang(isElite ? 1217 : 1216));
  } else if (state == GameClient::EFieldOpenState_lackLevel) {
    tell(Str(Lang(1218), field.need_level_, Lang(1219)));
  }
  GuideSys::WrongGuide();
  return false;
}

// The elite stage before is won, but not the normal one of the same place.
bool ChapterUI::MissesNormalStage(int id, int node) const {
  auto table = VNLocalDataManager::GetLocalDataMap<FightFieldDataMap>();
  if (!table) return false;
  int before = -1;
  for (auto stage : table->getFieldsByChapterId(node > 1 ? data->id : data->id - 1)) {
    if (stage->type != FightFieldData::marker && (node <= 1 || stage->id < id)) before = stage->id;
  }
  return before >= 0 && StageProgress(before).IsWon() && !StageProgress(id - eliteApart).IsWon();
}

// --- The letter.

void ChapterUI::refreshLetterButton() {
  Button_Letter->SetActive(false);
  if (!data->letterShowFieldId) return;
  UIFightFieldLetterScript::ShowImage(Texture_LetterTitle, data->letterTitleImg);
  Text seen = Str(FightFieldMapSys::getOnlyStr(), "LetterShow", data->letterShowFieldId);
  if (!StageProgress(data->letterShowFieldId).CanAttack() || Settings::Has(seen)) return;
  Settings::SetInt(seen, 1);
  Label_Name->StartTask({this, [this] { return OpenInTurn({this, &ChapterUI::showLetter}); }});
}

// What comes by itself comes one after another: the banner of a new chapter, its letter, an event on the way.
Task ChapterUI::OpenInTurn(Callback<> open) {
  Wait free =
      Until([this] { return !UIFightFieldNewChapterPanelScript::IsShown() && !letterPanel->IsOpen(); });
  co_await free;
  open();
}

void ChapterUI::showLetter() {
  if (!data || !letterPanel) return;
  showBtnCircle(false);
  StageProgress target(data->letterEndFieldId);
  letterPanel->setData(data, target.IsWon() && target.CanAttack());
}

void ChapterUI::enterLetterFightField() {
  if (!enterFightField(data->letterEndFieldId)) return;
  destroyStages();
  HideUI(false);
}

// --- Random events.

void ChapterUI::SetMiniGamesList(List<Ref<GameClient::SEventData>> list, int count) {
  if (!gameObject) return;
  MiniGamesList = list;
  EventListCount->SetText(Str(count));
  Btn_EventList->SetActive(count > 0);
}

void ChapterUI::ShowRandomEvent(int type, bool isGuide) {
  if (isGuide) {
    if (dialogUI) std::exchange(dialogUI, nullptr)->Close();
  } else if (type != -1) {
    Label_Name->StartTask({this, [this, type] {
                             return OpenInTurn({this, [this, type] { OpenEvent(type); }});
                           }});
  }
}

void ChapterUI::OpenEvent(int type) {
  if (!dialogUI || !dialogUI->IsOpen()) {
    dialogUI = New<RandomEventDialogUI>(gameObject, Callback<bool>(this, &ChapterUI::HideUI));
  }
  dialogUI->Show(type);
}

// --- The difficulties.

void ChapterUI::SetCurOpenBtn(VNEnum::FightFieldMapType mapType) {
  bool isElite = mapType == VNEnum::FightFieldMapType::Elite;
  Button_Normal->SetSpriteName(isElite ? "button_guanqia_1_1" : "button_guanqia_1");
  Button_Elite->SetSpriteName(isElite ? "button_guanqia_2" : "button_guanqia_2_1");
}

void ChapterUI::ShowTips(bool isShow, int type) {
  if (!isShow || !gameObject) return;
  VornCore::GetIntance()->GetResourceMgr()->AnsycGetResourceByPath(
      "DoubleRevenueSysPrefab/DoubleRevenueTipsFB", AssetType::AT_Ui, {this, &ChapterUI::OnBadge}, {type});
}

void ChapterUI::OnBadge(Ref<Shared> prefab, Values type) {
  if (!prefab || !gameObject) return;
  auto badge = AddChild(gameObject, prefab.As<GameObject>());
  SetTexts(badge, {{"Label_Tips", 1214}});
  int map = type[0].As<int>();
  if (map == GameClient::ELimitSystemType_FieldHard) badge->SetLocalPosition({464, -374, 0});
  if (map == GameClient::ELimitSystemType_FieldNormal) badge->SetLocalPosition({272, -374, 0});
}

// --- What the player touches.

void ChapterUI::OnLobby(Ref<GameObject>) {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::LOBBY));
}
void ChapterUI::OnNormal(Ref<GameObject>) {
  FightFieldMapSys::Ask(FightFieldMapSys::FORCE_JUMPNormal);
}
void ChapterUI::OnElite(Ref<GameObject>) {
  FightFieldMapSys::Ask(FightFieldMapSys::FORCE_JUMPEllite);
}

void ChapterUI::OnLastChapter(Ref<GameObject>) {
  if (auto chapter = ChapterOf(data->id - 1)) {
    data = chapter;
    refresh(true);
  }
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnNextChapter(Ref<GameObject>) {
  auto chapter = ChapterOf(data->id + 1);
  if (FightFieldMapSys::chapterUnlocked(data->id + 1, data->id, true) && chapter) {
    data = chapter;
    refresh(false);
  }
  GuideSys::ExcuteNextGuide();
}

void ChapterUI::OnChest(Ref<GameObject>) {
  openRewardBox();
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnStageBox(Ref<GameObject> button) {
  auto node = currentItemsCon->items.Find([&](auto& item) { return item->Button_Box == button; });
  if (!node) return;  // of a chapter that is leaving
  showBtnCircle(false);
  rewardPanel->setData(node->data, node->miniBoxState);
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnStage(Ref<GameObject> button) {
  auto node = currentItemsCon->items.Find([&](auto& item) { return item->Button_Item == button; });
  if (node && enterFightField(node->data->id)) destroyStages();
}

void ChapterUI::OnLetter(Ref<GameObject>) {
  showLetter();
}
void ChapterUI::OnEventList(Ref<GameObject>) {
  eventUI->Show(MiniGamesList);
}
