/*
 * Shows the chests of the legends, one or many at a time, and the rewards of a sweep. Both chest
 * windows share a base that wires the opening buttons and remembers which chest they act on, so
 * SetOpening() has to supply the index before a press can mean the right one. The state of a
 * chest, its free opening and its count come from HeroLegendSys, and presses go out through the
 * callback. The panels only display what they are given.
 */
#include "game/pve/legends/HeroLegendBoxPanels.h"

#include "engine/ui/Label.h"
#include "game/guide/Figures.h"
#include "game/pve/legends/HeroLegendSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

namespace {

// An item without its name that explains itself while it is held.
struct RewardCell : Shared {
  explicit RewardCell(Ref<GameObject> cell) : icon(New<ItemNormalUI>(cell)) { ShowTipsWhileHeld(icon, cell); }
  Ref<ItemNormalUI> icon;
};
// The pool lives only for this call and knows nothing of cells made earlier. Without clearing the
// grid first, each new set of rewards would be added to the last.
void ShowRewards(const Ref<GameObject>& grid, const HeroLegendSysUI::Rewards& rewards, bool isDouble) {
  grid->DestroyChildren();
  CellPool<RewardCell>(grid, PubMethod::Template("SharePrefab/RewardItemPrefab"))
      .Show(rewards, [=](RewardCell& cell, const Ref<GameClient::PlayerReward>& reward) {
        cell.icon->ShowDoubleTips(isDouble);
        cell.icon->Show(PubMethod::GetItemNormalData(reward), "");
        cell.icon->HideItemName();
      });
}

}  // namespace

// --- What chests are opened with.

HeroLegendBoxWindow::HeroLegendBoxWindow(Text path, Ref<IHeroLegendSysCallback> callback) : UIBase(path) {
  AddBtnMsg(m_root, "Btn_Back", {this, [this] { Enable(false); }});
  AddBtnMsg(m_root, "Btn_AddDiamond", {this, [=] { callback->OnAddDiamond(); }});
  auto buttons = m_root->Find("Bottom_Btns")->Children();
  // The layout needs at least as many children in the row as there are counts, in the same order.
  for (int i = 0; i < static_cast<int>(std::size(counts)); ++i) {
    int times = counts[i];
    // The number of times is fixed when the button is wired, but m_index is read at the press, so
    // one wiring serves whichever chest SetOpening() named last.
    AddBtnMsg(buttons[i], "Btn_Open", {this, [=, this] { callback->OnOpenBox(times, m_index); }});
  }
  Widgets::SetText(m_root, "Label_Rule", WithFigures(Lang(10784)));  // "Each chest opens free once a day..."
}

// The row of buttons and the note that nothing can be opened take turns. Costs go to buttons by
// position, and the shorter side sets the limit: three costs and two buttons fill two labels.
void HeroLegendBoxWindow::SetOpening(const List<Text>& costs, int index, bool canOpen) {
  m_index = index;
  auto row = m_root->Find("Bottom_Btns");
  row->SetActive(canOpen);
  m_root->Find("Label_NoneOpen")->SetActive(!canOpen);
  auto buttons = row->Children();
  for (int i = 0; i < std::min(costs.Count(), buttons.Count()); ++i)
    Widgets::SetText(buttons[i], "Label_CostMoney", costs[i]);
}

// --- Many chests.

HeroLegendBoxRewardItemUI::HeroLegendBoxRewardItemUI(Ref<GameObject> cell)
    : m_root(cell), m_boxUi(New<HeroLegendBoxUI>(cell->Find("Sprite_Chest"))) {}

// The index is the story's place in the full list, not the cell's place on the screen.
void HeroLegendBoxRewardItemUI::Show(const HeroLegendSysUI::Story& story, int index,
                                     const Ref<IHeroLegendSysCallback>& callback) {
  Widgets::SetText(m_root, "Label_Name", story->level_name_);
  Widgets::SetText(m_root, "Label_Times", HeroLegendSys::GetTimesStr(story));
  m_boxUi->SetData(HeroLegendSys::GetBoxState(story));
  m_boxUi->ShowRedTips(HeroLegendSys::CheckBoxIsFree(story));
  // A cell can be filled again for another story. If the old handler stayed, a press would also
  // report the earlier index.
  DelBtnMsg(m_root);
  AddBtnMsg(m_root, {this, [=] { callback->OnShowSigleBox(index); }});
}

HeroLegendAllBoxUI::HeroLegendAllBoxUI(Ref<IHeroLegendSysCallback> callback)
    : HeroLegendBoxWindow("HeroLegendSys/HeroLegendAllBox", callback),
      m_callback(callback),
      m_boxList(m_root->Find("Items"), PubMethod::Template("HeroLegendSys/HeroLegendBoxRewardItem")) {}

// A negative count means the whole list. Otherwise it limits the stories looked at, not the chests
// shown: with a count of 3 and chest flags 1, 0, 1, 1, only the chests at 0 and 2 appear. Indexes
// are collected instead of stories because the callback needs the place in the unfiltered list.
void HeroLegendAllBoxUI::SetStoryData(const List<HeroLegendSysUI::Story>& stories, Text tips, int count) {
  Widgets::SetText(m_root, "Label_Tips", tips);
  auto indexes = List<int>::New();
  for (int i = 0; i < (count < 0 ? stories.Count() : std::min(count, stories.Count())); ++i) {
    if (stories[i]->chest_flag_ == 1) indexes.Add(i);
  }
  m_boxList.Show(indexes, [&](HeroLegendBoxRewardItemUI& cell, int index) {
    cell.Show(stories[index], index, m_callback);
  });
}

// --- One chest.

HeroLegendSingleBoxUI::HeroLegendSingleBoxUI(Ref<IHeroLegendSysCallback> callback)
    : HeroLegendBoxWindow("HeroLegendSys/HeroLegendSingleBox", callback) {}
// Wraps the same sprite anew on each call, so the window keeps no chest object that could go
// stale.
void HeroLegendSingleBoxUI::SetStoryData(const HeroLegendSysUI::Story& story) {
  auto chest = New<HeroLegendBoxUI>(m_root->Find("Sprite_Chest"));
  chest->SetData(HeroLegendSys::GetBoxState(story));
  chest->ShowRedTips(HeroLegendSys::CheckBoxIsFree(story));
  Widgets::SetText(m_root, "Label_Times", HeroLegendSys::GetTimesStr(story));
}
void HeroLegendSingleBoxUI::SetRewardList(const HeroLegendSysUI::Rewards& rewards) {
  ShowRewards(m_root->Find("Rewards"), rewards, false);
}

// --- What a sweep has brought.

HeroLegendLevelRewardUI::HeroLegendLevelRewardUI(Ref<IHeroLegendSysCallback> callback)
    : UIBase("HeroLegendSys/HeroLegendLevelReward") {
  AddBtnMsg(m_root, "Btn_Next", {this, [=] { callback->OnLevelRewardNext(); }});
}
// Whether a chest follows decides both the tab and the wording of the button. The press itself
// goes to the same callback either way, which has to know what comes next.
void HeroLegendLevelRewardUI::SetData(const HeroLegendSysUI::Rewards& rewards, Text tips, bool isDouble,
                                      bool hasBox) {
  ShowRewards(m_root->Find("Items"), rewards, isDouble);
  Widgets::SetText(m_root, "Label_Tips", tips);
  m_root->Find("Sprite_Tab1")->SetActive(hasBox);
  Widgets::SetText(m_root->Find("Btn_Next"), "Label", Lang(hasBox ? 1571 : 1572));
}
