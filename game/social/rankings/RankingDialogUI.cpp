/*
 * Fills a shared ranking window with rows, titles and a figure that its owner hands over. The
 * constructor settles whether there are tabs, and that choice decides which trees are loaded for
 * titles, rows and placeholders later on. Rows and placeholders are made when first needed, then
 * kept and reused, being hidden when there is too little data. Exit, drags past an end and tab
 * clicks go back to the owner, who answers by calling the setters again.
 */
#include "game/social/rankings/RankingDialogUI.h"

#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/social/rankings/RankingSysPredefine.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names dialogNames{
    {"ranking_setting_3", "Row"}, {"ranking_setting_4", "Row_Own"}, {"ranking_setting_txt", "==番付"}};

constexpr int MINSHOWCOUNT = 10;
constexpr int narrowList = 700;
constexpr Vec3 withTabs = {144, 0, 0};  // where the list and the figure stand then

// Goes by the labels the tree has, not by the texts: labels without a text are blanked, so a
// reused row keeps nothing old, and texts beyond the last label are dropped.
void SetColumns(const Ref<GameObject>& row, const List<Text>& texts, Color color) {
  auto labels = row->Find("Label_Cols")->Children();
  for (int i = 0; i < labels.Count(); ++i) {
    auto label = labels[i]->Get<Label>();
    label->SetText(i < texts.Count() ? TextLayout::Literal(texts[i]) : Text(""));
    label->SetColor(color);
  }
}

void Fill(const Ref<GameObject>& row, const RankingDialogItemData& data) {
  GetComponentByName<Sprite>(row, "Sprite_BG")
      ->SetSpriteName(data.isMyself ? "ranking_setting_4" : "ranking_setting_3");
  row->Find("Sprite_Self")->SetActive(data.isMyself);
  RankingSysPredefine::ShowRank(row, data.rank, Lang(2818));  // "Not ranked"
  SetColumns(row, data.otherInfoList, RankingSysPredefine::RankColor(data.rank));
}

}  // namespace

RankingDialogUI::RankingDialogUI(IRankingDialogCallback* callback, List<Text> btns,
                                 Callback<int> clickBtnCall)
    : UIBase("RankingDialog/RankingDialog") {
  m_list = m_root->Find("RankingList");
  m_first = New<FirstPlace>(m_root);
  // The callback is kept as a plain pointer in both handlers, so its owner must outlive the
  // window. Exit is merely reported; closing is up to the owner.
  if (callback) {
    AddBtnMsg(m_root, "Button_Exit", {this, [callback] { callback->OnExit(); }});
    m_list->Get<ScrollView>()->onOverBoundary = {
        this, [callback](ScrollView::OverBoundary direction) {
          callback->OverBoundaryRankList(static_cast<int>(direction));
        }};
  }
  if (btns && btns.Count()) AddTabs(btns, clickBtnCall);
}

void RankingDialogUI::AddTabs(const List<Text>& names, const Callback<int>& clicked) {
  // Has to be set before a title, row or placeholder is made, since they choose their "_Short"
  // tree by it.
  m_hasBtns = true;
  for (const char* moved : {"No1Model", "RankingListPos"}) m_root->Find(moved)->SetLocalPosition(withTabs);
  GetComponentByName<Sprite>(m_root, "Sprite_ListBg")->SetWidth(narrowList);
  // The clip area is 28 narrower than the background, 672 against 700, and keeps its height.
  m_list->Get<Panel>()->SetClipSize({narrowList - 28, m_list->Get<Panel>()->GetClipSize().y});
  Ref<GameObject> grid = m_root->Find("RankBtnGrid");
  grid->SetActive(true);
  SetTitle("ranking_setting_txt");
  for (const Text& name : names) {
    auto tab = Place("RankingDialog/RankingDialogBtn", grid);
    for (const char* label : {"Label_UnActive", "Label_Active"}) {
      Widgets::SetText(tab, label, name);
    }
    // The index is taken before the toggle is added, so the first tab reports 0, the second 1,
    // matching the indexes of SetToggle.
    AddBtnMsg(tab, {this, [clicked, index = m_toggleArray.Count()] { clicked(index); }});
    m_toggleArray.Add(tab->Get<Toggle>());
  }
  grid->Get<Layout>()->Reposition();
}

Ref<GameObject> RankingDialogUI::Place(const Text& tree, const Ref<GameObject>& parent) {
  return PubMethod::GetInstanceGObyPath(tree, parent);
}

