#include "game/family/hall/FamilyRoleHandleMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyTypes.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/Client.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/model/Player.h"
#include "game/social/players/RoleFunctionData.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;
using VNEnum::PlayerFunctionEnum;

Ref<FamilyRoleHandleMgr> FamilyRoleHandleMgr::GetInstance() {
  return TheOne<FamilyRoleHandleMgr>();
}

FamilyRoleHandleMgr::FamilyRoleHandleMgr() {
  Listen(EventMainType::RoleFunctionEvent);
  On(ServerEvents::handleFamilyInviteJoinRequest, &FamilyRoleHandleMgr::OnInvited);
  On(ServerEvents::handleFamilyInviteJoinRsp, &FamilyRoleHandleMgr::OnInviteAnswered);
  On(ServerEvents::handleFamilyJoinRsp, &FamilyRoleHandleMgr::OnJoinAnswered);
}

bool FamilyRoleHandleMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType != EventMainType::RoleFunctionEvent) return ServerListener::HandleMessage(evt);
  auto function = evt->Para.As<Ref<RoleFunctionData>>();
  if (function->RoleFunctionType == PlayerFunctionEnum::JoinFamily) Join(*function->playerInfo);
  if (function->RoleFunctionType == PlayerFunctionEnum::FamilyInvite) Invite(*function->playerInfo);
  return false;
}

// --- What the card asks for.

// Only who has no family can come into one.
bool FamilyRoleHandleMgr::Allows(const RoleFunctionData& function) {
  auto me = game_client_->family_player_;
  bool isTheirs = !function.playerInfo->faminlyName.IsEmpty();
  if (function.RoleFunctionType == PlayerFunctionEnum::JoinFamily)
    return isTheirs && !IsInFamily() && PubMethod::CheckSysOpen(ELimitSystemType_Family);
  if (function.RoleFunctionType == PlayerFunctionEnum::FamilyInvite)
    return !isTheirs && IsInFamily() && me->rank_ < ToInt(MemberLevel::RankElite);
  return true;
}

void FamilyRoleHandleMgr::Join(const LobbyPlayerInfo& player) {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_Family)) return Toast(845);  // "Families aren't open yet"
  if (Clock::GameTime() - m_time1 <= m_cantClickTime) return Toast(846);     // "Wait a moment before you..."
  if (IsInFamily()) return Toast(847);                                       // "You are in a family already"
  m_time1 = Clock::GameTime();
  VornCore::HandleGMCmd(Str("familyJoinRequestByPlayerId ", player.m_dbPlayerID));
}

void FamilyRoleHandleMgr::Invite(const LobbyPlayerInfo& player) {
  auto me = game_client_->family_player_;
  if (!PubMethod::CheckSysOpen(ELimitSystemType_Family)) return Toast(840);  // "Families aren't open yet"
  if (me && me->family_id_ == 0) return Toast(841);  // "Join a family first to invite others"
  if (Clock::GameTime() - m_time <= m_cantClickTime) return Toast(842);  // "Wait a moment before you..."
  if (!me) return Toast(843);                                            // "Your family can't be read"
  if (me->rank_ >= ToInt(MemberLevel::RankElite)) return Toast(844);     // "Your post may not invite"
  m_time = Clock::GameTime();
  // A line break in somebody's name would end the command.
  VornCore::HandleGMCmd(Str("familyInviteJoinRequest ", VNCommonFunc::RemoveBlankChar(player.m_playerName)));
}

// --- Invitations to the player. Whoever is busy elsewhere, or at a window, is asked on the way into the
// lobby: here the question would take a touch that was meant for a price.

void FamilyRoleHandleMgr::OnInvited(Ref<SFamilyPlayer_Pack> inviter, Ref<SFamily_FamilyInfo_Pack> family) {
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY || SubSysMgr::HasWayBack()) return;
  m_familyPlayer = inviter;
  m_familyInfo = family;
  if (!inviter || !family) return;
  Ask(Str("[ffe957]", TextLayout::Literal(inviter->name_), Lang(829),  // "[-] invites you to the family..."
          TextLayout::Literal(family->family_name_), Lang(830)),       // "[-]". Join it?"
      {this, &FamilyRoleHandleMgr::Accept}, {this, &FamilyRoleHandleMgr::ForgetInvitations});
}

void FamilyRoleHandleMgr::Accept() {
  auto inviter = std::exchange(m_familyPlayer, nullptr);
  auto family = std::exchange(m_familyInfo, nullptr);
  ForgetInvitations();
  if (inviter && family)
    VornCore::HandleGMCmd(Str("familyInviteAccept ", family->family_id_, " ", inviter->player_id_));
}

// Whoever has answered isn't asked again on the way into the lobby.
void FamilyRoleHandleMgr::ForgetInvitations() {
  game_client_->family_invite_queue_.Clear();
}

// --- Answers.

void FamilyRoleHandleMgr::OnInviteAnswered(std::int32_t ret) {
  static const Map<int, int> texts = {
      {FamilyInvitation::Sent, 827},        // "The invitation was sent"
      {FamilyInvitation::NotAllowed, 824},  // "Your post may not invite"
      {FamilyInvitation::Full, 825},        // "The family is full"
      {FamilyInvitation::InFamily, 822},    // "This player is in a family already"
      {FamilyInvitation::NotHere, 823},     // "This player isn't online"
      {FamilyInvitation::NotOpenYet, 826},  // "This player can't join families yet"
      {FamilyInvitation::TooSoon, 828}};    // "This player can't join now"
  TellAnswer(ret, texts);
}

void FamilyRoleHandleMgr::OnJoinAnswered(std::int32_t ret) {
  static const Map<int, int> texts = {{FamilyOfPlayer::Applied, 831},        // "You have applied"
                                      {FamilyOfPlayer::Gone, 832},           // "This family is gone"
                                      {FamilyOfPlayer::AppliedBefore, 835},  // "You have applied already"
                                      {FamilyOfPlayer::InFamily, 836},       // "You are in a family already"
                                      {FamilyOfPlayer::Full, 837},           // "The family is full"
                                      {FamilyOfPlayer::HasNone, 833},        // "This player is in no family"
                                      {FamilyOfPlayer::NotOpenYet, 834},     // "Families aren't open yet"
                                      {FamilyOfPlayer::TooMany, 838},        // "Too many open applications"
                                      {FamilyOfPlayer::TooSoon, 839},   // "This family can't be joined now"
                                      {FamilyOfPlayer::TooWeak, 738}};  // "Your level is too low"
  TellAnswer(ret, texts);
}
