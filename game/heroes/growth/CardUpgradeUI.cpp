/*
 * Draws the hero and up to four item boxes, and reports presses without deciding anything itself.
 * Its owner builds a CardUpgradeData and passes it to SetData, which redraws everything and keeps
 * the data so that a later press can name its item. Close, press and release all leave through the
 * one callback, told apart by the event type. The level-up text runs on its own timer, independent
 * of SetData.
 */
#include "game/heroes/growth/CardUpgradeUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tweener.h"
#include "game/core/SubSysMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/Stars.h"

using namespace VNCommonFunc;

namespace {

// The dialog has to hold UpgradeNeed0 to UpgradeNeed3, as they are looked up and used without a
// check.
constexpr int boxes = 4;

}  // namespace

CardUpgradeUI::CardUpgradeUI(Ref<GameObject> dialog,
                             Callback<ECardUpgradeEventType, Ref<CardUpgradeNeedBoxData>> callBack)
    : m_dialog(dialog), m_callBack(callBack) {
  for (const char* close : {"Btn_CloseBg", "Btn_CloseBox"}) {
    AddBtnMsg(dialog, close,
              {this, [this](Ref<GameObject>) { m_callBack(ECardUpgradeEventType::Close, nullptr); }});
  }
  for (int i = 0; i < boxes; ++i) {
    auto box = dialog->Find(Str("UpgradeNeed", i));
    AddBtnMsg(box,
              {this,
               [=, this](Ref<GameObject>) {
                 // m_data is read when the press comes, not when the button is wired, so the box
                 // always matches the latest SetData. After HideUI it is null, and so is the box
                 // that is sent.
                 m_callBack(ECardUpgradeEventType::UseItem, m_data ? m_data->BoxDataList[i] : nullptr);
               }},
              Trigger::OnPress);
    // Sent for any release, even after a press that was refused, so the receiver must accept it
    // with no use under way.
    AddBtnMsg(box, {this, [this](Ref<GameObject>) { m_callBack(ECardUpgradeEventType::StopUse, nullptr); }},
              Trigger::OnRelease);
  }
  HideLevelUp();
}

void CardUpgradeUI::SetData(Ref<CardUpgradeData> data) {
  m_data = data;
  m_dialog->SetActive(true);
  ShowHero(*data);
  for (int i = 0; i < boxes; ++i) {
    ShowBox(i, i < data->BoxDataList.Count() ? data->BoxDataList[i] : nullptr);
  }
}

void CardUpgradeUI::ShowHero(const CardUpgradeData& data) {
  auto sprite = [&](const char* name, const Text& picture) {
    auto found = GetComponentByName<Sprite>(m_dialog, name);
    found->SetSpriteName(picture);
    return found;
  };
  auto label = [&](const char* name, const Text& text) { Widgets::SetText(m_dialog, name, text); };
  sprite("Sprite_BackGroundQuality", data.BgQualityName);
  // Without an atlas the icon keeps the one it has, and just the picture's name changes.
  if (data.UseAtlas) GetComponentByName<Sprite>(m_dialog, "Sprite_Icon")->SetAtlas(data.UseAtlas);
  sprite("Sprite_Icon", data.CardSpriteName);
  for (const char* front : {"Sprite_ForeGroundQualityUp", "Sprite_ForeGroundQualityDown"}) {
    // An empty name hides both foreground halves, so a hero without such a frame doesn't show the
    // last one's.
    sprite(front, data.FgQualityName)->Owner()->SetActive(!data.FgQualityName.IsEmpty());
  }
  auto grid = m_dialog->Find("HeroStarInfo");
  ShowStars(grid, data.StarCount, data.m_iconName);
  grid->Get<Grid>()->Reposition();
  label("Label_CardName", data.CardName);
  label("Label_CardLevel", data.CardLevel);
  label("Label_CardExp", data.ExpContent);
  GetComponentByName<Slider>(m_dialog, "HeroExpBar")->SetValue(data.ExpSliderValue);
  sprite("Sprite_ForceType", data.m_forceType);
  sprite("Sprite_AttackType", data.m_attackType);
}

void CardUpgradeUI::ShowBox(int index, const Ref<CardUpgradeNeedBoxData>& data) {
  auto box = m_dialog->Find(Str("UpgradeNeed", index));
  // Places past the end of the list come with null and are hidden; with two items, boxes 2 and 3
  // disappear.
  box->SetActive(static_cast<bool>(data));
  if (!data) return;
  GetComponentByName<Sprite>(box, "Sprite_ItemBg")->SetSpriteName(data->BgQualityName);
  auto icon = GetComponentByName<Sprite>(box, "Sprite_ItemIcon");
  if (data->UseAtlas) icon->SetAtlas(data->UseAtlas);
  icon->SetSpriteName(data->IconName);
  auto name = GetComponentByName<Label>(box, "Label_ItemName");
  name->SetText(data->ItemName);
  name->SetColor(data->color);
  Widgets::SetText(box, "Label_ItemCount", data->ItemCount);
  Widgets::SetText(box, "Label_Gives", data->Gives);
  auto plus = box->Find("Sprite_Add");
  // The count arrives as text, so "none owned" is tested as "0". The plus sign then shows that the
  // item is missing, and its animation is started again with each redraw.
  bool isMissing = data->ItemCount == "0";
  plus->SetActive(isMissing);
  if (isMissing) Tweener::PlayAll(plus);
}

void CardUpgradeUI::HideUI() {
  HideLevelUp();  // the next hero hasn't risen
  m_dialog->SetActive(false);
  m_data = nullptr;
}

void CardUpgradeUI::CardLevelUp() {
  constexpr float shownFor = 2;
  // Stops a timer that is still running. Otherwise, with a second rise 1.5 seconds after the
  // first, the old timer would hide the text half a second later instead of after the full two.
  HideLevelUp();
  m_dialog->Find("LevelUpText")->SetActive(true);
  m_levelUpTimer = TimerHelper::SetTimer({this, &CardUpgradeUI::HideLevelUp}, shownFor);
}

void CardUpgradeUI::HideLevelUp() {
  m_levelUpTimer.Stop();
  m_dialog->Find("LevelUpText")->SetActive(false);
}

void CardUpgradeUI::Destroy() {
  if (m_dialog) m_dialog->DestroyNow();
}