void RankingDialogUI::SetTitle(Text spritename) {
  auto title = GetComponentByName<Sprite>(m_root, "Sprite_Title");
  title->SetSpriteName(spritename);
  title->MakeNaturalSize();
}

void RankingDialogUI::SetRankingListTitle(List<Text> titleList) {
  if (!titleList) return;
  // The tree is chosen once, by the first list of titles: four titles load the "4Col" one. Later
  // calls just change its texts.
  if (!m_title) {
    m_title =
        Place(Str("RankingDialog/RankingDialogTitleFor", titleList.Count(), "Col", m_hasBtns ? "_Short" : ""),
              m_root->Find("RankingListTitlePos"));
  }
  // SetColumns always sets a color, so the title's present one is passed back in to keep it.
  SetColumns(m_title, titleList, m_title->First<Label>()->GetColor());
}

void RankingDialogUI::SetToggle(int index) {
  // An index outside the tabs is ignored, which also covers a window without tabs.
  if (index >= 0 && index < m_toggleArray.Count()) m_toggleArray[index]->SetValue(true);
}

Ref<GameObject> RankingDialogUI::AddRow(const RankingDialogItemData& data, const Ref<GameObject>& parent) {
  if (!data.otherInfoList) return nullptr;
  // The rank takes a column of its own besides otherInfoList, so three texts need the "4Col" tree.
  // Titles already count the rank and add nothing.
  return Place(Str("RankingDialog/RankingDialogItemFor", data.otherInfoList.Count() + 1, "Col",
                   m_hasBtns ? "_Short" : ""),
               parent);
}

void RankingDialogUI::SetRankingList(List<Ref<RankingDialogItemData>> rankingDataList) {
  int count = rankingDataList ? rankingDataList.Count() : m_rows.Count(), filled = 0;
  for (int i = 0; rankingDataList && i < count; ++i) {
    // An entry without columns adds a null here, which keeps the indexes of m_rows in step with
    // those of the data.
    if (i == m_rows.Count()) m_rows.Add(AddRow(*rankingDataList[i], m_list));
    if (!m_rows[i]) continue;
    m_rows[i]->SetActive(true);
    Fill(m_rows[i], *rankingDataList[i]);
    ++filled;
  }
  // Rows left from a longer list are hidden and kept for the next one.
  for (int i = count; i < m_rows.Count(); ++i) {
    if (m_rows[i]) m_rows[i]->SetActive(false);
  }
  // Must come before Reposition, as it decides which placeholders are active and where they stand
  // among the list's children.
  ShowPlaceholders(filled);
  m_list->Get<Layout>()->Reposition();
  m_list->Get<ScrollView>()->ResetPosition();
}

void RankingDialogUI::ShowPlaceholders(int filled) {
  for (auto row : m_placeholders) row->SetActive(false);
  // Fills up to ten places: with 7 rows the placeholders show ranks 8, 9 and 10, and with ten or
  // more rows the loop does nothing.
  for (int i = 0; filled + i < MINSHOWCOUNT; ++i) {
    if (i == m_placeholders.Count()) {
      Text tree = Str("RankingDialog/RankingDialogItemForNone", m_hasBtns ? "_Short" : "");
      m_placeholders.Add(Place(tree, m_list));
    }
    m_placeholders[i]->SetActive(true);
    // Rows added since this placeholder was made would otherwise stand behind it.
    m_placeholders[i]->MoveToLast();
    RankingSysPredefine::ShowRank(m_placeholders[i], filled + i + 1, "");
  }
}

void RankingDialogUI::SetMyRankingInfo(Ref<RankingDialogItemData> myRankingInfo) {
  if (!myRankingInfo || !myRankingInfo->otherInfoList) return;
  // The row is made once, from the column count of the first info; later calls refill it.
  if (!m_own) m_own = AddRow(*myRankingInfo, m_root->Find("MyRankingInfoPos"));
  Fill(m_own, *myRankingInfo);
}

void RankingDialogUI::SetModel(Ref<PlayerModelInfoData> modelData, const Text& name) {
  modelData ? m_first->Show(modelData, name) : m_first->ShowNobody();
}

void RankingDialogUI::Enable(bool enable) {
  // The figure rests while the window is hidden and resumes when it is shown.
  m_first->Rest(!enable);
  UIBase::Enable(enable);
}

void RankingDialogUI::Destroy() {
  m_first->Destroy();
  UIBase::Destroy();
}
