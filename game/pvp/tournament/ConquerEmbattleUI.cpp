/*
 * Shows a line-up in one of two windows, for the elimination or for the final. ConquerEmbattleUI
 * does the common work: Show picks the cards, fills the places and then either starts the
 * countdown for the player's own line-up or writes how somebody else did. The derived classes
 * supply the texts, the way back, the cards that count and whether each hero shows an outcome.
 * Drags, clicks and saving are passed on to m_callBack.
 */
#include "game/pvp/tournament/ConquerEmbattleUI.h"

#include "abi/CompetitionEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/Client.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/ReplaceFashionList.h"

using namespace VNCommonFunc;
using GameClient::game_client_;

// --- A hero's place.

EmbattleHeroCardInfo::EmbattleHeroCardInfo(Ref<GameObject> panel)
    : m_gameObject(panel), m_cardHead(New<NormalCardHeadUI>(panel->Find("NormalCardHead"))) {}

void EmbattleHeroCardInfo::SetCardInfo(Ref<SConquerCardInfo> data, const Text& player, bool showsOutcome) {
  m_gameObject->Find("NormalCardHead")->SetActive(data != nullptr);
  m_gameObject->Find("Normal")->SetActive(!data);
  m_gameObject->Find("Power")->SetActive(data != nullptr);
  ShowOutcome(m_gameObject->FindComponent<Sprite>("Sprite_Type"),
              data && showsOutcome ? data->status_ : +EConquerUnitStatus_Default);
  Widgets::SetText(m_gameObject, "Label_ZhanLi", data ? Str(data->fight_ability_) : Text(""));
  // Without data the head keeps its old content, but it was hidden above.
  if (data) m_cardHead->SetData(HeadOf(*data, player), true);
}

// --- What both have.

ConquerEmbattleUI::ConquerEmbattleUI(Text path, Ref<IConquerSys> callBack, const Texts& texts)
    : UIBase(path), m_callBack(callBack), m_texts(texts) {
  auto list = m_root->Find("EmbattleList");
  // The children are counted but found by name, so they have to be numbered from 0 without a gap.
  for (int i = 0; i < list->ChildCount(); ++i)
    m_heroes.Add(New<EmbattleHeroCardInfo>(list->Find(Str("HeroInfo_", i))));
  replaceFashion = list->Add<ReplaceKnockoutEmbattleList>();
  // OnBackBtn has no body in this class, so it can't be called during construction; the lambda
  // calls it at the click, when the derived window exists.
  for (const char* name : {"Button_Back", "Btn_0"}) AddBtnMsg(m_root, name, {this, [this] { OnBackBtn(); }});
  AddBtnMsg(m_root, "Btn_1", {this, [this] { m_callBack->OnSaveEmbattleBtn(); }});
}

void ConquerEmbattleUI::Show(bool self, Ref<ConquerorInfo> conquerorInfo, Ref<ConquerFormation> formation) {
  if (!m_root) return;
  m_isSelf = self;
  replaceFashion->SetEnabled(self);
  // For the player's own line-up both other arguments may be null, as cards and name come from the
  // client.
  if (!self && (!conquerorInfo || !formation)) return;
  auto cards = (self ? game_client_->conquer_system_->getMyFormation() : formation)->cards_;
  m_root->Find("Obj_self")->SetActive(self);
  m_root->Find("Obj_other")->SetActive(!self);
  Text player = self ? game_client_->player_->playerName_ : conquerorInfo->playerName_;
  // Places beyond the cards are emptied, and cards beyond the places are left out.
  for (int i = 0; i < m_heroes.Count(); ++i)
    m_heroes[i]->SetCardInfo(i < cards.Count() ? cards[i] : nullptr, player, ShowsOutcomes());
  ShowResults(cards);
  // A timer from an earlier own line-up would go on changing the button and the time under
  // somebody else's.
  m_matchTimeTimeId.Stop();
  if (self) {
    m_matchTimeTimeId = TimerHelper::SetRepeatTimer({this, &ConquerEmbattleUI::RefreshMatchTime}, 1);
    // Sets time and button at once rather than at a tick of the timer.
    RefreshMatchTime();
  } else {
    ShowPlayer(*conquerorInfo, cards);
  }
  m_root->SetActive(true);
}

