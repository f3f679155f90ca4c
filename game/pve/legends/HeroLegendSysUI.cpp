/*
 * Builds the tower screen and keeps it up to date, while presses go out through the callback and
 * nothing is decided here. Plates live in a map by stage index: the first fill makes one, later
 * fills reuse it. The marks for the current, chosen and beaten stage exist once each and are moved
 * from plate to plate. The order of calls matters: RefreshModeUi stores the mode that the next
 * fill of a plate reads, and a plate must be filled and placed before marks are hung on it,
 * because their look and side depend on both.
 */
#include "game/pve/legends/HeroLegendSysUI.h"

#include "abi/CampaignResults.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Tweener.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/pve/legends/HeroLegendSys.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr float aboveEnemy = 206, belowMyself = -60;  // from their feet
constexpr float outwards = 20;  // so that the lord's own plate, past which the others move, covers none
constexpr float besidePlate = 122, arrowBesidePlate = 92;
constexpr Color violet = {0.78f, 0.6f, 1, 1};  // the light of the nightmares

// The pictures that this screen asks for by name, and what the theme has for them. Both bars share
// one entry, as do the four selection frames, so between the modes the tint set in RefreshModeUi
// is what sets those apart.
const Theme::Names names{{"wujiangzhuan_1", "==この話の報酬"},
                         {"wujiangzhuan_16", "==悪夢の報酬"},
                         {"wujiangzhuan_2", "Row_Chosen"},
                         {"wujiangzhuan_3", "Row"},
                         {"gaojiguanka2_wujiangzhuan_emeng", "Row_Own"},
                         {"putongguanka2_wujiangzhuan_emeng", "Row_Off"},
                         {"wujiangzhuan_2_1", "select"},
                         {"wujiangzhuan_3_1", "select"},
                         {"gaojiguanka_wujiangzhuan_emeng", "select"},
                         {"putongguanka_wujiangzhuan_emeng", "select"},
                         {"wujiangzhuan_4", "Row_Own"},
                         {"wanjiabk_wujiangzhuan_emeng", "Row_Off"},
                         {"wujiangzhuan_7", "Bar_Bg"},
                         {"beijingtiao_wujiangzhuan_emeng", "Bar_Bg"},
                         {"box3", "Chest_Gold"},
                         {"box3_1", "Chest_Gold_Empty"},
                         {"box3_2", "Chest_Gold_Ready"}};

// The lift comes second because SetPosition would overwrite it, and it is made in local units so
// that it doesn't depend on the scale of the world. A widget that lands at local (30, 100) with a
// lift of 206 ends at (30, 306).
void Place(const Ref<GameObject>& widget, Vec3 pos, float up) {
  widget->SetPosition(pos);
  widget->SetLocalPosition(widget->LocalPosition() + Vec3{0, up, 0});
}

}  // namespace

// --- A chest.

HeroLegendBoxUI::HeroLegendBoxUI(Ref<GameObject> chest) : m_chest(chest) {}

// Open means that the chest can be opened now, so the glow goes with that state alone. Whatever is
// neither Open nor Close gets the empty picture.
void HeroLegendBoxUI::SetData(BoxState state) {
  m_chest->Get<Sprite>()->SetSpriteName(state == Open ? "box3_2" : state == Close ? "box3" : "box3_1");
  m_chest->Find("FXU_Box_2_3")->SetActive(state == Open);
}
void HeroLegendBoxUI::ShowRedTips(bool show) {
  m_chest->Find("Sprite_RedTips")->SetActive(show);
}

// --- The plate of a stage.

HeroLegendEnemyInfoUI::HeroLegendEnemyInfoUI(Ref<GameObject> parent, Ref<IHeroLegendSysCallback> callback)
    : UIBase("HeroLegendSys/HeroLegendEnemyInfo", parent),
      m_boxUi(New<HeroLegendBoxUI>(m_root->Find("Sprite_Chest"))) {
  // The handlers read m_index when pressed, not when they are attached, so a plate that is filled
  // again under another index reports the new one.
  AddBtnMsg(m_root, "BtnBox", {this, [=, this] { callback->OnShowSigleBox(m_index); }});
  AddBtnMsg(m_root, {this, [=, this] { callback->OnSelectEnemy(m_index); }});
}

