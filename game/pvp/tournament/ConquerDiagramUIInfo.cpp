/*
 * Draws the tree of the last eight and, on a second page, the list of the player's own battles.
 * SetInfo shows the running tournament and SetInfoDiagram_Review the whole of one; both let LayOut
 * choose the visible parts, then Fill clears everything and puts in the results round by round.
 * Fill works through helpers that take the fixed numbers of battles, places and lines. A click on
 * a battle leads to Movie, which finds the record in the button's name. While prepare time is
 * left, a timer updates the clock and at its end calls SetInfo again.
 */
#include "game/pvp/tournament/ConquerDiagramUIInfo.h"

#include "abi/CompetitionEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/pvp/tournament/ConquerFightInfo.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSys.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using GameClient::game_client_;

namespace {

// Places 0 to 7 are the quarter-finals', 8 and 9 those of the finalists, 10 the champion's; battles 0 to 3, 4
// and 5, and 6 go with them. Lines 0 to 7 lead on from the quarter-finals, 8 to 11 from the semi-finals, 12
// and 13 to the champion. A battle's button has the name of its record.
constexpr int places = 11, lines = 14, matches = 7, titles = 4, finalist = 8, champion = 10, semiFinal = 4,
              final = 6, semiFinalLine = 8, finalLine = 12;
// The name of a button without a record. Movie compares with it, so it must differ from the id of
// a real record.
constexpr const char* noRecord = "**";

}  // namespace

// --- A place.

DiagramPlayerInfo::DiagramPlayerInfo(Ref<GameObject> box) : m_gameObject(box) {
  AddBtnMsg(box, "Sprite_BackGroundQuality", {this, &DiagramPlayerInfo::OnClickHero});
}

void DiagramPlayerInfo::SetPlayerInfo(Ref<ConquerorInfo> data, EConquerUnitStatus status) {
  m_SConquerorInfo = data;
  auto write = [this](const char* name, const Text& text) { Widgets::SetText(m_gameObject, name, text); };
  m_gameObject->Find("Sprite_null")->SetActive(!data);
  m_gameObject->Find("Texture_LeadIcon")->SetActive(data != nullptr);
  m_gameObject->Find("Sprite_Self")->SetActive(data && data->id_ == GameClient::getPlayerDBId());
  write("Label_LeadName", data ? TextLayout::Literal(data->playerName_) : Text(""));
  write("Label_ZhanLi", data ? Str(data->player_fight_) : Text(""));
  ShowOutcome(m_gameObject->FindComponent<Sprite>("Sprite_Type"), data ? status : EConquerUnitStatus_Default);
  if (data) {
    ShowPortrait(m_gameObject, data->head_icon_id_);
  } else {
    m_gameObject->FindComponent<Sprite>("Sprite_BackGroundQuality")->SetSpriteName("protagonist_pve_1");
  }
}

void DiagramPlayerInfo::OnClickHero(Ref<GameObject>) {
  if (m_SConquerorInfo && m_SConquerorInfo->id_ > 0)
    ConquerSystem::sendGetConquerorMessage(m_SConquerorInfo->id_);
}

// --- The diagram.

ConquerDiagramUIInfo::ConquerDiagramUIInfo(Ref<GameObject> panel, Ref<IConquerSys> callBack)
    : m_gameObject(panel), m_callBack(callBack) {
  // The position in the list equals the number in the name, and SetDiagramPlayerInfo relies on it
  // as its index.
  for (int i = 0; i < places; ++i)
    m_diagramPlayerInfoList.Add(New<DiagramPlayerInfo>(panel->Find(Str("HeroInfo_", i))));
  for (int i = 0; i < matches; ++i) {
    m_btnCheckList.Add(panel->Find(Str("Btn_Check_", i)));
    AddBtnMsg(m_btnCheckList[i], {this, &ConquerDiagramUIInfo::Movie});
  }
  AddBtnMsg(panel, "Btn_Page_0", {this, [this] { SetInfoMyDiagram_Review(); }});
  AddBtnMsg(panel, "Btn_Page_1", {this, [this] { SetInfoDiagram_Review(); }});
}

