#include "game/battle/results/AfterBattleUIMgr.h"

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/battle/results/BattleResultStarBox.h"
#include "game/battle/results/RankBattleWinLosePanel.h"
#include "game/core/VornCore.h"
#include "game/ui/ItemNormalUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

void AfterBattleUIMgr::Open(const char* path) {
  Destroy(m_panel);
  m_growths.clear();
  m_since = -1;
  m_panel = PubMethod::GetInstanceGObyPath(path, VornCore::GetIntance()->GetUICameraGO());
  AddBtnMsg(m_panel, "Btn_Continue", {this, [this] { m_callBack->OnFinishScene(); }});
  AddBtnMsg(m_panel, "Btn_Data", {this, [this] { m_callBack->ShowStatistics(); }});
}

void AfterBattleUIMgr::Uninitiate() {
  Destroy(m_panel);
  m_callBack = nullptr;
}

// --- Won.

void AfterBattleUIMgr::ShowNormalFieldWin(Ref<NormalBattleWinData> data) {
  constexpr int itemsShown = 7;
  constexpr float apart = 112;
  Open("FieldSys/NormalBattleWinPanel");
  New<BattleResultStarBox>(m_panel)->ShowStar(data->FieldScore);
  auto player = data->MainHeroBaseData;
  Text level =
      player->LevelAfter > player->LevelBefore ? Str("  レベル", player->LevelAfter, "になった！") : Text("");
  m_panel->FindComponent<Label>("Label_Exp")
      ->SetText(Str("経験値 +", static_cast<int>(player->ExpInc), level));
  m_panel->FindComponent<Label>("Label_Coin")->SetText(data->Coins ? Str("銅銭 +", data->Coins) : Text(""));
  for (int i = 0; i < data->HeroDataList.Count(); ++i) {
    ShowHero(i, data->HeroDataList[i]->Name, data->HeroDataList[i]->BaseData);
  }
  auto items = m_panel->Find("Items");
  int count = std::min(data->RewardDataList.Count(), itemsShown);
  for (int i = 0; i < count; ++i) {
    auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", items);
    if (!box) return;
    box->SetLocalPosition({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * apart, 0, 0});
    New<ItemNormalUI>(box)->Show(data->RewardDataList[i]);
  }
}

void AfterBattleUIMgr::ShowHero(int index, const Text& name, const Ref<AfterHeroBaseData>& growth) {
  auto box = m_panel->Find(Str("Hero", index));
  if (!box) return;
  box->SetActive(true);
  box->FindComponent<Label>("Label_Name")->SetText(name);
  box->FindComponent<Label>("Label_Level")
      ->SetText(growth->LevelAfter > growth->LevelBefore
                    ? Str("Lv.", growth->LevelBefore, " → ", growth->LevelAfter)
                    : Str("Lv.", growth->LevelAfter));
  auto bar = box->FindComponent<Slider>("ExpSlider");
  bar->SetValue(growth->ExpBefore);
  float levels = static_cast<float>(growth->LevelAfter - growth->LevelBefore);
  m_growths.push_back({bar, growth->ExpBefore, levels + growth->ExpAfter});
}

// The bars fill, once round for each level.
void AfterBattleUIMgr::Update(double time) {
  constexpr double fillTime = 1.5;
  if (m_growths.empty()) return;
  if (m_since < 0) m_since = time;
  float part = Clamp01(static_cast<float>((time - m_since) / fillTime));
  for (auto& growth : m_growths) {
    float value = Lerp(growth.from, growth.to, part);
    if (growth.bar) growth.bar->SetValue(value - std::floor(value));
  }
  if (part >= 1) m_growths.clear();
}

// --- Lost.

void AfterBattleUIMgr::ShowNormalFieldLose(bool showRune, bool showPlayer, bool showUpgrade) {
  Open("FieldSys/NormalBattleLosePanel");
  m_panel->Find("UpgradeBox")->SetActive(showUpgrade);
  m_panel->Find("Btn_Rune")->SetActive(showRune);
  m_panel->Find("Btn_Player")->SetActive(showPlayer);
  auto on = [this](const char* button, UpgradeSelfBtnType type) {
    AddBtnMsg(m_panel, button, {this, [this, type] { m_callBack->OnUpgradeBtnEvent(type); }});
  };
  on("Btn_Player", UpgradeSelfBtnType::Player);
  on("Btn_Card", UpgradeSelfBtnType::Card);
  on("Btn_Rune", UpgradeSelfBtnType::Rune);
}

// --- In the arena.

void AfterBattleUIMgr::ShowRankWinLose(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
                                       bool win, Ref<RankResultInfo> rank) {
  Open(win ? "FieldSys/RankBattleWinPanel" : "FieldSys/RankBattleLosePanel");
  AddBtnMsg(m_panel, "Btn_Upgrade", {this, [this] { m_callBack->ShowUpgrade(); }});
  New<RankBattleWinLosePanel>(m_panel)->Show(myself, others, rank, win);
}
