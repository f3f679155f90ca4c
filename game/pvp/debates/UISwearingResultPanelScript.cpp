/*
 * Shows the outcome of a debate with its rewards, then any extra rewards, and then closes.
 * Touching the background calls changeStep, which either shows the extra step or destroys the
 * panel and calls m_closed. ShowStep switches the title and starts a task that fills in the items
 * a second later.
 */
#include "game/pvp/debates/UISwearingResultPanelScript.h"

#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "game/social/players/PlayerFigure.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"

using namespace VNCommonFunc;

SwearingRewardIcon::SwearingRewardIcon(Ref<GameObject> cell) : ItemNormalUI(cell) {
  ShowTipsWhileHeld(this, cell);
}

UISwearingResultPanelScript::UISwearingResultPanelScript(bool isWin, Rewards rewards, Rewards extra,
                                                         Callback<> closed)
    : UIBase("SwearingPKSys/SwearingResultPanel"),
      m_extraRewards(extra),
      m_closed(closed),
      m_player(New<PlayerFigure>(GetComponentByName<TextureWidget>(m_root, "Texture_Body"))),
      m_items(CellsOf<SwearingRewardIcon>(m_root->Find("Con_Items"), "SharePrefab/RewardItemPrefab")) {
  m_player->Show(OwnModel());
  AddBtnMsg(m_root, "Button_Bg", {this, [this] { changeStep(); }});
  ShowStep(isWin ? "Con_Win" : "Con_Fail", 3145, rewards);
}

UISwearingResultPanelScript::~UISwearingResultPanelScript() {
  m_player->Destroy();
}

void UISwearingResultPanelScript::changeStep() {
  // Taking the extra rewards out of the member lets that step appear once; the next touch finds
  // none and closes. A null or empty list is skipped.
  auto extra = std::exchange(m_extraRewards, nullptr);
  if (extra && extra.Count()) return ShowStep("Con_Extra", 3146, extra);
  Destroy();
  m_closed();
}

void UISwearingResultPanelScript::ShowStep(const char* title, int tips, Rewards rewards) {
  for (const char* one : {"Con_Win", "Con_Fail", "Con_Extra"})
    m_root->Find(one)->SetActive(one == Text(title));
  Widgets::SetText(m_root, "Label_Tips", Lang(tips));
  m_shown = rewards;
  // The former step's items are cleared at once, so they don't stand under the new title during
  // the wait.
  m_items.Show(List<Ref<ItemNormalData>>::New());
  auto panel = m_root->Get<Panel>();
  // A quick touch can come before the earlier showItems has finished, so it is stopped before a
  // new one starts.
  panel->StopAllTasks();
  panel->StartTask({this, &UISwearingResultPanelScript::showItems});
}

Task UISwearingResultPanelScript::showItems() {
  co_await Seconds(1);
  m_items.Show(PubMethod::GetItemNormalDataList(m_shown));
}
