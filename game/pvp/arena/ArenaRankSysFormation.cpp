// Players of the arena with their heroes, and what one can do with each.
#include "abi/BattleEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/battle/formation/FormationLogic.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/social/players/PlayerFormationInfoDialog.h"
#include "game/social/sharing/ShareWithFormationDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/InputWordDialog.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

// Compared with Length16() in OnSettingTalk: a text of length 15 passes, one of 16 goes back to
// the input.
constexpr int longestSign = 15;

// For the player's own heroes, by card id. Other players' cards bring their speed with them in
// ChallegeCardInfo.
Text SpeedOf(int card) {
  return PubMethod::PropertyValue(FormationLogic::PropertyOf(card, "speed_"));
}

// Works by name, not by id, so it also serves players who are not in m_playerList. For a friend it
// ends with the toast and sends no request.
void Befriend(const Text& name) {
  // "{0} is your friend already"
  if (PubMethod::IsFriend(name)) return Toast(Lang(84, {TextLayout::Literal(name)}));
  PubMethod::AskForFriendship(name);
}

}  // namespace

// The guide moves on even when ShowRankFormation found nobody and opened no window.
void ArenaRankSys::OnShowDefensiveFormation(std::int64_t dbId) {
  ShowRankFormation(dbId);
  GuideSys::ExcuteNextGuide();
}

// The dialog reports only which button was touched, so the id has to be kept in m_curOprplayerId
// for FormationDialogCall. It is set before Show and only once the data is there; a touch that
// finds nobody leaves the former id in place.
void ArenaRankSys::ShowRankFormation(std::int64_t dbId) {
  Ref<PlayerFormationDialogData> data;
  if (dbId == m_localPlayerDBId) {
    data = GetLocalFormationData();
  } else {
    auto info = GetChallegeInfo(dbId);
    auto cards = m_playerCardList.Find(dbId);
    // Both lookups go by the same id. An opponent who has left the list, or one without cards,
    // opens nothing.
    if (!info || !cards) return;
    data = GetFormationData(info, cards.Values());
  }
  m_curOprplayerId = dbId;
  PlayerFormationInfoDialog::GetInstance()->Show(data, {this, &ArenaRankSys::FormationDialogCall});
}

// Builds everything from the two arguments and the player's own arena record, without
// m_playerList. That lets OnChallegeInfo use it for players who are not on the podiums.
Ref<PlayerFormationDialogData> ArenaRankSys::GetFormationData(const Opponent& info,
                                                              const List<Ref<ChallegeCardInfo>>& cards) {
  auto data = New<PlayerFormationDialogData>();
  auto head = data->HeadData;
  head->BattleValue = Str(info->fability_);
  head->FamilyName = info->familyName_.IsEmpty() ? Lang(89) : info->familyName_;  // "No family"
  head->HeadIcon = PubMethod::GetPlayerIconMaterialById(info->head_icon_id_);
  head->HeadBoxId = info->head_icon_id_;
  head->Level = Str(info->player_level_);
  head->PlayerName = info->playerName_;
  head->VipLevel = info->player_vip_level_;
  // A place below 1 counts as no place and stays blank: 0 gives "", 12 gives "12".
  data->RankValue = info->sort_index_ < 1 ? Text("") : Str(info->sort_index_);
  // "Come and fight me fairly! (declaration of who has..."
  data->TalkContent = info->declaration_text.IsEmpty() ? Lang(90) : info->declaration_text;
  data->p_Id = info->db_player_id_;
  data->WarShipCount = Str(info->worship_number);
  for (const auto& card : cards) {
    auto row = getCardData(card->card_sid_);
    // A card without a row in the hero table is left out, so the window may show fewer heroes than
    // there are cards.
    if (!row) continue;
    auto hero = New<NormalCardHeadWithPropertyData>();
    hero->NormalData = PubMethod::InTeamOf(
        info->playerName_, PubMethod::GetNormalCardHeadData(row, card->star_, card->rank_, card->level_),
        info->head_icon_id_);
    hero->BattleValue = Str(card->fight_ability_);
    hero->Speed = Str(card->speed_);
    data->CardList.Add(hero);
  }
  data->ShowAddFriend = !PubMethod::IsFriend(info->playerName_);

  auto own = GetChallegePlayer();
  const auto& honoured = own->vec_worship_;
  bool isWorship = CheckIsWorShip(info->sort_index_);
  bool isHonoured = std::find(honoured.begin(), honoured.end(), info->db_player_id_) != honoured.end();
  // Three cases: 91 for a player who can be challenged, 92 for one to honour whose id is already
  // in vec_worship_, 93 for one still to be honoured.
  Text action = Lang(!isWorship ? 91 : isHonoured ? 92 : 93);
  if (info->db_player_id_ == getPlayerDBId()) {
    data->LeftBtnName = Lang(94);   // "Change the declaration"
    data->RightBtnName = Lang(95);  // "Arrange the defence"
  } else if (isWorship || own->rank_ >= info->sort_index_ ||
             getVipFuncNum(game_client_->player_->player_vip_level_, EVipFuncType_MopChallege) < 1) {
    data->CenterBtnName = action;
  } else {
    // The sides matter: FormationDialogCall takes the left button for five fights and the right
    // one for a single fight.
    data->LeftBtnName = Lang(96);  // "Five fights"
    data->RightBtnName = action;
  }
  return data;
}

