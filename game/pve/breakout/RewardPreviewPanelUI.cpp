/*
 * Lists the stages of one city at a time, with a row of buttons to choose the city. One class
 * serves two uses: ShowPreviewUI lists rewards, ShowReportItemUI lists battles that were fought.
 * Whether m_preview is set decides what a city's button shows. The report may be given new data
 * while it is open and then stays with the chosen city.
 */
#include "game/pve/breakout/RewardPreviewPanelUI.h"

#include "abi/PveRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/VornCore.h"
#include "game/native/config/PveData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names previewNames{{"juntuanduijue_juesai_sheng", "win"}, {"juntuanduijue_juesai_bai", "lose"}};

// Draws one side of a battle from the values in the report, the same way for the player and the
// opponent.
void ShowSide(const Ref<GameObject>& place, const ReportItemCardInfoData& side) {
  auto head = PubMethod::GetNormalCardHeadData(side.cardData, side.cardStart, side.cardQuality, side.cardLv);
  New<NormalCardHeadUI>(place->Find("Info"))->SetData(PubMethod::InTeamOf(side.userName, head), true);
  Widgets::SetName(place, "nameLabel", side.userName);
  Widgets::SetText(place, "FightLabel", Str(side.fight));
}

}  // namespace

// --- A stage, with what it gives.

RewardPreviewItemUI::RewardPreviewItemUI(Ref<GameObject> row) : m_root(row), m_rewards(row->Find("Grid")) {}
void RewardPreviewItemUI::Show(const Ref<RewardPreviewItemData>& data) {
  // "Battle", "(behind a battle's number)"
  Widgets::SetText(m_root, "TitleLabel", Str(Lang(182), data->index, Lang(183)));
  m_rewards.Show(data->rewards);
}

// --- A stage that was fought.

ReportItemUI::ReportItemUI(Ref<GameObject> row) : m_root(row), m_rewards(row->Find("Grid")) {
  AddBtnMsg(row, "Btn_Replaye", {this, [this] { Replay(); }});
}

void ReportItemUI::Show(const Ref<ReportItemData>& data) {
  // Kept for the replay button, whose handler is bound once to the row and not to its data.
  m_data = data;
  // "Battle", "(behind a battle's number)"
  Widgets::SetText(m_root, "TitleLabel", Str(Lang(187), data->index, Lang(188)));
  const char *won = "juntuanduijue_juesai_sheng", *lost = "juntuanduijue_juesai_bai";
  m_root->FindComponent<Sprite>("RuleSpriteMe")->SetSpriteName(data->isWin ? won : lost);
  // The two sides mirror each other: when one has the winning sprite, the other has the losing
  // one.
  m_root->FindComponent<Sprite>("RuleSpriteThere")->SetSpriteName(data->isWin ? lost : won);
  // A missing replay comes before the outcome: a battle that was won but has no replay shows 189,
  // not 190.
  Widgets::SetText(m_root, "RuleLabel", Lang(data->Replaye.IsEmpty() ? 189 : data->isWin ? 190 : 191));
  ShowSide(m_root->Find("MyHeroInfo"), data->myCardInfo);
  ShowSide(m_root->Find("ThereHeroInfo"), data->thereCardInfo);
  // A lost battle shows no rewards even if its record has some, and a missing or empty list also
  // gives the short row.
  bool hasRewards = data->isWin && data->rewards && data->rewards.Count();
  ShowWinItemReward(hasRewards);
  if (hasRewards) m_rewards.Show(data->rewards);
}

// Background and touch area must change together. The collider grows by 127, from 155 to 282, and
// its centre moves down by 64, about half of that. Its upper edge thus stays near 77 and only the
// lower one moves, from about -77 to -205.
void ReportItemUI::ShowWinItemReward(bool show) {
  m_root->Find("RewardGO")->SetActive(show);
  m_root->FindComponent<Sprite>("BG")->SetHeight(show ? 288 : 175);
  m_root->FindComponent<Sprite>("di")->SetHeight(show ? 272 : 163);
  auto collider = m_root->Get<BoxCollider2D>();
  collider->SetOffset(show ? Vec2{0, -64} : Vec2{});
  collider->SetSize(show ? Vec2{888, 282} : Vec2{888, 155});
}

void ReportItemUI::Replay() {
  if (m_data->Replaye.IsEmpty()) return Toast(186);  // "This battle can't be replayed"
  constexpr int kind = 2;
  WatchBattle(Str("requestBattleReplay ", kind, " ", m_data->Replaye));
}

// --- The panel.

