#include "game/battle/results/RankBattleWinLosePanel.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/config/TI18N.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Heads.h"

RankBattleWinLosePanel::RankBattleWinLosePanel(Ref<GameObject> panel) : m_gameObject(panel) {
  VNCommonFunc::SetTexts(panel, {{"Label_Data", 1191}, {"Label_Upgrade", 1192}});
  VNCommonFunc::SetTexts(panel->Find("Box0"), {{"Label_Pre", 2482}});
}

void RankBattleWinLosePanel::Show(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
                                  const Ref<RankResultInfo>& rank, bool win) {
  ShowHead("RankHero0", myself);
  ShowHead("RankHero1", others);
  ShowRank(rank->RankNo, rank->RankChangeNo, win);
}

void RankBattleWinLosePanel::ShowHead(const char* name, const BattleResultHeadInfo& info) {
  auto box = m_gameObject->Find(name);
  box->FindComponent<TextureWidget>("Sprite_HeadIcon")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialByName(info.HeadIcon));
  box->FindComponent<Label>("Label_Name")->SetText(info.PlayerName);
  box->FindComponent<Label>("Label_Level")->SetText(ToText(info.Level));
  box->FindComponent<Label>("Label_BattleValue")->SetText(Str(TI18N::GetLang(1193), info.BattleValue));
}

// An unchanged rank is good news after a victory.
void RankBattleWinLosePanel::ShowRank(int no, int changeCount, bool win) {
  const Color better = {90 / 255.f, 1, 125 / 255.f, 1}, worse = {1, 58 / 255.f, 104 / 255.f, 1};
  bool isGood = changeCount > 0 || (changeCount == 0 && win);
  auto box = m_gameObject->Find("Box0");
  box->FindComponent<Label>("Label_Count")->SetText(ToText(no));
  box->FindComponent<Sprite>("Sprite_Change")->SetSpriteName(isGood ? "rising" : "falling");
  auto change = box->FindComponent<Label>("Label_AddCount");
  change->SetText(Str(std::abs(changeCount), ")"));
  change->SetColor(isGood ? better : worse);
  box->FindComponent<Label>("Label_Left")->SetColor(isGood ? better : worse);
}
