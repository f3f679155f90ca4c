/*
 * Draws one chapter of the campaign and takes the player's touches on it. A chapter arrives
 * through setData or by leafing, is stored in m_data, and refresh then redraws everything from it:
 * land, stages, stars, chest and letter. Requests that concern the whole system go out as
 * messages, while a stage is entered directly through enterFightField. The letter and the random
 * events that come by themselves pass through OpenInTurn, so they don't cover a banner. Destory
 * has to let go of the parts, because they hold callbacks into this object.
 */
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TweenAlpha.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/core/Seen.h"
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
#include "game/pve/campaign/events/RandomEventRewards.h"
#include "game/pve/campaign/events/RandomEventUI.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using ChapterUI = UIFightFieldChapterPanelScript;

ChapterUI::UIFightFieldChapterPanelScript(Ref<FightFieldMapSys> system)
    : m_FightFieldMapSys(system),
      m_gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldChapterPanel")) {
  // The parts below don't depend on the bound members, but the fingers do, so Bind has to come
  // before they are hidden.
  Bind();
  m_rewardPanel = New<UIFightFieldRewardScript>(m_gameObject->Find("RewardBoxPanel"));
  m_letterPanel = New<UIFightFieldLetterScript>(m_gameObject->Find("LetterPanel"));
  m_rewardTipsPanel = New<UIFightFieldRewardTipsPanelScript>(m_gameObject->Find("RewardTipsPanel"));
  m_eventUI = New<RandomEventUI>(m_gameObject, Callback<bool>(this, &ChapterUI::ShowUI));
  m_fingerUp->SetActive(false);
  m_fingerDown->SetActive(false);
}

ChapterUI::~UIFightFieldChapterPanelScript() = default;

void ChapterUI::Bind() {
  // The type of the member decides the search: a GameObject is taken as it is found, anything else
  // is the component of that type on the object so named.
  auto bind = [this](auto& part, const char* name) {
    using Part = typename std::decay_t<decltype(part)>::Target;
    if constexpr (std::is_same_v<Part, GameObject>) {
      part = m_gameObject->Find(name);
    } else {
      part = m_gameObject->FindComponent<Part>(name);
    }
  };
  bind(m_buttonNormal, "Button_Normal"), bind(m_buttonElite, "Button_Elite");
  bind(m_buttonLastChapter, "Button_LastChapter"), bind(m_buttonNextChapter, "Button_NextChapter");
  bind(m_buttonBox, "Sprite_Gift"), bind(m_buttonLetter, "Button_Letter");
  bind(m_textureLetterTitle, "Texture_LetterTitle"), bind(m_labelName, "Label_Name");
  bind(m_labelStar, "Label_Star"), bind(m_starProgress, "BoxProgress"), bind(m_spriteMap, "Sprite_Map");
  bind(m_spriteLastMap, "Sprite_LastMap");
  bind(m_spriteNameBg, "Sprite_NameBg"), bind(m_spriteBottomBg, "Sprite_BottomBg");
  bind(m_fingerUp, "FXU_fingerUP"), bind(m_fingerDown, "FXU_fingerDown");
  bind(m_btnEventList, "Btn_EventList");
  // Searched below the event button, since "Label" alone would be no unique name; the button must
  // be bound by now.
  m_eventListCount = GetComponentByName<Label>(m_btnEventList, "Label");
  m_btnEventList->SetActive(false);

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
  for (auto& [name, handler] : clicks) AddBtnMsg(m_gameObject, name, {this, handler});
  constexpr const char* badge = "DoubleRevenueTipsFB";
  DoubleRevenueSys::Mark(m_gameObject, badge, GameClient::ELimitSystemType_FieldNormal, {272, -374, 0});
  DoubleRevenueSys::Mark(m_gameObject, badge, GameClient::ELimitSystemType_FieldHard, {464, -374, 0});
}

void ChapterUI::Destory() {
  // With true this closes an open event dialog, whatever the type.
  ShowRandomEvent(-1, true);
  m_rewardPanel->Destory();
  m_rewardTipsPanel->Destory();
  ::Destroy(m_gameObject);
  // The parts call back here.
  m_eventUI = nullptr, m_letterPanel = nullptr, m_rewardPanel = nullptr, m_rewardTipsPanel = nullptr;
  m_currentItemsCon = m_lastItemsCon = nullptr;
  m_FightFieldMapSys = nullptr, m_data = nullptr;
}

void ChapterUI::ShowUI(bool show) {
  if (m_gameObject) m_gameObject->SetActive(show);
}

// --- The chapter.

void ChapterUI::setData(Ref<FightFieldChapterData> chapter) {
  if (!chapter) return;
  m_data = chapter;
  refresh(true);
}