RewardPreviewPanelUI::RewardPreviewPanelUI(Ref<GameObject> panel)
    : m_root(panel),
      m_previewRows(
          CellsOf<RewardPreviewItemUI>(panel->Find("ListGrid"), "BarbarianbreakoutSys/PreviewItem")),
      m_reportRows(CellsOf<ReportItemUI>(panel->Find("ListGrid"), "BarbarianbreakoutSys/ReportItem")) {
  AddBtnMsg(panel, "Btn_Close", {this, [this] { OnDestroy(); }});
  auto buttons = panel->Find("BtnGrid")->Children();
  for (int i = 0; i < buttons.Count(); ++i) {
    // The native data counts cities from 1, so button 0 asks for city 1. A button without a city
    // gets neither a name nor a handler.
    auto city = GameClient::getSouthAttackData(i + 1);
    if (!city) continue;
    for (const char* name : {"Label1", "Label2"}) {
      Widgets::SetText(buttons[i], name, city->m_pName);
    }
    AddBtnMsg(buttons[i],
              {this, [this, i] { m_preview ? ShowPreviewItemsByBtnID(i) : ShowReportItemsByBtnID(i); }});
  }
}

// Moves the mark to a button; callers fill the rows themselves.
void RewardPreviewPanelUI::Select(int button) {
  m_root->Find("BtnGrid")->Child(button)->Get<Toggle>()->SetValue(true);
}

void RewardPreviewPanelUI::ShowPreviewUI(List<Ref<RewardPreviewData>> data) {
  m_preview = data;
  Widgets::SetText(m_root, "TitleLabel", Lang(179));  // "All rewards"
  // The marks for won and attacked cities belong to the report, so the preview hides them on every
  // button.
  for (const auto& button : m_root->Find("BtnGrid")->Children()) {
    for (const char* mark : {"win", "atking"}) button->Find(mark)->SetActive(false);
  }
  Select(0);
  ShowPreviewItemsByBtnID(0);
}

void RewardPreviewPanelUI::ShowPreviewItemsByBtnID(int index) {
  m_root->Find("noReportGo")->SetActive(false);
  // An index past the data leaves the earlier rows in place.
  if (index < m_preview.Count()) m_previewRows.Show(m_preview[index]->items);
}

// Opens with the city where it goes on, or with the last one when all are taken.
void RewardPreviewPanelUI::ShowReportItemUI(List<Ref<ReportCityData>> data) {
  m_reports = data;
  Widgets::SetText(m_root, "TitleLabel", Lang(180));  // "Battle record"
  auto buttons = m_root->Find("BtnGrid")->Children();
  // Stands unless the loop finds a city that is Attacked or Open. With 10 buttons and the third
  // city under attack, 2 is selected; with all conquered it stays 9. If several match, the last
  // one wins.
  int selected = buttons.Count() - 1;
  for (int i = 0; i < std::min(buttons.Count(), data.Count()); ++i) {
    int state = data[i]->cityInfo;
    if (state == BarbarianCityData::Attacked || state == BarbarianCityData::Open) selected = i;
    buttons[i]->Find("win")->SetActive(state == BarbarianCityData::Conquered);
    buttons[i]->Find("atking")->SetActive(state == BarbarianCityData::Attacked);
  }
  // Only a negative m_reported takes the computed city. Later calls keep the one being read, so
  // new data doesn't pull the player away from it.
  if (m_reported < 0) Select(m_reported = selected);
  ShowReportItemsByBtnID(m_reported);
}

void RewardPreviewPanelUI::ShowReportItemsByBtnID(int index) {
  // Leaves before m_reported changes, so the remembered index is one that had data when it was
  // chosen by a click.
  if (index >= m_reports.Count()) return;
  // The exchange stores the new index and compares the old one. Only another city scrolls the list
  // back to its start; new data for the same city keeps the position.
  bool isOther = std::exchange(m_reported, index) != index;
  auto newestFirst = List<Ref<ReportItemData>>::New();
  // Counts down from the end: 3 entries are added as 2, 1, 0, and an empty list adds none.
  for (int i = m_reports[index]->datas.Count(); i-- > 0;) newestFirst.Add(m_reports[index]->datas[i]);
  m_root->Find("noReportGo")->SetActive(!newestFirst.Count());
  m_reportRows.Update(newestFirst);
  if (isOther) m_reportRows.ToStart();
}

void RewardPreviewPanelUI::OnDestroy() {
  // The root is emptied before it is destroyed, so closing twice does no harm and GetRoot tells
  // that the panel is gone.
  if (auto root = std::exchange(m_root, nullptr)) ::Destroy(root);
}
