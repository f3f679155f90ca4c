#include "game/pvp/tournament/ConquerFightInfo.h"

#include "abi/CompetitionEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSys.h"
#include "game/pvp/tournament/ConquerSysUI.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/NormalCardHeadUI.h"
#include "game/ui/NormalPlayerHeadUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace VNCommonFunc;

namespace {

enum Title { OfRound = 1, OfSemiFinal = 2, OfFinal = 3 };

}  // namespace

// --- What both have.

ConquerFightRow::ConquerFightRow(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : m_callBack(callBack), gameObject(row) {}

void ConquerFightRow::Destroy() {
  m_callBack = nullptr;
  ::Destroy(std::exchange(gameObject, nullptr));
}

void ConquerFightRow::ShowTitle(int shown, const Text& text) {
  for (int title : {OfRound, OfSemiFinal, OfFinal}) Show(Str("Sprite_Title_", title).CStr(), title == shown);
  if (shown == OfRound) Widgets::SetText(gameObject, "Label_Title_1", text);
}

// --- A battle.

ConquerFightInfo::ConquerFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : ConquerFightRow(row, callBack) {
  auto list = row->Find("HeroFightList");
  for (int i = 0; i < 2 * heroesOfSide; ++i) {
    HeroInfoFightList[i] = list->Find(Str("HeroInfoFight_", i));
    auto head = HeroInfoFightList[i]->Find("NormalCardHead");
    NormalCardHeadList[i] = New<NormalCardHeadUI>(head);
    AddBtnMsg(head, {this, [this, i] {
                       CheckBattleFormation(i < heroesOfSide ? ConquerCardData->conqueror1_
                                                             : ConquerCardData->conqueror2_);
                     }});
  }
  AddBtnMsg(row, "Sprite_Box", {this, [this] { GetBox(); }});
  AddBtnMsg(row, "Sprite_Share", {this, [this] { Share(); }});
  for (const char* name : {"Sprite_Movie", "Sprite_Movie_1"})
    AddBtnMsg(row, name, {this, [this] { Movie(); }});
  SetTexts(row, {{"Label_Title_2", 3551}, {"Label_Title_3", 3552}, {"Label_BeiZhanZhong", 3553}});
}

bool ConquerFightInfo::IsBye() const {
  return ConquerCardData->conqueror2_ && ConquerCardData->conqueror2_->id_ < 1;
}
Text ConquerFightInfo::Record() const {
  return ConquerCardData->result_ ? ConquerCardData->result_->record_id_ : Text("");
}

void ConquerFightInfo::SetCardInfo(Ref<ConquerBattleInfo> data) {
  if (!data) return;
  gameObject->SetActive(true);
  ConquerCardData = data;
  Show("HeroFightList", true);
  Show("HeroApplyList", false);
  ShowPlayers();
  ShowHeroes();
  ShowState();
}

void ConquerFightInfo::ShowPlayers() {
  if (auto one = ConquerCardData->conqueror1_) {
    Widgets::SetText(gameObject, "Label_Name1", TextLayout::Literal(one->playerName_));
    Widgets::SetText(gameObject, "Label_Lv1", Str("Lv.", one->player_level_));
  }
  auto other = ConquerCardData->conqueror2_;
  if (!other) return;
  Widgets::SetText(gameObject, "Label_Name2", IsBye() ? Text("") : TextLayout::Literal(other->playerName_));
  Widgets::SetText(gameObject, "Label_Lv2", IsBye() ? Lang(3554) : Str("Lv.", other->player_level_));
}

// In the elimination one hero of each side fights, in the middle of its places.
void ConquerFightInfo::ShowHeroes() {
  bool isPeak = ConquerCardData->stage() != EConquerStage_Elimination;
  int round = ConquerCardData->round();
  if (round == EConquerPeakRound_2 || round == EConquerPeakRound_Final) {
    ShowTitle(round == EConquerPeakRound_2 ? OfSemiFinal : OfFinal);
  } else {
    ShowTitle(OfRound, ConquerSysUI::RoundName(round));
  }
  for (int i = 0; i < 2 * heroesOfSide; ++i) {
    bool isFirst = i < heroesOfSide;
    auto unit = isFirst ? ConquerCardData->unit1_ : ConquerCardData->unit2_;
    auto player = isFirst ? ConquerCardData->conqueror1_ : ConquerCardData->conqueror2_;
    int hero = i % heroesOfSide - (isPeak ? 0 : 1);
    bool isThere =
        unit && hero >= 0 && hero < (isPeak ? unit->cards_.Count() : std::min(unit->cards_.Count(), 1));
    HeroInfoFightList[i]->SetActive(isThere);
    if (isThere)
      NormalCardHeadList[i]->SetData(HeadOf(*unit->cards_[hero], player ? player->playerName_ : Text("")),
                                     true);
  }
}

void ConquerFightInfo::ShowState() {
  auto status = ConquerCardData->status();
  bool isPrepared = status == EConquerBattleStatus_Prepare, isGoing = status == EConquerBattleStatus_Battling,
       isOver = status == EConquerBattleStatus_Over;
  Show("Sprite_Going", isGoing);
  Show("Sprite_VS", isPrepared);
  Show("Sprite_Box", false);
  Show("Label_BeiZhanZhong", isPrepared && !IsBye());
  Show("Obj_Finish", isOver && !IsBye());
  Show("Sprite_Movie_1", isGoing && !IsBye());
  for (const char* mark : {"Sprite_status_1", "Sprite_status_2"}) Show(mark, false);
  if (!isOver) return;
  ShowBox();
  ShowMarks();
}

void ConquerFightInfo::ShowBox() {
  auto status = ConquerCardData->unit1_ ? ConquerCardData->unit1_->status_ : EConquerUnitStatus_Default;
  bool isTaken = !ConquerCardData->result_ || ConquerCardData->result_->drawed_reward_;
  bool isWaiting = !isTaken && status != EConquerUnitStatus_Default,
       isWon = status == EConquerUnitStatus_Victory;
  Show("Sprite_Box", isWaiting);
  Show("Sprite_VS", !isWaiting);
  if (!isWaiting) return Widgets::SetText(gameObject, "Label_Time", "");
  gameObject->FindComponent<Sprite>("Sprite_Box")->SetSpriteName(isWon ? "box3" : "box1");
  Widgets::SetText(gameObject, "Label_Box", Lang(isWon ? 3555 : 3556));
}

// Each beside the first hero of its side.
void ConquerFightInfo::ShowMarks() {
  bool isPeak = ConquerCardData->stage() != EConquerStage_Elimination;
  auto show = [this](const char* name, const Ref<ConquerBattleUnit>& unit, float x) {
    auto mark = gameObject->FindComponent<Sprite>(name);
    mark->Owner()->SetLocalPosition({x, 0, 0});
    ShowOutcome(mark, unit ? unit->status_ : EConquerUnitStatus_Default);
  };
  show("Sprite_status_1", ConquerCardData->unit1_, isPeak ? -380 : -276);
  show("Sprite_status_2", IsBye() ? nullptr : ConquerCardData->unit2_, isPeak ? 53 : 152);
}

void ConquerFightInfo::SetTime(std::int64_t time) {
  bool isPrepared = ConquerCardData && ConquerCardData->status() == EConquerBattleStatus_Prepare;
  Widgets::SetText(gameObject, "Label_Time", isPrepared ? PubMethod::Span(time) : Text(""));
}

void ConquerFightInfo::GetBox() {
  m_callBack->GetBox(ConquerCardData->ID());
}
void ConquerFightInfo::Share() {
  if (Record().IsEmpty()) return Toast(3557);
  m_callBack->ShareUI(ConquerCardData->ID());
}
void ConquerFightInfo::Movie() {
  if (Record().IsEmpty()) return Toast(3558);
  ConquerSys::ShowAgain(Record());
}
void ConquerFightInfo::CheckBattleFormation(const Ref<ConquerorInfo>& player) {
  if (player && player->id_ > 0) ConquerSystem::sendGetConquerorMessage(player->id_);
}

// --- The first battle during the sign-up.

ConquerApplyFightInfo::ConquerApplyFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : ConquerFightRow(row, callBack),
      m_cardHead(New<NormalCardHeadUI>(row->Find("HeroApplyList")->Find("NormalCardHead"))) {
  SetTexts(
      row,
      {{"Label_Title_2", 3546}, {"Label_Title_3", 3547}, {"Label_BeiZhanZhong", 3548}, {"Label_Box", 3549}});
}

void ConquerApplyFightInfo::SetCardInfo(const SConquerCardInfo& data) {
  auto player = PubMethod::GetLocalPlayerHead();
  m_cardHead->SetData(HeadOf(data, player->PlayerName), true);
  ShowTitle(OfRound, Lang(3550));
  Widgets::SetText(gameObject, "Label_Name1", TextLayout::Literal(player->PlayerName));
  Widgets::SetText(gameObject, "Label_Lv1", Str("Lv.", player->Level));
  Widgets::SetText(gameObject, "Label_Name2", "未定");
  Widgets::SetText(gameObject, "Label_Lv2", "");
  Widgets::SetText(gameObject, "Label_Time", "");
  Show("HeroApplyList", true);
  Show("Sprite_VS", true);
  for (const char* name : {"HeroFightList", "Sprite_Going", "Label_BeiZhanZhong", "Obj_Finish",
                           "Sprite_Movie_1", "Sprite_Box", "Sprite_status_1", "Sprite_status_2"}) {
    Show(name, false);
  }
}

void ConquerApplyFightInfo::SetTime(std::int64_t time) {
  Widgets::SetText(gameObject, "Label_Time", PubMethod::Span(time));
}