void ChapterUI::setData(Ref<FightFieldChapterData> chapter, int nodeID) {
  // This hides both fingers in refresh and builds the stages that are searched next, so it has to
  // come first.
  setData(chapter);
  if (!m_currentItemsCon) return;
  for (auto node : m_currentItemsCon->items) {
    auto field = GameClient::getFieldData(node->data->id);
    // The request names a node of the scene, not the id of a stage, so each stage's record is
    // asked for its node.
    if (!field || field->scene_node_id_ != nodeID) continue;
    Vec3 at = node->gameObject->LocalPosition();
    // A stage in the upper half gets the finger below it, one in the lower half the finger above.
    // At (100, 50) the finger goes to (190, -70), at (100, -50) to (30, 60). Both are moved, but
    // one alone is visible.
    bool isAbove = at.y > 0;
    (isAbove ? m_fingerUp : m_fingerDown)->SetActive(true);
    at += isAbove ? Vec3{90, -120, 0} : Vec3{-70, 110, 0};
    m_fingerUp->SetLocalPosition(at);
    m_fingerDown->SetLocalPosition(at);
  }
}

int ChapterUI::getCurrentChapterId() const {
  return m_data->id;
}

// Needs m_data to be set. left says from which side the new stages come in.
void ChapterUI::refresh(bool left) {
  m_fingerUp->SetActive(false);
  m_fingerDown->SetActive(false);
  // The system answers by reading getCurrentChapterId, so m_data must hold the new chapter before
  // this is sent.
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_CHAPTER);
  m_gameObject->SetActive(true);
  m_rewardPanel->Hide();
  m_buttonLastChapter->SetActive(FightFieldMapSys::chapterUnlocked(m_data->id - 1, m_data->id, false));
  // Unlike the button back, this one shows for a chapter that is still closed, so that a touch can
  // tell why it is.
  m_buttonNextChapter->SetActive(static_cast<bool>(ChapterOf(m_data->id + 1)));
  m_labelName->SetText(m_data->name);
  ShowLand();
  bool isElite = MapOf(*m_data) == VNEnum::FightFieldMapType::Elite;
  m_spriteNameBg->SetSpriteName(isElite ? "BossStarBg" : "chapterNameBg");
  m_spriteBottomBg->SetSpriteName(isElite ? "BossStarBg_1" : "chapterNameBg_1");
  // The land before this still needs the old stages to know whether there is anything to fade, and
  // the boxes after it are set on the new ones.
  ShowStages(left);
  refreshBox();
  refreshLetterButton();
}

// The old land fades while its stages leave.
void ChapterUI::ShowLand() {
  Text old = m_spriteMap->GetSpriteName();
  m_spriteMap->SetSpriteName(m_data->background);
  // No stages means the first chapter of the visit or a return after they were destroyed: nothing
  // is there to fade. The same goes for two chapters with one background.
  if (!m_currentItemsCon || old == m_data->background) return;
  m_spriteLastMap->SetSpriteName(old);
  m_spriteLastMap->SetAlpha(1);
  TweenAlpha::Begin(m_spriteLastMap->Owner(), UIFightFieldConScript::secondsOfSlide, 0);
}

// The new ones come from one side while the old ones leave by the other.
void ChapterUI::ShowStages(bool left) {
  // With left the new stages slide from -1280 to 0 and the old ones from 0 to 1280; otherwise both
  // run the other way.
  float from = left ? -1280 : 1280;
  // The stages that left last time are kept until now, so at most two sets exist at once.
  if (m_lastItemsCon) m_lastItemsCon->destroySelf();
  m_lastItemsCon = std::exchange(m_currentItemsCon, New<UIFightFieldConScript>(m_gameObject));
  m_currentItemsCon->setData(m_data);
  if (m_lastItemsCon) {
    m_lastItemsCon->Slide(0, -from);
    m_currentItemsCon->Slide(from, 0);
  }
  // The stages are made anew for each chapter, so their buttons have to be connected each time.
  for (auto node : m_currentItemsCon->items) {
    AddBtnMsg(node->Button_Box, {this, &ChapterUI::OnStageBox});
    AddBtnMsg(node->Button_Item, {this, &ChapterUI::OnStage});
  }
}

void ChapterUI::destroyStages() {
  // Both members are emptied as well, so showBtnCircle and refreshBox pass over the stages until
  // the next refresh builds some.
  for (auto* stages : {&m_lastItemsCon, &m_currentItemsCon}) {
    if (*stages) std::exchange(*stages, nullptr)->destroySelf();
  }
}