void HeroLegendEnemyInfoUI::SetData(const Ref<SGeneralStoryData>& data, int index, bool isNightmareMode) {
  m_index = index;
  // Settled before the pictures are chosen, and kept because SetSelectFx later picks the frame by
  // it.
  m_hasChest = data->chest_flag_ == 1;
  auto bottom = m_root->FindComponent<Sprite>("Sprite_Bottom");
  bottom->SetSpriteName(
      isNightmareMode ? (m_hasChest ? "gaojiguanka2_wujiangzhuan_emeng" : "putongguanka2_wujiangzhuan_emeng")
                      : (m_hasChest ? "wujiangzhuan_2" : "wujiangzhuan_3"));
  // White is set explicitly because plates are reused: without it, one that was violet would stay
  // so after a change of mode.
  bottom->SetColor(isNightmareMode ? violet : Color{1, 1, 1, 1});
  Widgets::SetText(m_root, "Label_Name", data->level_name_);
  m_root->Find("Sprite_Killed")->SetActive(data->level_state_ == LegendStage::Beaten);
  m_root->Find("BtnBox")->SetActive(m_hasChest);
  SetBox(data);
  // The part after the first bar is the note under the name, and # breaks its line: "a|b#c" shows
  // b above c. With no bar there is no second part to read, hence the check on the count.
  auto parts = data->accept_desc_.Split("|");
  m_root->Find("Label_Tips")->SetActive(parts.Count() > 1);
  if (parts.Count() > 1) Widgets::SetText(m_root, "Label_Tips", parts[1].Replace("#", "\n"));
  // With neither a note nor the beaten mark below it, the name sits in the middle of the plate;
  // otherwise it moves up by 12 to make room.
  bool isAlone = parts.Count() < 2 && data->level_state_ != LegendStage::Beaten;
  m_root->Find("Label_Name")->SetLocalPosition({0, isAlone ? 0.f : 12.f, 0});
}
// Apart from SetData, so that a chest can change without the rest of the plate being filled again.
void HeroLegendEnemyInfoUI::SetBox(const Ref<SGeneralStoryData>& data) {
  m_boxUi->SetData(HeroLegendSys::GetBoxState(data));
  m_boxUi->ShowRedTips(HeroLegendSys::CheckBoxIsFree(data));
}
// Place has to run first, since Side reads the local x that it leaves. A plate at x = -150 is on
// the left: it moves to -170 and its chest goes to -122. The shift leads away from zero, so Side
// gives the same answer afterwards.
void HeroLegendEnemyInfoUI::SetPos(Vec3 pos) {
  Place(m_root, pos, aboveEnemy);
  m_root->SetLocalPosition(m_root->LocalPosition() + Vec3{Side() * outwards, 0, 0});
  m_root->Find("BtnBox")->SetLocalPosition({Side() * besidePlate, 0, 0});
}
// Means something only once SetPos has run. An x of exactly 0 counts as right.
float HeroLegendEnemyInfoUI::Side() const {
  return m_root->LocalPosition().x < 0 ? -1.f : 1.f;
}
// Lasts until the next SetData, which sets the plate's own mark by the stage's state again.
void HeroLegendEnemyInfoUI::PlayKilledAnimation() {
  m_root->Find("Sprite_Killed")->SetActive(false);
}

// --- The screen.

HeroLegendSysUI::HeroLegendSysUI(Ref<IHeroLegendSysCallback> callback)
    : UIBase("HeroLegendSys/HeroLegendSys"),
      m_callback(callback),
      m_myselfInfo(PubMethod::GetInstanceGObyPath("HeroLegendSys/HeroLegendMyselfInfo", m_root)),
      m_boxUi(New<HeroLegendBoxUI>(m_root->Find("BtnBox")->Find("Sprite_Chest"))) {
  // The plates have a BtnBox too. This lookup and the one for m_boxUi run before the first plate
  // is made, so they find the screen's own.
  const struct {
    const char* button;
    void (IHeroLegendSysCallback::*action)();
  } buttons[] = {{"Btn_Back", &IHeroLegendSysCallback::OnSysBack},
                 {"BtnBox", &IHeroLegendSysCallback::OnShowAllBox},
                 {"Btn_MopUp", &IHeroLegendSysCallback::OnMopUp},
                 {"Btn_Challenge", &IHeroLegendSysCallback::OnChallenge},
                 {"Btn_BackToCurStep_Top", &IHeroLegendSysCallback::OnBackToCurStep},
                 {"Btn_BackToCurStep_Bottom", &IHeroLegendSysCallback::OnBackToCurStep}};
  for (const auto& button : buttons) {
    // The handler outlives this local table, so it takes its own copy of the member pointer and of
    // the callback reference.
    auto action = button.action;
    AddBtnMsg(m_root, button.button, {this, [=] { ((*callback).*action)(); }});
  }
  BindHelp(m_root, "Btn_Tips", "HeroLegendSys");
  auto toggles = m_root->Find("ToggleList")->Children();
  // The position among the children is the mode's number: 0 is normal and 1 nightmare, as in
  // RefreshModeUi. Reordering the toggles would swap the modes.
  for (int i = 0; i < toggles.Count(); ++i)
    AddBtnMsg(toggles[i], {this, [=] { callback->OnModeTab(i); }}, Trigger::OnClick, AudioType::TabChange);
  // Hidden until Hang, or ShowCloud for the last one, turns them on.
  for (const char* mark : {"EnemyCurKilled", "EnemyCurSelect1", "EnemyCurSelect2", "FXU_CloudOpen"})
    m_root->Find(mark)->SetActive(false);
  // 0 is neither direction, so both buttons start hidden.
  ShowBackToCurStepBtn(0);
}

