/*
 * Shows what a family's liveness brings: chests in one of three states, and buffs that can be
 * raised a level at a time. The data classes turn configuration rows into texts, costs and
 * rewards, and the panel hands them to its chests and pooled rows, while presses go back to
 * FamilyWarPrepareMgr with an index. The order of calls matters for the buffs: the remaining
 * liveness must be set before the list, which compares it with the costs, and SetBuffEnable must
 * come after the list, since it works on the rows made there.
 */
#include "game/family/towerwar/FamilyWarBattleBuffPanelUI.h"

#include "abi/FamilyWarRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenScale.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/ui/CellsOf.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UsableButton.h"

static const Theme::Names buffNames{{"TowerWarBox", "Chest_Silver"},
                                    {"TowerWarBox_1", "Chest_Silver_Empty"},
                                    {"TowerWarBox_2", "Chest_Silver_Ready"}};

// --- What is shown.

FamilyWarActiveBoxData::FamilyWarActiveBoxData(const Ref<SFamilyWar_LivenessTreasureConf>& row)
    : activeNum(row ? row->ContributionLimit : 0), m_conf(row) {}
TowerWarRewards FamilyWarActiveBoxData::GetReward() const {
  // Without a configuration row, RewardsIn is given null instead of a list.
  return RewardsIn(m_conf ? m_conf->tReward() : nullptr);
}

FamilyWarBattleBuffItemData::FamilyWarBattleBuffItemData(const Ref<FamilyWarBuffData>& row) : m_conf(row) {
  // A null row leaves the texts empty, and SetBuffLevel then records only the level.
  if (!row) return;
  spritename = row->icon;
  labelSpritename = row->labelIcon;
  shortDesc = row->shortDesc;
}

// The current text comes from the row of this level, but the next text and the cost come from the
// row above. At level 3, desc uses row 3, while nextDesc and cost use row 4; if there is no row 4,
// level 3 is the highest.
void FamilyWarBattleBuffItemData::SetBuffLevel(int level) {
  m_level = level;
  if (!m_conf) return;
  int id = m_conf->buffid;
  // Puts the row's value, worded to suit this buff, in place of {0} in the pattern.
  auto text = [&](const Text& pattern, const Ref<SFamilyWar_BuffConf>& row) {
    return pattern.Replace("{0}", FamilyWarBuffDataMap::ValueText(id, row->BuffCrease));
  };
  // A level without a row of its own leaves desc as it was, and the next level is still looked up.
  if (auto row = FamilyWarSystem::getFamilyWar_BuffConf(id, level)) desc = text(m_conf->desc, row);
  auto next = FamilyWarSystem::getFamilyWar_BuffConf(id, level + 1);
  // The highest level is not a number written anywhere here: it is the one with no row after it,
  // so adding a row to the configuration raises it.
  isMaxLevel = !next;
  // At the highest level nextDesc and cost keep their former values. The row on screen hides both,
  // so they are not seen.
  if (!next) return;
  nextDesc = text(m_conf->nextLevelDesc, next);
  cost = next->BuffCostLiveness;
}

// --- Its parts.

FamilyWarBattleBuffPanelBoxUI::FamilyWarBattleBuffPanelBoxUI(Ref<GameObject> box)
    : UIBase(box), m_boxSpriteName(box->FindComponent<Sprite>("Sprite_Box")->GetSpriteName()) {}

void FamilyWarBattleBuffPanelBoxUI::SetData(const Ref<FamilyWarActiveBoxData>& data) {
  bool isOpen = data->state == EBoxState::Open;
  auto sprite = m_root->FindComponent<Sprite>("Sprite_Box");
  m_root->Find("FXU")->SetActive(isOpen);
  Widgets::SetText(m_root, "Label_Active", Str(data->activeNum));
  // The suffix is added to the name read when the box was built, not to the current one. From a
  // base name X, an emptied chest gets X_1, an open one X_2 and a closed one X.
  sprite->SetSpriteName(data->state == EBoxState::Empty ? Str(m_boxSpriteName, "_1")
                        : isOpen                        ? Str(m_boxSpriteName, "_2")
                                                        : m_boxSpriteName);
  auto pulse = sprite->Owner()->Get<TweenScale>();
  pulse->SetEnabled(isOpen);
  // A tween that is switched off may stop halfway through its pulse, which would leave the chest
  // too large or too small, so the scale is put back to 1.
  if (!isOpen) sprite->Owner()->SetLocalScale({1, 1, 1});
}