void ChapterUI::showBtnCircle(bool show) {
  if (!m_currentItemsCon) return;
  for (auto node : m_currentItemsCon->items) node->showCircle(show);
}

// --- Stars, chests and boxes.

void ChapterUI::refreshBox() {
  if (!m_data) return;
  // Also called when a reward arrives, so the state of each box is read afresh instead of being
  // taken from the item.
  if (m_currentItemsCon) {
    for (auto node : m_currentItemsCon->items) {
      node->setMiniBoxState(StageProgress(node->data->id).chest_flag);
    }
    m_currentItemsCon->ShowPath();
  }
  ChapterProgress progress(m_data->id);
  m_labelStar->SetText(Str(progress.stars, "/", progress.maxStars));
  // 12 of 15 stars fill the bar to 0.8. The cast keeps the division from being one of whole
  // numbers, and a chapter without stars gives 0 instead of dividing by it.
  m_starProgress->SetValue(progress.maxStars ? static_cast<float>(progress.stars) / progress.maxStars : 0);
  ShowChest(progress);
  m_rewardTipsPanel->checkShow(m_data);
}

void ChapterUI::ShowChest(const ChapterProgress& progress) {
  // An emptied chest comes first, since its chapter has all its stars too and would otherwise look
  // full again.
  Text look = progress.claimed ? "box3_1" : progress.stars == progress.maxStars ? "box3_2" : "box3";
  m_buttonBox->SetSpriteName(look);
  // The button keeps a sprite of its own for the normal state, which has to match or it would
  // bring the old look back.
  if (auto button = m_buttonBox->Owner()->Get<Button>()) button->SetSpriteName(ButtonState::Normal, look);
  bool waits = progress.ChestWaits();
  for (const char* light : {"FXU_LIGHT", "FXU_LIGHT02"}) m_gameObject->Find(light)->SetActive(waits);
  auto player = m_buttonBox->Owner()->Get<ClipPlayer>();
  auto opening = player ? player->Find("FXU_OpBox_Anim") : nullptr;
  if (!opening) return;
  // A chest that doesn't wait is played as well, but at speed 0 from time 0, which holds it still
  // in its first pose.
  opening->speed = waits ? 1 : 0;
  if (!waits) opening->time = 0;
  player->Play(opening->name);
}

void ChapterUI::openRewardBox() {
  if (!m_data) return;
  showBtnCircle(false);
  ChapterProgress progress(m_data->id);
  // The panel gets the number of stars still missing: 12 of 15 gives 3.
  if (progress.scene) m_rewardPanel->setData(m_data, progress.maxStars - progress.stars, progress.claimed);
}

// --- Into a stage.

bool ChapterUI::enterFightField(int id) {
  // The scene is found by the chapter's id as text, so chapter 7 looks up "7". The result is true
  // only once the change of system has been asked for; the callers clear the stages on that.
  auto scene = GameClient::getSceneData(Str(m_data->id));
  auto field = GameClient::getFieldData(id);
  if (!scene || !field) return false;
  // The item comes from the request that began the visit and so survives the battles in between;
  // without a request it is -1.
  auto para = FightFieldMapSys::paraData();
  auto request =
      New<PrepareSysPara>(true, scene, field, para ? para->m_getItemId : -1, 1, FieldEnterType::Scene);
  VornCore::GetInstance()->GetDataMgr()->m_sceneData = scene;
  // Asked at the moment of the touch. A closed stage gives its reason and tells the guide that the
  // step went wrong, and the player stays here.
  int state = GameClient::checkNodeField(field->scene_data_id_, field->scene_node_id_);
  if (!StageProgress::IsOpen(state)) {
    Toast(WhyClosed(*field));
    GuideSys::WrongGuide();
    return false;
  }
  PubMethod::ChangeSys(request);
  VornCore::EnterScene(scene->sceneName_);
  return true;
}

// --- The letter.

void ChapterUI::refreshLetterButton() {
  m_buttonLetter->SetActive(false);
  // An id of 0 means that the chapter has no letter.
  if (!m_data->letterShowFieldId) return;
  UIFightFieldLetterScript::ShowImage(m_textureLetterTitle, m_data->letterTitleImg);
  Text letter = Str("letter ", m_data->letterShowFieldId);
  if (!StageProgress(m_data->letterShowFieldId).CanAttack() || Seen::Has(letter)) return;
  auto open = [this, letter] {
    // Noted when it opens and not when it is queued, so a letter still waiting behind a banner
    // isn't counted as read.
    if (Seen::Note(letter)) showLetter();  // whoever was called away before hasn't seen it
  };
  m_labelName->StartTask({this, [this, open] { return OpenInTurn({this, open}); }});
}

