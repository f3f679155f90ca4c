#include "game/activities/lots/SortitionSysUI.h"

#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/LotteryData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int digits = 5;
constexpr float secondsForDigit = 0.45f;

int DigitOf(int number, int index) {  // from the left
  for (int i = index; i < digits - 1; ++i) number /= 10;
  return number % 10;
}

}  // namespace

void SortitionPrizeRow::Show(const ::Text& place, const Ref<PlayerReward>& reward) {
  GetComponentByName<Label>(m_row, "Label_Place")->SetText(place);
  m_rewards.Show(List<Ref<PlayerReward>>{reward});
}

SortitionSysUI::SortitionSysUI(SortitionSys* owner)
    : m_owner(owner),
      m_root(PubMethod::GetInstanceGObyPath("SortitionSys/SortitionSys",
                                            VornCore::GetIntance()->GetUICameraGO())),
      m_prizes(m_root->Find("Prizes"), PubMethod::Template("SortitionSys/Prize")) {
  AddBtnMsg(m_root, "Btn_Exit", {this, [this](Ref<GameObject>) { m_owner->Exit(); }});
  AddBtnMsg(m_root, "Btn_CHM", {this, [](Ref<GameObject>) {
                                  NPCWordInstructionDialog::GetInstance()->ShowExplain("SortitionSysDes",
                                                                                       nullptr);
                                }});
  AddBtnMsg(m_root, "Btn_Sortition", {this, [this](Ref<GameObject>) {
                                        if (m_timer < 0) m_owner->ReqSortition();
                                      }});
  AddBtnMsg(m_root, "Btn_Restore", {this, [this](Ref<GameObject>) {
                                      if (m_timer < 0) m_owner->ReqRestore();
                                    }});
  SetTexts(m_root, {{"lb_ranking", 3106},
                    {"lb_Score", 3108},
                    {"Lb_DrainRestore", 3109},
                    {"Lb_DrainSortition", 3111},
                    {"lb_notyetExtracts", 3113},
                    {"lb_partyDes", 3114}});
  SetTexts(m_root->Find("Btn_Restore"), {{"Label", 3110}});
  SetTexts(m_root->Find("Btn_Sortition"), {{"Label", 3112}});
  ShowPrizes();
}

void SortitionSysUI::Destroy() {
  TimerHelper::KillTimer(std::exchange(m_timer, -1));
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void SortitionSysUI::SetText(const char* label, const ::Text& text) {
  GetComponentByName<Label>(m_root, label)->SetText(text);
}

void SortitionSysUI::Show(const SortitionSys::Lots& lots) {
  m_lots = lots;
  bool hasDrawn = lots.best > 0;
  m_root->Find("SortitionGrid")->SetActive(hasDrawn);
  m_root->Find("lb_notyetExtracts")->SetActive(!hasDrawn);
  SetText("lb_maxNum", hasDrawn ? Str(lots.best) : "-");
  SetText("lb_currScore", Str(lots.points));
  SetText("lb_rankingNum", lots.place < 1 ? Lang(3115) : Str(lots.place));
  for (int i = 0; i < digits; ++i) {
    int digit = DigitOf(lots.current, i);
    GetComponentByName<Sprite>(m_root, Str("spt_currNum_0", i + 1))->SetSpriteName(Str("cat_txt_", digit));
    m_root->Find(Str("spt_luck_0", i + 1))->SetActive(hasDrawn && digit == lots.luckyDigit);
  }
}

// --- A draw: digit after digit, then what they bring.

void SortitionSysUI::ShowDraw(const SortitionSys::Lots& lots) {
  Show(lots);
  for (int i = 1; i <= digits; ++i) {
    GetComponentByName<Sprite>(m_root, Str("spt_currNum_0", i))->SetSpriteName("question");
    m_root->Find(Str("spt_luck_0", i))->SetActive(false);
  }
  m_turned = 0;
  m_timer = TimerHelper::SetTimer({this, &SortitionSysUI::TurnNext}, secondsForDigit);
}

void SortitionSysUI::TurnNext() {
  if (m_turned < digits) {
    int digit = DigitOf(m_lots.current, m_turned++);
    GetComponentByName<Sprite>(m_root, Str("spt_currNum_0", m_turned))->SetSpriteName(Str("cat_txt_", digit));
    m_root->Find(Str("spt_luck_0", m_turned))->SetActive(digit == m_lots.luckyDigit);
    m_timer = TimerHelper::SetTimer({this, &SortitionSysUI::TurnNext}, secondsForDigit);
    return;
  }
  m_timer = -1;
  auto reward = m_lots.hits > 0 ? getPrayLotsHitReward(m_lots.hits) : nullptr;
  if (reward)
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(PubMethod::GetItemNormalData(reward), true, nullptr);
}

// --- The others, and the prizes of the places.

void SortitionSysUI::ShowRanking(int luckyDigit, const SortitionSys::Ranking& ranking) {
  GetComponentByName<Sprite>(m_root, "spt_luckNum")->SetSpriteName(Str("cat_txt_", luckyDigit));
  constexpr int shown = 3;
  for (int i = 0; i < shown; ++i) {
    auto row = m_root->Find(Str("Rank", i));
    row->SetActive(i < ranking.Count());
    if (i >= ranking.Count()) continue;
    int value = ranking[i]->m_RankValue;
    GetComponentByName<Label>(row, "lb_rankNames")->SetText(ranking[i]->m_PlayerName);
    GetComponentByName<Label>(row, "lb_rankValus")->SetText(value > 0 ? Str(value) : Lang(3116));
  }
}

void SortitionSysUI::ShowPrizes() {
  constexpr int ofPlaces = 1;
  constexpr int medals[] = {3118, 3119, 3120};
  m_prizes.Show(getPrayLotsRankCell(ofPlaces),
                [&](SortitionPrizeRow& row, const Ref<SPrayLotsRankAward>& prize) {
                  auto reward = New<PlayerReward>();
                  reward->reward_type_ = prize->m_RewardType;
                  reward->reward_id_ = prize->m_RewardID;
                  reward->reward_count_ = static_cast<float>(prize->m_RewardCount);
                  int place = prize->m_RankBgn;
                  bool isOne = place == prize->m_RankEnd && place >= 1 && place <= 3;
                  row.Show(isOne ? Lang(medals[place - 1]) : Lang(3117, {place, prize->m_RankEnd}), reward);
                });
  SetText("lb_rortitionCost", Str(getGlobalVar("GV_PrayLotsCostScore")));
  SetText("lb_restoreCost", Str(getGlobalVar("GV_PrayLotsCostScore_Restore")));
}

void SortitionSysUI::ShowTime(int secondsLeft) {
  ShowTimeLeft(m_root, "lb_leftPartyTime", secondsLeft);
}
