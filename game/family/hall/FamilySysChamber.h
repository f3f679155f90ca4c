// FamilySysChamber: the hall of the player's family: what its screens show, whatever a member can do there,
// and its red tip in the lobby. It knows the family also while its screens are closed.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/family/functions/FamilyGiftDataMap.h"
#include "game/family/hall/FamilyTables.h"
#include "game/family/hall/FamilyTypes.h"
#include "game/scene/LevelIdx.h"

class FamilySysChamberUI;
struct FamilyMemberData;
struct FamilyMsgBoardData;

class FamilySysChamber : public ServerListener, public Single<FamilySysChamber> {
 public:
  FamilySysChamber();
  void Destroy() override;  // at a new login

  void EnterSys(double time, FalimyChamberFuncType page);
  void ExitSys();
  void HideUI();
  FalimyChamberFuncType Page() const { return m_curType; }
  void ExitToLobby(LevelIdx level);  // loads it; for members only
  void CheckFamilyInvite();          // shows the next invitation that waits
  // How often the player gave a currency today, how often he may, and what it costs.
  static void GetDonateInfo(const Ref<GameClient::SFamilyPlayer_Active>& active,
                            GameClient::EVipFuncType vipFunction, int currency, int& times, int& maxTimes,
                            int& cost);
  bool GetFamilyPrayOpen(const Ref<GameClient::FamilyPray_Active>& pray, bool isUpdate);

  // --- What its pages ask for.
  static constexpr int MAX_MSGBOARD_CHICHAR_LENGTH = 111;  // of a post; Latin letters count half
  using Members = List<Ref<FamilyMemberData>>;
  Members GetMemberDataList(bool onLine) const;  // the page on show
  void OnSelectUIType(FalimyChamberFuncType page);
  void OnOutOfFamily();
  void OnShowAppliesListUI();
  void OnForwardFresh(bool forward);
  void OnAcceptJoin(std::int64_t application);
  void OnRejectJoin(std::int64_t application);
  void OnFamilyInfoSort(FamilyInfoSortType type);
  void LeaveFamily(LevelIdx level);
  void BrowseFamilyList();
  void BrowsFamilyLog();
  void RequestMsgBoardData();
  void OnSubmitFamilyBoardInfo(Text content);
  void OnDeleteFamilyBoard(int guid, Text author);
  void OnShowPlayerInfo(std::int64_t playerID);
  void OnClickBadge(int id);                                 // in the picker
  void GiftBtnHandle(FamilyGiftBtnType type, Text npcName);  // leads to somebody in the family's hall
  void AddFamilyCoin();                                      // leads to the donations

  // --- What can be done with a member.
  enum Action { ChatWithPlayer, ShowAppointBtns, AddFriend, FamilyRetire, DismissGuy, CheckTeam };
  void OnSelectMember(std::int64_t playerID);
  void Act(Action action, std::int64_t playerID);
  void OnChatWithPlayer(const Ref<FamilyMemberData>& player);
  void RankAppoint(std::int64_t playerID, MemberLevel post);

  // --- Told at any time.
  using Packs = List<Ref<GameClient::SFamilyPlayer_Pack>>;
  void KeepApplicants(Packs applicants);
  bool HasApplicants() const { return m_familyAppliesDataList.Count() > 0; }
  void KeepBoardState(bool isUnread);  // an open board reads at once
  bool IsBoardUnread() const { return m_isBoardUnread; }
  List<Ref<GameClient::FamilyActiveOrder>> m_orderList;
  Ref<GameClient::FamilyPrayCell> m_paryCell;
  static inline Text m_npcName = "";  // of the family hall, to whom the lobby is to walk the player

 private:
  using Result = std::int32_t;

  void OnMembers(Result ret, std::int32_t version, Packs members);
  void OnLeft(Result ret);
  void OnAccepted(Result ret, std::int64_t player, std::int64_t application);
  void OnRejected(Result ret, std::int64_t application);
  void OnPlayerInfo(Result ret, std::int32_t isSelf, Ref<GameClient::SFamilyPlayer_Pack> info);
  void OnAppointed(Result ret);
  void OnDismissed(Result ret);
  void OnLeaderChanged(Result ret);
  void OnFriendApplied();
  void OnName(Result ret);
  void OnIcon(Result ret);
  void OnLog(Result ret, std::int32_t version, List<Ref<GameClient::SFamily_Log_Pack>> lines);
  void OnBoard(std::int32_t count);
  void OnPosted();
  void OnRetired(Result ret);

  Ref<FamilyMemberData> GetMemberData(std::int64_t playerID) const;
  void AskForMembers();
  void AskForFamily();
  void DropApplication(std::int64_t application);
  void Fill();
  void ShowPage();
  void Sort(Members& people) const;

  Ref<FamilySysChamberUI> m_ui;  // none while it is closed
  Members m_memberDataList = Members::New(), m_familyAppliesDataList = Members::New();
  List<Text> m_logList = List<Text>::New();
  Ref<FamilyMsgBoardData> m_msgBoardData;
  FalimyChamberFuncType m_curType = FalimyChamberFuncType::FamilyInfo;
  FamilyInfoSortType m_familySortType = FamilyInfoSortType::MemberName;
  bool m_increaseSort = true;
  int m_curPage = 1;
  std::int64_t m_chosenMember = 0;
  bool m_isBoardUnread = false;
  int m_membersVer = -1, m_logVer = -1;                          // the server answers only what is newer
  int m_maxMessages = 10;                                        // posts; the server may say another number
  bool m_isSend = false;                                         // the log was asked for
  FamilyHandleType m_handleType = FamilyHandleType::ExitFamily;  // what leaving means
};