// What comes by itself comes one after another: the banner of a new chapter, its letter, an event on the way.
Task ChapterUI::OpenInTurn(Callback<> open) {
  auto isFree = [this] { return !UIFightFieldNewChapterPanelScript::IsShown() && !m_letterPanel->IsOpen(); };
  Wait free = Until(isFree);
  // On a free screen open runs without waiting; otherwise it runs once neither a banner nor a
  // letter is up.
  if (!isFree()) co_await free;
  open();
}

void ChapterUI::showLetter() {
  // A queued letter may get here after Destory, which has emptied both members.
  if (!m_data || !m_letterPanel) return;
  showBtnCircle(false);
  StageProgress target(m_data->letterEndFieldId);
  // The flag is true when the letter's stage has been won and may be fought once more.
  m_letterPanel->setData(m_data, target.IsWon() && target.CanAttack());
}

void ChapterUI::enterLetterFightField() {
  // A refused stage leaves the panel as it is, with its stages.
  if (!enterFightField(m_data->letterEndFieldId)) return;
  destroyStages();
  ShowUI(false);
}

// --- Random events.

void ChapterUI::SetMiniGamesList(List<Ref<GameClient::SEventData>> list, int count) {
  if (!m_gameObject) return;
  m_miniGamesList = list;
  m_eventListCount->SetText(Str(count));
  m_btnEventList->SetActive(count > 0);
}

void ChapterUI::ShowRandomEvent(int type, bool isGuide) {
  // (-1, true) closes the dialog, (3, false) queues event 3, and (-1, false) does nothing.
  if (isGuide) {
    if (m_dialogUI) std::exchange(m_dialogUI, nullptr)->Close();
  } else if (type != -1) {
    m_labelName->StartTask({this, [this, type] {
                              return OpenInTurn({this, [this, type] { OpenEvent(type); }});
                            }});
  }
}

void ChapterUI::PlayEvent(int type) {
  EnterRandomEvent(type, Callback<bool>(this, &ChapterUI::ShowUI));
}

void ChapterUI::OpenEvent(int type) {
  // An event that arrives while the dialog is open is shown in that dialog, so no second one is
  // laid over it.
  if (!m_dialogUI || !m_dialogUI->IsOpen()) {
    m_dialogUI = New<RandomEventDialogUI>(m_gameObject, Callback<bool>(this, &ChapterUI::ShowUI));
  }
  m_dialogUI->Show(type);
}

// --- The difficulties.

void ChapterUI::SetCurOpenBtn(VNEnum::FightFieldMapType mapType) {
  // Set from loadMapScene and not by the touch itself, so a refused jump to the elite map leaves
  // the buttons unchanged.
  bool isElite = mapType == VNEnum::FightFieldMapType::Elite;
  m_buttonNormal->SetSpriteName(isElite ? "Btn_Quiet" : "button1");
  m_buttonElite->SetSpriteName(isElite ? "button1" : "Btn_Quiet");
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
  // No check of the lock is needed, because refresh hides this button when the chapter before is
  // closed.
  if (auto chapter = ChapterOf(m_data->id - 1)) {
    m_data = chapter;
    refresh(true);
  }
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnNextChapter(Ref<GameObject>) {
  auto chapter = ChapterOf(m_data->id + 1);
  // Here the lock is checked aloud: a closed chapter tells its reason and the current one stays.
  if (FightFieldMapSys::chapterUnlocked(m_data->id + 1, m_data->id, true) && chapter) {
    m_data = chapter;
    refresh(false);
  }
  GuideSys::ExcuteNextGuide();
}

void ChapterUI::OnChest(Ref<GameObject>) {
  openRewardBox();
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnStageBox(Ref<GameObject> button) {
  // The stages that are sliding out still have live buttons, but the search covers the current set
  // alone.
  auto node = m_currentItemsCon->items.Find([&](auto& item) { return item->Button_Box == button; });
  if (!node) return;  // of a chapter that is leaving
  showBtnCircle(false);
  m_rewardPanel->setData(node->data, node->miniBoxState);
  GuideSys::ExcuteNextGuide();
}
void ChapterUI::OnStage(Ref<GameObject> button) {
  auto node = m_currentItemsCon->items.Find([&](auto& item) { return item->Button_Item == button; });
  // The stages go only if the battle's preparation was really asked for; after a refusal they must
  // remain to be touched again.
  if (node && enterFightField(node->data->id)) destroyStages();
}

void ChapterUI::OnLetter(Ref<GameObject>) {
  showLetter();
}
void ChapterUI::OnEventList(Ref<GameObject>) {
  m_eventUI->Show(m_miniGamesList);
}