void ConquerDiagramUIInfo::ShowAll(const char* name, int from, int count, bool isShown) {
  for (int i = from; i < from + count; ++i) Show(Str(name, i).CStr(), isShown);
}
// Alone, a title stands in the middle.
void ConquerDiagramUIInfo::ShowTimeMark(bool isShown) {
  constexpr float besideTime = -84;
  Show("Sprite_TimeBG", isShown);
  for (int i = 0; i < titles; ++i)
    m_gameObject->Find(Str("Label_Title_", i))->SetLocalPosition({isShown ? besideTime : 0, 0, 0});
}
void ConquerDiagramUIInfo::ShowPage(bool isDiagram) {
  Show("Obj_0", !isDiagram);
  Show("Obj_1", isDiagram);
  m_gameObject->SetActive(true);
}
bool ConquerDiagramUIInfo::ShowsOwnFights() const {
  // False as well while the whole panel is hidden, so opening the panel again counts as a fresh
  // view.
  return m_gameObject->Find("Obj_0")->IsActiveInHierarchy();
}

void ConquerDiagramUIInfo::SetInfo() {
  auto tournament = game_client_->conquer_system_;
  // Stopped first, since SetInfo may run while an earlier timer is still going.
  m_DiagramUI_MatchTimeTimeId.Stop();
  Widgets::SetText(m_gameObject, "Label_Time", "");
  for (const char* name : {"Btn_Page_0", "Btn_Page_1", "Label_Title_3"}) Show(name, false);
  bool isPrepared = tournament->getPrepareTime()->Left() > 0;
  ShowTimeMark(isPrepared);
  LayOut(tournament->peak_info_->round_);
  Fill(tournament->getRound());
  ShowPage(true);
  if (!isPrepared) return;
  m_DiagramUI_MatchTimeTimeId =
      TimerHelper::SetRepeatTimer({this, &ConquerDiagramUIInfo::RefreshMatchTime_Diagram}, 1);
}

void ConquerDiagramUIInfo::RefreshMatchTime_Diagram() {
  std::int64_t left = game_client_->conquer_system_->getPrepareTime()->Left();
  if (!left) {
    m_DiagramUI_MatchTimeTimeId.Stop();
    // SetInfo finds no time left now, so the titles move back to the middle and no new timer
    // starts. A hidden panel is left alone, as ShowPage would bring it into view.
    if (m_gameObject->IsActiveInHierarchy()) SetInfo();
    return;
  }
  Widgets::SetText(m_gameObject, "Label_Time", PubMethod::Span(left));
}

void ConquerDiagramUIInfo::ShowReview() {
  // Both pages note themselves in m_isAtOwnFights as they open, and this reads it back; unless
  // both conditions hold, the diagram comes first.
  bool isBack = m_isAtOwnFights.IsAsLeft() && m_isAtOwnFights;
  isBack ? SetInfoMyDiagram_Review() : SetInfoDiagram_Review();
}

void ConquerDiagramUIInfo::SetInfoDiagram_Review() {
  m_isAtOwnFights = false;
  auto tournament = game_client_->conquer_system_;
  m_DiagramUI_MatchTimeTimeId.Stop();
  Widgets::SetText(m_gameObject, "Label_Time", "");
  Show("Btn_Page_0", tournament->getElimBattles().Count() > 0);
  for (const char* name : {"Btn_Page_1", "Label_Title_3"}) Show(name, false);
  ShowTimeMark(false);
  LayOut(tournament->peak_info_->round_);
  // The last round, so that none of Fill's checks holds results back; LayOut above still goes by
  // the round that was reached.
  Fill(EConquerPeakRound_Final);
  ShowPage(true);
}