// Each plate is a UIBase of its own and is destroyed as such before the screen goes. With the map
// cleared, At finds nothing afterwards.
void HeroLegendSysUI::Destroy() {
  for (auto [index, enemy] : m_enemyInfoUiArray) enemy->Destroy();
  m_enemyInfoUiArray.Clear();
  UIBase::Destroy();
}

// Empty for an index that has no plate yet; callers test for that before they use the result.
Ref<HeroLegendEnemyInfoUI> HeroLegendSysUI::At(int index) const {
  return m_enemyInfoUiArray.Find(index);
}

void HeroLegendSysUI::GenerateOrSetEnemyInfo(const Story& story, int index) {
  // Without a story a plate stays as it was, and none is made.
  if (!story) return;
  if (!At(index)) {
    m_enemyInfoUiArray.Set(index,
                           New<HeroLegendEnemyInfoUI>(m_root->Find("HeroLegendEnemyInfoParent"), m_callback));
  }
  At(index)->SetData(story, index, m_isNightmareMode);
  // SetData has just restored the plate's own beaten mark, so the shared one hanging here would
  // double it. On another plate it is left alone.
  auto killed = m_root->Find("EnemyCurKilled");
  if (killed->Parent() == At(index)->GetRoot()) killed->SetActive(false);  // it has its own again
}
// A hidden plate is placed as well, so its side is right whenever it is asked for.
void HeroLegendSysUI::SetEnemyInfoPos(Vec3 pos, int index, bool show) {
  auto enemy = At(index);
  if (!enemy) return;
  enemy->Enable(show);
  enemy->SetPos(pos);
}
void HeroLegendSysUI::SetEnemyBox(const Story& story, int index) {
  if (auto enemy = At(index)) enemy->SetBox(story);
}
// The plates stay in the map for reuse; SetEnemyInfoPos shows them again.
void HeroLegendSysUI::HideAllEnemy() {
  for (auto [index, enemy] : m_enemyInfoUiArray) enemy->Enable(false);
}

// Marks keep their place on the plate.
void HeroLegendSysUI::Hang(const char* mark, int index) {
  // The mark is found by name wherever it hangs, since the plates lie below the root as well. The
  // caller must have made sure that the plate exists, because At is used unchecked here.
  auto object = m_root->Find(mark);
  object->SetActive(true);
  object->SetParent(At(index)->GetRoot(), false);
}
void HeroLegendSysUI::SetEnemyCurStep(int index) {
  if (!At(index)) return;
  Hang("EnemyCurStep", index);
  // It points away from the tower. A chest stands on the other side of the plate.
  float side = At(index)->Side();
  auto arrow = m_root->Find("EnemyCurStep");
  // On a left plate the side is -1: the arrow goes to x = 92 and the chest is at -122, so they
  // don't meet.
  arrow->SetLocalPosition({-side * arrowBesidePlate, 0, 0});
  arrow->Get<Sprite>()->SetSpriteName(side < 0 ? "arrow_left" : "arrow_right");
}
void HeroLegendSysUI::SetEnemyCurKilledShow(int index) {
  if (!At(index)) return;
  Hang("EnemyCurKilled", index);
  At(index)->PlayKilledAnimation();
}
void HeroLegendSysUI::SetSelectFx(int index) {
  // Both frames go first, since the last choice may have used the other one. An index without a
  // plate therefore clears the selection.
  for (const char* frame : {"EnemyCurSelect1", "EnemyCurSelect2"}) m_root->Find(frame)->SetActive(false);
  if (auto enemy = At(index)) Hang(enemy->HasChest() ? "EnemyCurSelect1" : "EnemyCurSelect2", index);
}