void ConquerEmbattleUI::ShowPlayer(const ConquerorInfo& player, const List<Ref<SConquerCardInfo>>& cards) {
  auto texts = m_root->Find("Obj_other");  // heroes have names, too
  auto write = [&](const char* name, const Text& text) { Widgets::SetText(texts, name, text); };
  int wins = 0, losses = 0;
  // Each comparison that holds adds 1: victory, defeat, victory make 2 wins and 1 loss, and a card
  // with neither status adds to neither.
  for (const auto& card : Counted(cards)) {
    wins += card->status_ == EConquerUnitStatus_Victory;
    losses += card->status_ == EConquerUnitStatus_Defeat;
  }
  write("Label_Name", TextLayout::Literal(player.playerName_));
  write("Label_Lv", Str("Lv.", player.player_level_));
  write("Label_State", Lang(m_texts.ofOther));
  write("Label_Situation", Str(Lang(m_texts.won), wins, Lang(m_texts.between), losses, Lang(m_texts.lost)));
}

void ConquerEmbattleUI::RefreshMatchTime() {
  std::int64_t left = game_client_->conquer_system_->getEmbattleTime()->Left();
  m_root->Find("Btn_1")->SetActive(left > 0);
  Widgets::SetText(m_root, "Label_Time", Lang(m_texts.time, {PubMethod::Span(left)}));
}

// --- The elimination.

ConquerKnockoutEmbattleUI::ConquerKnockoutEmbattleUI(Ref<IConquerSys> callBack)
    : ConquerEmbattleUI("ConquerSys/ConquerKnockoutEmbattleUI", callBack, {3470, 3473, 3474, 3475, 3476}) {
  replaceFashion->ReplaceAction = {this,
                                   [this](int from, int to) { m_callBack->OnKEDragEquipFashion(from, to); }};
  // Clicks are taken up here only; the final's window sets no ClickAction.
  replaceFashion->ClickAction = {this, [this](int index) { m_callBack->OnKEClickFashionItems(index); }};
}

// --- The final. Of each three, the first one tells how they did.

namespace {

constexpr int groups = 3, heroesOfGroup = 3;

}  // namespace

ConquerFinalEightEmbattleUI::ConquerFinalEightEmbattleUI(Ref<IConquerSys> callBack)
    : ConquerEmbattleUI("ConquerSys/ConquerFinalEightEmbattleUI", callBack, {3458, 3461, 3462, 3463, 3464}) {
  replaceFashion->ReplaceAction = {this,
                                   [this](int from, int to) { m_callBack->OnFEDragEquipFashion(from, to); }};
}

List<Ref<SConquerCardInfo>> ConquerFinalEightEmbattleUI::Counted(
    const List<Ref<SConquerCardInfo>>& cards) const {
  // A new list, so that the caller's cards stay whole. Nine cards give those at 0, 3 and 6; five
  // give just 0 and 3.
  auto counted = cards.New();
  for (int i = 0; i < groups * heroesOfGroup && i < cards.Count(); i += heroesOfGroup) counted.Add(cards[i]);
  return counted;
}

void ConquerFinalEightEmbattleUI::ShowResults(const List<Ref<SConquerCardInfo>>& cards) {
  auto counted = Counted(cards);
  // Written out because the third name ends in 3, not 2, and so can't be made from i.
  constexpr const char* marks[groups] = {"Sprite_ShengLi_0", "Sprite_ShengLi_1", "Sprite_ShengLi_3"};
  for (int i = 0; i < groups; ++i) {
    // A group without a card gets the default, which also replaces a mark from an earlier line-up.
    ShowOutcome(m_root->FindComponent<Sprite>(marks[i]),
                i < counted.Count() ? counted[i]->status_ : +EConquerUnitStatus_Default);
  }
}
