/*
 * Fills the rows of the battle list: a drawn battle with its players, heroes and outcome, or a
 * placeholder for the first battle during the sign-up. A drawn row keeps the record it is given
 * and redraws itself from it, players first, then heroes, then state. Its buttons read that same
 * record when they are touched, so a row can be handed another battle without wiring it again.
 * SetCardInfo therefore has to come before any touch or SetTime. Rewards and sharing go on to the
 * callback, while replays and line-ups are asked for directly.
 */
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
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace VNCommonFunc;

namespace {

// The values are also the digits at the end of the scene objects' names, Sprite_Title_1 to
// Sprite_Title_3, so they can't be renumbered alone.
enum Title { OfRound = 1, OfSemiFinal = 2, OfFinal = 3 };

}  // namespace

// --- What both have.

ConquerFightRow::ConquerFightRow(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : m_callBack(callBack), gameObject(row) {}

// The member is emptied before the object is destroyed, so Row() gives null afterwards and not an
// object that is gone.
void ConquerFightRow::Destroy() {
  m_callBack = nullptr;
  ::Destroy(std::exchange(gameObject, nullptr));
}

// One of the three titles is left active. The text matters just for the round's title; for the
// other two it is ignored.
void ConquerFightRow::ShowTitle(int shown, const Text& text) {
  for (int title : {OfRound, OfSemiFinal, OfFinal}) Show(Str("Sprite_Title_", title).CStr(), title == shown);
  if (shown == OfRound) Widgets::SetText(gameObject, "Label_Title_1", text);
}

// --- A battle.

ConquerFightInfo::ConquerFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : ConquerFightRow(row, callBack) {
  auto list = row->Find("HeroFightList");
  // Places 0 to 2 belong to the first player and 3 to 5 to the second; ShowHeroes divides them in
  // the same way.
  for (int i = 0; i < 2 * heroesOfSide; ++i) {
    m_heroInfoFightList[i] = list->Find(Str("HeroInfoFight_", i));
    auto head = m_heroInfoFightList[i]->Find("NormalCardHead");
    m_normalCardHeadList[i] = New<NormalCardHeadUI>(head);
    // The player is looked up at the touch, not now, because no battle is known yet while the row
    // is built.
    AddBtnMsg(head, {this, [this, i] {
                       CheckBattleFormation(i < heroesOfSide ? m_conquerCardData->conqueror1_
                                                             : m_conquerCardData->conqueror2_);
                     }});
  }
  AddBtnMsg(row, "Sprite_Box", {this, [this] { GetBox(); }});
  AddBtnMsg(row, "Sprite_Share", {this, [this] { Share(); }});
  for (const char* name : {"Sprite_Movie", "Sprite_Movie_1"})
    AddBtnMsg(row, name, {this, [this] { Movie(); }});
}

// A bye is a second entrant that exists with an id below 1. An entrant that is missing altogether
// doesn't count as one.
bool ConquerFightInfo::IsBye() const {
  return m_conquerCardData->conqueror2_ && m_conquerCardData->conqueror2_->id_ < 1;
}
// Empty when there is no result yet; Share and Movie take that as "nothing to show".
Text ConquerFightInfo::Record() const {
  return m_conquerCardData->result_ ? m_conquerCardData->result_->record_id_ : Text("");
}

// Without data the row stays as it was. The record has to be stored before the three Show methods
// run, since they read nothing else.
void ConquerFightInfo::SetCardInfo(Ref<ConquerBattleInfo> data) {
  if (!data) return;
  gameObject->SetActive(true);
  m_conquerCardData = data;
  Show("HeroFightList", true);
  Show("HeroApplyList", false);
  ShowPlayers();
  ShowHeroes();
  ShowState();
}

void ConquerFightInfo::ShowPlayers() {
  if (auto one = m_conquerCardData->conqueror1_) {
    Widgets::SetText(gameObject, "Label_Name1", TextLayout::Literal(one->playerName_));
    Widgets::SetText(gameObject, "Label_Lv1", Str("Lv.", one->player_level_));
  }
  // With no second entrant the labels on that side keep what they had; a bye, in contrast, clears
  // the name and says so in place of the level.
  auto other = m_conquerCardData->conqueror2_;
  if (!other) return;
  Widgets::SetText(gameObject, "Label_Name2", IsBye() ? Text("") : TextLayout::Literal(other->playerName_));
  // "A bye"
  Widgets::SetText(gameObject, "Label_Lv2", IsBye() ? Lang(3554) : Str("Lv.", other->player_level_));
}

// In the elimination one hero of each side fights, in the middle of its places.
void ConquerFightInfo::ShowHeroes() {
  // Every stage but the elimination is drawn with full sides of three.
  bool isPeak = m_conquerCardData->stage() != EConquerStage_Elimination;
  int round = m_conquerCardData->round();
  // The semi-final and the final have titles of their own; any other round is named by text.
  if (round == EConquerPeakRound_2 || round == EConquerPeakRound_Final) {
    ShowTitle(round == EConquerPeakRound_2 ? OfSemiFinal : OfFinal);
  } else {
    ShowTitle(OfRound, ConquerSysUI::RoundName(round));
  }
  for (int i = 0; i < 2 * heroesOfSide; ++i) {
    bool isFirst = i < heroesOfSide;
    auto unit = isFirst ? m_conquerCardData->unit1_ : m_conquerCardData->unit2_;
    auto player = isFirst ? m_conquerCardData->conqueror1_ : m_conquerCardData->conqueror2_;
    // Index of the hero within its side. In the elimination it is shifted by one: places 0, 1, 2
    // give -1, 0, 1, and as at most one card counts there, just the middle place is filled.
    // Otherwise place 4 gives 4 % 3 = 1, the second hero of the second player.
    int hero = i % heroesOfSide - (isPeak ? 0 : 1);
    bool isThere =
        unit && hero >= 0 && hero < (isPeak ? unit->cards_.Count() : std::min(unit->cards_.Count(), 1));
    // Places without a hero are hidden, which also covers a side that is missing or has fewer
    // cards than places.
    m_heroInfoFightList[i]->SetActive(isThere);
    if (isThere)
      m_normalCardHeadList[i]->SetData(HeadOf(*unit->cards_[hero], player ? player->playerName_ : Text("")),
                                       true);
  }
}

// Sets everything that depends on the status, first for a battle that isn't over. When it is over,
// ShowBox and ShowMarks then correct what was hidden here, so they must stay last.
void ConquerFightInfo::ShowState() {
  auto status = m_conquerCardData->status();
  bool isPrepared = status == EConquerBattleStatus_Prepare, isGoing = status == EConquerBattleStatus_Battling,
       isOver = status == EConquerBattleStatus_Over;
  Show("Sprite_Going", isGoing);
  Show("Sprite_VS", isPrepared);
  // Hidden first because the row may still show the box and marks of the battle it held before.
  Show("Sprite_Box", false);
  Show("Label_BeiZhanZhong", isPrepared && !IsBye());
  Show("Obj_Finish", isOver && !IsBye());
  Show("Sprite_Movie_1", isGoing && !IsBye());
  for (const char* mark : {"Sprite_status_1", "Sprite_status_2"}) Show(mark, false);
  if (!isOver) return;
  ShowBox();
  ShowMarks();
}

// Decides by the first player's side, since the result is told from his view. A box waits if there
// is a result, its reward isn't drawn and the side's status is decided. A missing result counts as
// taken, so no box appears without one.
void ConquerFightInfo::ShowBox() {
  auto status = m_conquerCardData->unit1_ ? m_conquerCardData->unit1_->status_ : EConquerUnitStatus_Default;
  bool isTaken = !m_conquerCardData->result_ || m_conquerCardData->result_->drawed_reward_;
  bool isWaiting = !isTaken && status != EConquerUnitStatus_Default,
       isWon = status == EConquerUnitStatus_Victory;
  Show("Sprite_Box", isWaiting);
  // The box and the "VS" share the middle of the row. ShowState has hidden the "VS" for a finished
  // battle, and it comes back here when no box waits.
  Show("Sprite_VS", !isWaiting);
  if (!isWaiting) return Widgets::SetText(gameObject, "Label_Time", "");
  // A victory gives box3 with text 3555; any other decided status gives box1 with text 3556.
  gameObject->FindComponent<Sprite>("Sprite_Box")->SetSpriteName(isWon ? "box3" : "box1");
  Widgets::SetText(gameObject, "Label_Box", Lang(isWon ? 3555 : 3556));
}

// Each beside the first hero of its side.
void ConquerFightInfo::ShowMarks() {
  // The elimination leaves the first place of each side empty, so the marks move right with the
  // hero: from -380 to -276 on the first side, from 53 to 152 on the second.
  bool isPeak = m_conquerCardData->stage() != EConquerStage_Elimination;
  auto show = [this](const char* name, const Ref<ConquerBattleUnit>& unit, float x) {
    auto mark = gameObject->FindComponent<Sprite>(name);
    mark->Owner()->SetLocalPosition({x, 0, 0});
    ShowOutcome(mark, unit ? unit->status_ : EConquerUnitStatus_Default);
  };
  show("Sprite_status_1", m_conquerCardData->unit1_, isPeak ? -380 : -276);
  // A bye has no outcome of its own: null becomes the default status, and ShowOutcome hides the
  // mark.
  show("Sprite_status_2", IsBye() ? nullptr : m_conquerCardData->unit2_, isPeak ? 53 : 152);
}

// May be called before any battle is set. Outside the preparation the label is cleared, whatever
// time is given.
void ConquerFightInfo::SetTime(std::int64_t time) {
  bool isPrepared = m_conquerCardData && m_conquerCardData->status() == EConquerBattleStatus_Prepare;
  Widgets::SetText(gameObject, "Label_Time", isPrepared ? PubMethod::Span(time) : Text(""));
}

void ConquerFightInfo::GetBox() {
  m_callBack->GetBox(m_conquerCardData->ID());
}
void ConquerFightInfo::Share() {
  if (Record().IsEmpty()) return Toast(3557);  // "There is no record to share"
  m_callBack->ShareUI(m_conquerCardData->ID());
}
// Goes straight to the static replay call and not through the callback, as the record's name is
// all it needs.
void ConquerFightInfo::Movie() {
  if (Record().IsEmpty()) return Toast(3558);  // "This battle can't be replayed"
  ConquerSys::ShowAgain(Record());
}
// The id is tested because a bye is an entrant too, but has no line-up that could be asked for.
void ConquerFightInfo::CheckBattleFormation(const Ref<ConquerorInfo>& player) {
  if (player && player->id_ > 0) ConquerSystem::sendGetConquerorMessage(player->id_);
}

// --- The first battle during the sign-up.

ConquerApplyFightInfo::ConquerApplyFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack)
    : ConquerFightRow(row, callBack),
      m_cardHead(New<NormalCardHeadUI>(row->Find("HeroApplyList")->Find("NormalCardHead"))) {}

