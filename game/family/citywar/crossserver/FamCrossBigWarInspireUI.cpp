/*
 * Adapts the inspiring screen of the city war to the war across servers, once for a town and once
 * for the whole server. The screens override MakeItem to choose the kind of item, and the items
 * reuse ShowLook, ShowLevel and ShowCost of their base with other config tables. A purchase for a
 * town goes the base's way, while one for the whole server is sent through IFamCrossBigWarSys.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarInspireUI.h"

#include "abi/CityWarRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/ItemEnums.h"
#include "game/family/hall/IFamCrossBigWarSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/PurseLabel.h"

using namespace Widgets;

static constexpr int advancedText = 10328;

// --- Ways to inspire. Each has both prices, and a description in place of what it gives.

FamCrossBigWarInspireItem::FamCrossBigWarInspireItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback,
                                                     bool isForAll)
    : FamilyBigWarBuffItem(go, callback), m_isForAll(isForAll) {
  // The description takes the place of the extra values, so their part is hidden and the normal
  // one shown, together with both buttons.
  Widgets::Show(m_root, "Extra", false);
  for (const char* name : {"Normal", "Button_BuffNormal", "Button_BuffAdvanced"})
    Widgets::Show(m_root, name, true);
}

void FamCrossBigWarInspireItem::InitUI(int inspireIdx) {
  ShowLook(inspireIdx, FamilyBigWarDataHelper::GetInspireItemUIData(inspireIdx), advancedText);
}

void FamCrossBigWarInspireItem::RefreshData(int exp) {
  auto row = GameClient::getFamCrossWarInspireDesc(m_inspireIdx, exp, m_isForAll);
  // ShowLevel also stores the row and the level. It must run first, because ShowCost reads both,
  // and its false for a null row guards the use of row->Desc below.
  if (!ShowLevel(row, GameClient::getFamCrossWarInspireRealLevel(m_inspireIdx, exp, m_isForAll), exp)) return;
  SetText(m_root, "Label_NormalDesc", row->Desc);
  ShowCost(EfamilyBigWarBuyBuff::eNormal);
  ShowCost(EfamilyBigWarBuyBuff::eAdvanced);
}

void FamCrossBigWarInspireAllServerItem::InitUI(int inspireIdx) {
  constexpr float BTN_ONE_Y = -239.6f, BTN_SEC_Y = -325;
  ShowLook(inspireIdx, FamilyBigWarDataHelper::GetInspireAllSererItemUIData(inspireIdx), advancedText);
  // Moves a button to a given height and keeps its x from the prefab, since just the heights
  // differ here.
  auto place = [this](const char* name, float y) {
    auto button = m_root->Find(name);
    button->SetLocalPosition({button->LocalPosition().x, y, 0});
  };
  place("Button_BuffNormal", BTN_ONE_Y);
  place("Button_BuffAdvanced", BTN_SEC_Y);
}

void FamCrossBigWarInspireAllServerItem::BuyBuff(EfamilyBigWarBuyBuff buyType) {
  // The base callback has no such request. If the system behind it is not the one across servers,
  // the cast gives null and nothing is bought.
  if (auto sys = m_callback.As<IFamCrossBigWarSys>()) sys->OnBuyAllServerBuff(m_inspireIdx, buyType);
}

// --- The screens.

FamCrossBigWarInspireUI::FamCrossBigWarInspireUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : FamilyBigWarBuffUI(go, callback) {
  SetSprite(m_root, "Sprite_ContributionIcon", "icon_yuanzhengbi");
  // The purse label has to count the same currency as the icon above shows.
  m_root->FindComponent<PurseLabel>("Label_ContributionCount")->of = GameClient::ERewardType_CrossMeritPoint;
}

Ref<FamilyBigWarBuffItem> FamCrossBigWarInspireUI::MakeItem(Ref<GameObject> go) {
  return New<FamCrossBigWarInspireItem>(go, m_callback);
}

void FamCrossBigWarInspireUI::RefreshWeekRank(const Ref<PFamCrossWar_InspireRankList>& inspireRank) {
  // Without a list the ranking already on screen is left alone.
  if (!inspireRank || !inspireRank->all) return;
  auto inspirers = List<Inspirer>::New();
  // The records of this war are turned into the common Inspirer form, so the base can draw them.
  // The server goes into the name, as the players come from several servers.
  for (const auto& one : inspireRank->all)
    inspirers.Add({FamilyBigWarDataHelper::GetNameWithServer(one->PlayerName, one->serverid), one->point});
  ShowWeekRank(inspirers, true);
}

FamCrossBigWarInspireAllServerUI::FamCrossBigWarInspireAllServerUI(Ref<GameObject> go,
                                                                   Ref<IFamilyBigWarSys> callback)
    : FamCrossBigWarInspireUI(go, callback) {
  // Both screens are built from the same prefab, which holds a background for each; here they are
  // exchanged.
  Widgets::Show(m_root, "Sprite_FightValueBg", false);
  Widgets::Show(m_root, "Sprite_ForAllBg", true);
}

Ref<FamilyBigWarBuffItem> FamCrossBigWarInspireAllServerUI::MakeItem(Ref<GameObject> go) {
  return New<FamCrossBigWarInspireAllServerItem>(go, m_callback);
}

void FamCrossBigWarInspireAllServerUI::OnHelp() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("FamCrossWarInspireAllServer", nullptr);
}