void ConquerDiagramUIInfo::LayOut(int round) {
  bool isQuarter = round == EConquerPeakRound_4, isSemi = round == EConquerPeakRound_2,
       isFinal = !isQuarter && !isSemi;
  Show("Label_Title_0", isQuarter);
  Show("Label_Title_1", isSemi);
  Show("Label_Title_2", isFinal);
  Show("Obj_Xian", !isQuarter);
  Show("Sprite_GuanJun", !isQuarter);
  ShowAll("HeroInfo_", finalist, 2, !isQuarter);
  ShowAll("HeroInfo_", champion, 1, !isQuarter);
}

// What isn't decided yet has neither winner nor line.
void ConquerDiagramUIInfo::Fill(int round) {
  auto peak = game_client_->conquer_system_->peak_info_;
  // Cleared first because the loops below only touch what the lists hold, and old results would
  // stay in view elsewhere. The rounds need rising values, as each part is let through by >= or <.
  ShowAll("Sprite_Yellow_", 0, lines, false);
  for (const auto& place : m_diagramPlayerInfoList) place->SetPlayerInfo(nullptr, EConquerUnitStatus_Default);
  for (int i = 0; i < matches; ++i) SetMatch(i, *New<SConquerPeakClasliInfo>());
  for (int i = 0; i < peak->clasli_4_.Count() && round >= EConquerPeakRound_4; ++i) {
    const SConquerPeakClasliInfo& match = *peak->clasli_4_[i];
    SetMatch(i, match);
    SetDiagramPlayerInfo(match.conquerorID_1_, match.winner_id_, 2 * i);
    SetDiagramPlayerInfo(match.conquerorID_2_, match.winner_id_, 2 * i + 1);
    SetYellowListInfo(match.conquerorID_1_, match.winner_id_, 2 * i);
    SetYellowListInfo(match.conquerorID_2_, match.winner_id_, 2 * i + 1);
  }
  for (int i = 0; i < peak->clasli_2_.Count() && round >= EConquerPeakRound_2; ++i) {
    const SConquerPeakClasliInfo& match = *peak->clasli_2_[i];
    SetMatch(semiFinal + i, match);
    SetDiagramPlayerInfo(match.winner_id_, 0, finalist + i);  // the final is still to come
    SetYellowListInfo(match.conquerorID_1_, match.winner_id_, semiFinalLine + 2 * i);
    SetYellowListInfo(match.conquerorID_2_, match.winner_id_, semiFinalLine + 2 * i + 1);
    if (match.winner_id_ > 0) continue;
    if (match.conquerorID_1_ < 1) {
      ShowAll("Sprite_Yellow_", 4 * i, 2, false);
    } else if (match.conquerorID_2_ < 1) {
      ShowAll("Sprite_Yellow_", 4 * i + 2, 2, false);
    }
  }
  if (round < EConquerPeakRound_Final) return;
  SetMatch(final, *peak->clasli_final_);
  SetDiagramPlayerInfo(peak->top1_, peak->top1_, champion);
  // The loop above has put the finalists in their places without an outcome. Once there is a
  // champion they are set again, now as winner and loser; until then they stay as they are.
  for (int i = 0; i < peak->clasli_2_.Count() && peak->top1_ > 0; ++i) {
    SetDiagramPlayerInfo(peak->clasli_2_[i]->winner_id_, peak->top1_, finalist + i);
    SetYellowListInfo(peak->clasli_2_[i]->winner_id_, peak->top1_, finalLine + i);
  }
}

void ConquerDiagramUIInfo::SetMatch(int index, const SConquerPeakClasliInfo& match) {
  bool isRecorded = !match.record_id_.IsEmpty();
  m_btnCheckList[index]->SetActive(isRecorded);
  // Movie gets nothing but the clicked button, so the name has to carry the id of the record.
  m_btnCheckList[index]->SetName(isRecorded ? match.record_id_ : Text(noRecord));
}