// Draws the player's own side from the local player, with the entered hero given by the caller.
// The opponent stays undecided, so his level is blank.
void ConquerApplyFightInfo::SetCardInfo(const SConquerCardInfo& data) {
  auto player = PubMethod::GetLocalPlayerHead();
  m_cardHead->SetData(HeadOf(data, player->PlayerName), true);
  ShowTitle(OfRound, Lang(3550));  // "Round 1"
  Widgets::SetText(gameObject, "Label_Name1", TextLayout::Literal(player->PlayerName));
  Widgets::SetText(gameObject, "Label_Lv1", Str("Lv.", player->Level));
  Widgets::SetText(gameObject, "Label_Name2", "未定");
  Widgets::SetText(gameObject, "Label_Lv2", "");
  // The time is blanked too, so SetTime has to follow this call.
  Widgets::SetText(gameObject, "Label_Time", "");
  Show("HeroApplyList", true);
  Show("Sprite_VS", true);
  // These belong to a drawn battle and are switched off by name, because both kinds of row use the
  // same names for their parts.
  for (const char* name : {"HeroFightList", "Sprite_Going", "Label_BeiZhanZhong", "Obj_Finish",
                           "Sprite_Movie_1", "Sprite_Box", "Sprite_status_1", "Sprite_status_2"}) {
    Show(name, false);
  }
}

// Unlike a drawn row, this one has no status to test and shows whatever time it gets.
void ConquerApplyFightInfo::SetTime(std::int64_t time) {
  Widgets::SetText(gameObject, "Label_Time", PubMethod::Span(time));
}
