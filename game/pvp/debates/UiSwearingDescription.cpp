/*
 * Shows a panel of text pages chosen by tabs. FlashToggle fills the tabs from a local data table
 * and opens the first page; a touched tab comes back through OnToggleClick, which marks it, keeps
 * its page in m_page and has FlashLable draw it. A picture may arrive after the player has moved
 * on, so m_page must be set before FlashLable asks for it.
 */
#include "game/pvp/debates/UiSwearingDescription.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/pvp/debates/SwearingTables.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

static const Theme::Names descriptionNames{{"tabshenqing_1_1", "Paper"}, {"tabshenqing_1_2", "tab1_2"}};

// --- A tab.

void SwearingToggleData::Show(Ref<SwearingDescriptionData> page, Callback<> touched) {
  Widgets::SetText(m_root, "Label_Name", page->toggleName);
  ChangeBtnMsg(m_root, {this, [touched](Ref<GameObject>) { touched(); }}, Trigger::OnClick,
               AudioType::TabChange);
}

void SwearingToggleData::Choose(bool isChosen) {
  const Color dark = Color::FromBytes(17, 25, 40);
  GetComponentByName<Label>(m_root, "Label_Name")->SetColor(isChosen ? dark : Color());
  GetComponentByName<Sprite>(m_root, "Sprite_Bg")
      ->SetSpriteName(isChosen ? "tabshenqing_1_1" : "tabshenqing_1_2");
}

// --- The pages.

UiSwearingDescription::UiSwearingDescription()
    : UIBase("SwearingPKSys/SwearingDescriptionPanel"),
      m_leftToggleList(
          CellsOf<SwearingToggleData>(m_root->Find("Scroll_Toggle"), "SwearingPKSys/SwearingButton")),
      m_rightLabelList(CellsOf<UIBase>(m_root->Find("Scroll_Label"), "SwearingPKSys/SwearingLabel")) {
  AddBtnMsg(m_root, "Button_Close", {this, [this] { Enable(false); }});
}

void UiSwearingDescription::FlashToggle() {
  auto table = VNLocalDataManager::GetLocalDataMap<SwearingDescriptionDataMap>();
  Enable(true);
  // The first row is opened below, so there has to be one. Without rows the panel is up, but its
  // tabs and page stay as they were.
  if (!table || !table->dataList.Count()) return;
  m_leftToggleList.Show(table->dataList,
                        [this](SwearingToggleData& tab, const Ref<SwearingDescriptionData>& page) {
                          // The page is captured by value, so each tab keeps its own after Show
                          // has returned.
                          tab.Show(page, {this, [=, this] { OnToggleClick(page); }});
                        });
  OnToggleClick(table->dataList[0]);
}

void UiSwearingDescription::OnToggleClick(Ref<SwearingDescriptionData> page) {
  auto all = VNLocalDataManager::GetLocalDataMap<SwearingDescriptionDataMap>()->dataList;
  // Tab i stands for row i, because FlashToggle filled the tabs from this same list.
  for (int i = 0; i < m_leftToggleList.Count(); ++i) m_leftToggleList[i]->Choose(all[i] == page);
  m_page = page;
  FlashLable(*page);
}

// Beside a picture each line is a text of its own.
void UiSwearingDescription::FlashLable(const SwearingDescriptionData& page) {
  bool hasPicture = !page.iconName.IsEmpty();
  // Hidden until the new picture is there, so that the last page's picture doesn't stand beside
  // this text.
  m_root->Find("UITexture")->SetActive(false);
  m_root->Find("Scroll_Label")->SetActive(hasPicture);
  m_root->Find("Label_Tips")->SetActive(!hasPicture);
  if (!hasPicture) {
    Text lines;
    // Each line gets its break, the last too: "a" and "b" become "a\nb\n".
    for (const Text& line : page.descriptions) lines = Str(lines, line, "\n");
    return Widgets::SetText(m_root, "Label_Tips", lines);
  }
  m_rightLabelList.Show(page.descriptions, [](UIBase& cell, const Text& line) {
    Widgets::SetText(cell.GetRoot(), "Label", line);
  });
  // The page is remembered as it was when the picture was asked for. If another tab is chosen
  // meanwhile, m_page differs and the picture is dropped; a null picture leaves the widget hidden.
  auto loaded = [this, wanted = m_page](Ref<Picture> picture) {
    if (m_page != wanted) return;
    m_root->Find("UITexture")->SetActive(static_cast<bool>(picture));
    GetComponentByName<TextureWidget>(m_root, "UITexture")->SetMainTexture(picture);
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(
      Str(page.iconName, ".png"), Str("Swearing/", page.iconName), {this, loaded}, false);
}