Ref<PlayerFormationDialogData> ArenaRankSys::GetLocalFormationData() {
  auto data = New<PlayerFormationDialogData>();
  auto player = game_client_->player_;
  // GetChallegePlayer never gives none, so a missing arena record has to be noticed here. The
  // caller then still gets a data object, though an unfilled one.
  if (!GameClient::getChallegeInfo() || !player) return data;
  auto own = GetChallegePlayer();
  auto family = game_client_->family_data_;
  data->HeadData = PubMethod::GetLocalPlayerHead();
  // Replaces the battle value that came with the head by that of the defending line-up, which is
  // the default of GetArenaBattleValue.
  data->HeadData->BattleValue = Str(GetArenaBattleValue());
  data->HeadData->FamilyName = family ? family->family_name_ : Lang(97);  // "No family"
  data->RankValue = Str(own->rank_);
  data->TalkContent = own->sign_.IsEmpty() ? Lang(98) : own->sign_;  // "No declaration yet"
  data->ShowAddFriend = false;
  data->ShowShare = true;
  data->WarShipCount = Str(own->worshiped_times_);
  for (const auto& card : getArmyFormation(EArmyForm_Challege0).Values()) {
    int id = card->card_data_->card_sid_;
    auto hero = New<NormalCardHeadWithPropertyData>();
    hero->NormalData = PubMethod::GetNormalCardHeadData(card);
    hero->Speed = SpeedOf(id);
    hero->BattleValue = Str(getUnitZhanLi(id));
    // The leader goes to the front, the others keep their order: A, B, leader, C becomes leader,
    // A, B, C.
    data->CardList.Insert(isLeaderCard(id) ? 0 : data->CardList.Count(), hero);
  }
  data->LeftBtnName = Lang(99);    // "Change the declaration"
  data->RightBtnName = Lang(100);  // "Defence line-up"
  return data;
}

// Left and right mean something else in the player's own window, so the two isOwn branches must
// stand before the general one. Challenge finds its opponent through m_curOprplayerId, as
// AddFriend does.
void ArenaRankSys::FormationDialogCall(PlayerFormationEventType type) {
  bool isOwn = m_curOprplayerId == m_localPlayerDBId;
  if (type == PlayerFormationEventType::CenterBtn) {
    Challenge(false);
  } else if (type == PlayerFormationEventType::LeftBtn && isOwn) {
    AskForTalk("");
  } else if (type == PlayerFormationEventType::RightBtn && isOwn) {
    // Opens the same line-up, EArmyForm_Challege0, that GetLocalFormationData shows and Share
    // passes on.
    PubMethod::ChangeSys(New<FormationSysPara>(true, FieldEnterType::JJC_Defend, "", EArmyForm_Challege0));
  } else if (type == PlayerFormationEventType::LeftBtn || type == PlayerFormationEventType::RightBtn) {
    Challenge(type == PlayerFormationEventType::LeftBtn);
  } else if (type == PlayerFormationEventType::ShareBtn) {
    Share();
  } else if (type == PlayerFormationEventType::AddFriend) {
    AddFriend();
  }
  GuideSys::ExcuteNextGuide();
}

void ArenaRankSys::AddFriend() {
  if (m_curOprplayerId == m_localPlayerDBId) return Toast(86);  // "You can't be your own friend"
  if (auto info = GetChallegeInfo(m_curOprplayerId)) Befriend(info->playerName_);
}

// The input starts with typed: empty when the player comes from the window, the refused text when
// OnSettingTalk asks again.
void ArenaRankSys::AskForTalk(Text typed) {
  // "Declaration (title of the input)", "Enter up to 15 letters"
  InputWordDialog::GetInstance()->Show({this, &ArenaRankSys::OnSettingTalk}, Lang(82), Lang(83), typed);
}

// The length is taken from the text as typed, before RemoveBlankChar. A text that is too long
// sends nothing and opens the input again, until it fits or the player gives up.
void ArenaRankSys::OnSettingTalk(Text text) {
  if (text.Length16() > longestSign) {
    Toast(81);                // "A declaration has 15 letters at most"
    return AskForTalk(text);  // to be shortened
  }
  VornCore::HandleGMCmd(Str("challegeSignature ", VNCommonFunc::RemoveBlankChar(text)));
}

// Without heroes in the defending line-up no dialog opens.
void ArenaRankSys::Share() {
  auto heroes = getArmyFormation(EArmyForm_Challege0).Values();
  if (heroes.Count())
    ShareWithFormationDialog::GetInstance()->Show(heroes, GetArenaBattleValue(), GetChallegePlayer()->rank_);
}

// The button names chosen by GetFormationData are for the ladder; here they are overwritten, so
// that the window offers neither a challenge nor a change of the own line-up.
void ArenaRankSys::OnChallegeInfo(int, Opponent info, List<Ref<ChallegeCardInfo>> cards) {
  auto data = GetFormationData(info, cards);
  data->CenterBtnName = Lang(79);  // "OK"
  data->LeftBtnName = data->RightBtnName = "";
  // Holds a copy of the name, because the button comes after this call has ended.
  // FormationDialogCall would not do here: it acts on m_curOprplayerId, which this window doesn't
  // set.
  auto befriend = [name = info->playerName_](PlayerFormationEventType button) {
    if (button == PlayerFormationEventType::AddFriend) Befriend(name);
  };
  PlayerFormationInfoDialog::GetInstance()->Show(data, {this, befriend});
}