void FamilyWarBattleBuffItemUI::Bind(int index, const Ref<FamilyWarPrepareMgr>& callback) {
  // The index is copied into the handler and set anew at every fill, so a reused row reports its
  // present place.
  VNCommonFunc::ChangeBtnMsg(m_root->Find("Btn_LvUp"), {this, [=] { callback->OnBuffLvUp(index); }});
}
void FamilyWarBattleBuffItemUI::SetData(const Ref<FamilyWarBattleBuffItemData>& data, int liveness) {
  // With null data the row keeps all it showed before, its m_isMaxLevel included.
  if (!data) return;
  // Remembered for SetBtnEnable, which is called later and is not given the data.
  m_isMaxLevel = data->isMaxLevel;
  m_root->FindComponent<Sprite>("Sprite_Buff")->SetSpriteName(data->spritename);
  m_root->FindComponent<Sprite>("Sprite_BuffLabel")->SetSpriteName(data->labelSpritename);
  Widgets::SetText(m_root, "Label_Desc", data->desc);
  Widgets::SetText(m_root, "Label_NextDesc", data->nextDesc);
  // Liveness equal to the cost is enough: for a cost of 50, 50 passes and 49 does not.
  Widgets::SetText(m_root, "Label_Cost", RedUnless(liveness >= data->cost, data->cost));
  for (const char* ofNext : {"Label_NextDesc", "Cost"}) m_root->Find(ofNext)->SetActive(!data->isMaxLevel);
  Widgets::SetText(m_root->Find("Btn_LvUp"), "Label", Lang(data->isMaxLevel ? 1025 : 1026));
}
void FamilyWarBattleBuffItemUI::SetBtnEnable(bool enable) {
  // The caller's wish is not the last word: a buff at its highest level stays unusable even when
  // enable is true.
  SetUsable(m_root->Find("Btn_LvUp"), enable && !m_isMaxLevel, "button9");
}

// --- The panel.

FamilyWarBattleBuffPanelUI::FamilyWarBattleBuffPanelUI(Ref<GameObject> root,
                                                       Ref<FamilyWarPrepareMgr> callback)
    : UIBase(root),
      m_callback(callback),
      m_rows(CellsOf<FamilyWarBattleBuffItemUI>(root->Find("Items"), "FamilyWar/FamilyWarBattleBuffItem")) {
  VNCommonFunc::AddBtnMsg(root, "Btn_Back", {this, [=] { callback->OnBackFromBuffs(); }});
  for (const auto& box : root->Find("BoxsParent")->Children()) {
    // Taken before the box is added, so the first child gets 0. Each handler has its own copy, and
    // the order of the children in the scene decides which chest a press reports.
    int index = m_boxes.Count();
    m_boxes.Add(New<FamilyWarBattleBuffPanelBoxUI>(box));
    VNCommonFunc::AddBtnMsg(box, {this, [=] { callback->OnActiveBox(index); }});
  }
}

void FamilyWarBattleBuffPanelUI::SetSlider(float value) {
  m_root->FindComponent<Slider>("Slider_Box")->SetValue(value);
}
void FamilyWarBattleBuffPanelUI::SetActiveTotal(int liveness) {
  Widgets::SetText(m_root, "Label_Active_Total", Str(liveness));
}
void FamilyWarBattleBuffPanelUI::SetActiveRemain(int liveness) {
  // Kept for the rows, which read it while they are filled. Calling this alone changes the label
  // but not how the costs already on screen are marked.
  m_liveness = liveness;
  Widgets::SetText(m_root, "Label_Active_Remain", Str(liveness));
}
void FamilyWarBattleBuffPanelUI::SetDesc(const Text& text) {
  Widgets::SetText(m_root, "Label_Desc", text);
}
void FamilyWarBattleBuffPanelUI::SetBoxList(const List<Ref<FamilyWarActiveBoxData>>& boxes) {
  if (!boxes) return;
  // The scene fixes how many chests there are. With five boxes and three entries, boxes 0 to 2 are
  // filled and 3 and 4 are switched off; entries beyond the last box are not shown.
  for (int i = 0; i < m_boxes.Count(); ++i) {
    m_boxes[i]->Enable(i < boxes.Count());
    if (i < boxes.Count()) m_boxes[i]->SetData(boxes[i]);
  }
}
void FamilyWarBattleBuffPanelUI::SetBuffList(const List<Ref<FamilyWarBattleBuffItemData>>& buffs) {
  // Null means no change, whereas an empty list does go on to the pool.
  if (!buffs) return;
  m_rows.Show(buffs, [&, index = 0](FamilyWarBattleBuffItemUI& row,
                                    const Ref<FamilyWarBattleBuffItemData>& buff) mutable {
    row.Bind(index++, m_callback);
    row.SetData(buff, m_liveness);
  });
}
void FamilyWarBattleBuffPanelUI::SetBuffEnable(bool enable) {
  // Each row combines the flag with its own highest-level mark, so SetBuffList has to run first
  // for both the rows and the marks to be up to date.
  for (int i = 0; i < m_rows.Count(); ++i) m_rows[i]->SetBtnEnable(enable);
}