// Plates that already exist keep their look until GenerateOrSetEnemyInfo fills them again with the
// stored mode.
void HeroLegendSysUI::RefreshModeUi(bool isNightmareMode) {
  m_isNightmareMode = isNightmareMode;
  auto toggles = m_root->Find("ToggleList")->Children();
  for (int i = 0; i < toggles.Count(); ++i) {
    bool isOn = i == (isNightmareMode ? 1 : 0);
    toggles[i]->Find("Checkmark")->SetActive(isOn);
    toggles[i]->Find("Background")->SetActive(!isOn);
  }
  // Sprite_Bottom is a name used in several places, so each entry also says below which object to
  // look.
  const struct {
    Ref<GameObject> of;
    const char *sprite, *normal, *nightmare;
  } looks[] = {
      {m_root, "Slider_Degree", "wujiangzhuan_7", "beijingtiao_wujiangzhuan_emeng"},
      {m_root, "Sprite_FirstClear", "wujiangzhuan_1", "wujiangzhuan_16"},
      {m_root->Find("EnemyCurSelect1"), "Sprite_Bottom", "wujiangzhuan_2_1",
       "gaojiguanka_wujiangzhuan_emeng"},
      {m_root->Find("EnemyCurSelect2"), "Sprite_Bottom", "wujiangzhuan_3_1",
       "putongguanka_wujiangzhuan_emeng"},
      {m_myselfInfo, "Sprite_Bottom", "wujiangzhuan_4", "wanjiabk_wujiangzhuan_emeng"},
  };
  for (const auto& look : looks) {
    auto sprite = look.of->FindComponent<Sprite>(look.sprite);
    sprite->SetSpriteName(isNightmareMode ? look.nightmare : look.normal);
    sprite->SetColor(isNightmareMode ? violet : Color{1, 1, 1, 1});
  }
}
void HeroLegendSysUI::ShowToggle(bool show) {
  m_root->Find("ToggleList")->SetActive(show);
}
void HeroLegendSysUI::ShowCloud() {
  auto cloud = m_root->Find("FXU_CloudOpen");
  // Switched off first so that switching it on starts the effect anew, even if the last cloud is
  // still active.
  cloud->SetActive(false);
  Tweener::PlayAll(cloud);
  cloud->SetActive(true);
}
void HeroLegendSysUI::ShowMopUpRedTips(bool show) {
  m_root->Find("Btn_MopUp")->Find("Sprite_RedTips")->SetActive(show);
}
void HeroLegendSysUI::SetBox(HeroLegendBoxUI::BoxState state, bool isFree) {
  m_boxUi->SetData(state);
  m_boxUi->ShowRedTips(isFree);
}
void HeroLegendSysUI::ShowBackToCurStepBtn(int direction) {
  m_root->Find("Btn_BackToCurStep_Top")->SetActive(direction == 1);
  m_root->Find("Btn_BackToCurStep_Bottom")->SetActive(direction == -1);
}

void HeroLegendSysUI::SetMyselfInfo(const HeroLegendMyselfInfoData& data) {
  Widgets::SetName(m_myselfInfo, "Label_Name", data.name);
  Widgets::SetText(m_myselfInfo, "SpriteLabel_FightNum", Str(data.fightNum));
  Widgets::SetText(m_myselfInfo, "Label_TheBestScore", data.theBestScore);
  // Without a best score the plate needs one line less: 62 high instead of 84.
  m_myselfInfo->FindComponent<Sprite>("Sprite_Bottom")->SetHeight(data.theBestScore.IsEmpty() ? 62 : 84);
}
void HeroLegendSysUI::SetMyselfInfoPos(Vec3 pos) {
  Place(m_myselfInfo, pos, belowMyself);
}

// The items form a pool that grows and doesn't shrink. After three rewards, a list of two hides
// the third item; a later list of five adds two more.
void HeroLegendSysUI::SetRewardList(const Rewards& rewards, bool isDouble, bool received) {
  auto parent = m_root->Find("RewardsParent");
  while (m_itemNormalUiList.Count() < rewards.Count()) {
    auto item = New<ItemNormalUI>(PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", parent));
    // Attached once, when the item is made, so reuse doesn't add it again.
    ShowTipsWhileHeld(item, m_root);
    m_itemNormalUiList.Add(item);
  }
  // Runs over the whole pool, not just the rewards, so that leftovers from a longer list are
  // hidden. The skip below keeps rewards[i] within its range.
  for (int i = 0; i < m_itemNormalUiList.Count(); ++i) {
    auto item = m_itemNormalUiList[i];
    item->BoxGO()->SetActive(i < rewards.Count());
    if (i >= rewards.Count()) continue;
    item->ShowDoubleTips(isDouble);
    item->Show(PubMethod::GetItemNormalData(rewards[i]), "");
    item->HideItemName();
  }
  // Laid out after it is settled which items show.
  parent->Get<Grid>()->Reposition();
  m_root->Find("Sprite_Receive")->SetActive(received);
}

void HeroLegendSysUI::SetDegree(int curStep, float sliderValue) {
  // The bar stops at its ends, so 1.2 shows as full, while the label gets the step as it is.
  m_root->FindComponent<Slider>("Slider_Degree")->SetValue(Clamp01(sliderValue));
  Widgets::SetText(m_root, "Label_Degree", Str(curStep));
}
