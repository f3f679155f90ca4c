// FamilyRedPacketSys: the family's red packets: its own, those that members send, and those that the player
// can send. The screen says what the player touches; the rankings lie over it.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/family/packets/IFamilyRedPacket.h"
#include "game/social/rankings/RankingDialogUI.h"

// Joins the server's answers about red packets to the screen that shows them. It implements
// IFamilyRedPacket, through which the screen and its pages report what was touched, and
// IRankingDialogCallback for the dialog of the rankings. The private handlers, apart from
// OnRefresh, take a result code first and then the data of one answer, and the Show methods take
// such data as plain numbers and lists. The screen exists only while the system is entered, so
// code that runs on an answer has to allow for m_ui being none.
class FamilyRedPacketUIMgr;

class FamilyRedPacketSys : public SubSysBase, public IFamilyRedPacket, public IRankingDialogCallback {
 public:
  FamilyRedPacketSys();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void CloseUi() override;
  void OnClickDetails() override;
  void OnClickToggerBtn(PacketType type) override;
  void OnClickRanking() override;
  // The page hands over the card's m_type and m_itemId, and for a packet of the family m_itemId
  // holds its kind, not a number of its own.
  void OnClickFamily(GameClient::ERewardType type, int packetType) override;
  Terms TermsOfSending(const SendPacketElementItemData& packet) const override;
  void OnClickSend(int guid) override;
  void OnClickGet(int packetId) override;
  void OnClickGetPacketItem(int id) override;

  void OnExit() override;
  void OverBoundaryRankList(int) override {}

 private:
  using Result = std::int32_t;
  using Ranks = List<Ref<GameClient::FamilyRedpacketRankItem>>;
  using Shares = List<Ref<GameClient::FamilySinglePackRankItem>>;
  // Only named here: ShowRanking takes it by reference, so the header needs no definition.
  struct Board;

  void OnFamilyPackets(Result error, List<Ref<GameClient::FamilyRedpacketSystemItem>> packets);
  // Both maps go by kind. FamilyPacketSendData walks the states, so a kind that is only in the
  // items gets no card.
  void OnPacketsToSend(Result error, Map<int, List<Ref<GameClient::FamilyRedpacketPersonItem>>> items,
                       Map<int, Ref<GameClient::FamilyPersonPacketState>> states);
  void OnPacketsToGet(Result error, List<Ref<GameClient::FamilyPersonRedpacketData>> packets);
  void OnDailySend(Result error, std::int32_t most, std::int32_t sent);
  void OnDailyGet(Result error, std::int32_t most, std::int32_t taken);
  void OnTookOfFamily(Result error, Ref<GameClient::PlayerReward> money);
  void OnTookOfMember(Result error, std::int32_t taken, Ref<GameClient::PlayerReward> money);
  void OnSent(Result error, std::int32_t sent, List<Ref<GameClient::PlayerReward>> thanks);
  // Place, times and worth come in the same order as in ShowDeeds. All are integers, so a swap
  // would compile and show wrong figures.
  void OnSendRank(Result error, std::int32_t place, std::int32_t times, std::int32_t worth, Ranks ranks);
  void OnGetRank(Result error, std::int32_t place, std::int32_t times, std::int32_t worth, Ranks ranks);
  void OnSharesOfFamily(Result error, std::int32_t kind, std::int32_t place, std::int32_t money,
                        Shares shares);
  void OnSharesOfMember(Result error, std::int32_t place, std::int32_t money, Shares shares);
  void OnRefresh();

  // True means failure, so a handler goes on to its data only on false.
  bool ErrorCode(Result error);  // says what went wrong; false when nothing did
  void ShowTaken(Result error, const Ref<GameClient::PlayerReward>& money, int title);
  void ShowCount(PacketType page, int most, int used);
  void ShowDeeds(const char* title, int column, int none, int place, int times, int worth,
                 const Ranks& ranks);
  void ShowShares(const char* title, int none, int place, int money, const Shares& shares);
  void ShowRanking(const Board& board);

  Ref<FamilyRedPacketUIMgr> m_ui;  // none while the system is not entered
  Ref<RankingDialogUI> m_rankingUI;
  // Starts at Max, which none of the three page buttons passes, so the first choice always differs
  // from it.
  Chosen<PacketType> m_curUI{"page", PacketType::Max};
};