void ConquerDiagramUIInfo::SetDiagramPlayerInfo(std::int64_t id, std::int64_t winnerId, int index) {
  if (index < 0 || index >= places) return;
  auto player = id > 0 ? game_client_->conquer_system_->peak_info_->conquerors_.Find(id) : nullptr;
  // With winner 7, id 7 is a victory and id 9 a defeat; winner 0 leaves both without an outcome.
  // An id that isn't among the conquerors empties the place.
  auto status = !player || winnerId < 1 ? EConquerUnitStatus_Default
                : id == winnerId        ? EConquerUnitStatus_Victory
                                        : EConquerUnitStatus_Defeat;
  m_diagramPlayerInfoList[index]->SetPlayerInfo(player, status);
}

void ConquerDiagramUIInfo::SetYellowListInfo(std::int64_t id, std::int64_t winnerId, int index) {
  // The test of id keeps the line dark where a missing player and a missing winner are both 0 and
  // would be equal.
  if (index >= 0 && index < lines) ShowAll("Sprite_Yellow_", index, 1, id > 0 && id == winnerId);
}

void ConquerDiagramUIInfo::Movie(Ref<GameObject> match) {
  if (match->Name() == noRecord) return Toast(3566);  // "There is no record of this battle"
  ConquerSys::ShowAgain(match->Name());
}

// --- The player's own battles of the last time, the latest first.

void ConquerDiagramUIInfo::SetInfoMyDiagram_Review() {
  m_isAtOwnFights = true;
  auto tournament = game_client_->conquer_system_;
  for (const char* name : {"Btn_Page_0", "Label_Title_0", "Label_Title_1", "Label_Title_2"})
    Show(name, false);
  ShowTimeMark(false);
  for (const char* name : {"Btn_Page_1", "Label_Title_3"}) Show(name, true);
  Widgets::SetText(m_gameObject, "Label_Time", "");
  // "Rank: {0}"
  Widgets::SetText(m_gameObject, "Label_PaiMing", Lang(3563, {tournament->rank_info_->sort_index}));
  if (tournament->getStage() != EConquerStage_Idle && tournament->getStage() != EConquerStage_Join) return;
  // Rows are kept and used again; those left from a longer list would otherwise stay in sight.
  for (const auto& fight : m_ConquerFightInfoList) fight->Row()->SetActive(false);
  auto list = m_gameObject->Find("FightList");
  auto battles = tournament->getElimBattles();
  // The elimination comes first, then the later rounds, so the loop from the end begins with the
  // latest. Of five battles, battle 4 gets row 0 and battle 0 gets row 4.
  battles.AddRange(tournament->getPeakBattles());
  int shown = 0, wins = 0, losses = 0, score = 0;
  for (int i = battles.Count() - 1; i >= 0; --i, ++shown) {
    if (shown == m_ConquerFightInfoList.Count()) {
      auto row = PubMethod::GetInstanceGObyPath("ConquerSys/ConquerSysFighrItem", list);
      m_ConquerFightInfoList.Add(New<ConquerFightInfo>(row, m_callBack));
    }
    m_ConquerFightInfoList[shown]->SetCardInfo(battles[i]);
    // A battle that isn't over has its row but counts neither as won nor as lost, and adds no
    // score.
    if (battles[i]->status() != EConquerBattleStatus_Over) continue;
    bool isWon = battles[i]->unit1_ && battles[i]->unit1_->status_ == EConquerUnitStatus_Victory;
    ++(isWon ? wins : losses);
    if (battles[i]->result_) score += battles[i]->result_->score_;
  }
  Widgets::SetText(m_gameObject, "Label_ZhanKuang", Lang(3564, {wins, losses}));  // "Record: {0} won /..."
  Widgets::SetText(m_gameObject, "Label_JiFen", Lang(3565, {score}));             // "Total score: {0}"
  if (ShowsOwnFights()) return;  // one of them has given its reward
  ShowPage(false);
  list->Get<Layout>()->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}
