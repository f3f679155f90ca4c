// FamilyRoleHandleMgr: invites other players into the family and asks to join theirs, from the card that
// shows a player; and asks the player who is invited.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"

struct LobbyPlayerInfo;
struct RoleFunctionData;

class FamilyRoleHandleMgr : public ServerListener {
 public:
  static Ref<FamilyRoleHandleMgr> GetInstance();  // it outlasts logins, as that card does
  FamilyRoleHandleMgr();

  // Whether what the card offers can be done with its player now, as far as families matter to it.
  static bool Allows(const RoleFunctionData& function);

  bool HandleMessage(Ref<GameEvent> evt) override;

 private:
  void Join(const LobbyPlayerInfo& player);
  void Invite(const LobbyPlayerInfo& player);
  void OnInvited(Ref<GameClient::SFamilyPlayer_Pack> inviter,
                 Ref<GameClient::SFamily_FamilyInfo_Pack> family);
  void Accept();
  void ForgetInvitations();
  void OnInviteAnswered(std::int32_t ret);
  void OnJoinAnswered(std::int32_t ret);

  // Who invites, and whose invitation waits for an answer.
  Ref<GameClient::SFamilyPlayer_Pack> m_familyPlayer;
  Ref<GameClient::SFamily_FamilyInfo_Pack> m_familyInfo;
  static constexpr double m_cantClickTime = 20;                  // seconds between two requests of a kind
  double m_time = -m_cantClickTime, m_time1 = -m_cantClickTime;  // the last invitation, and request to join
};
