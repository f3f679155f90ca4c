// What happens in a family beside its hall: red packets, invitations, who is sent away.
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/raise/Family.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/core/SubSysMgr.h"
#include "game/family/blessing/FamilyGodBlessSys.h"
#include "game/family/hall/FamilyMemberData.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListScrollView.h"
#include "game/family/packets/FamilyRedPacketPara.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/family/robbers/RobberHeroChoose.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/pvp/liveduels/PVPHeroChooseSysUI.h"
#include "game/social/players/RoleFunctionData.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "tests/Play.h"

using namespace GameClient;
using VNEnum::PlayerFunctionEnum;

namespace {

// The player who stands for somebody else: he is sent away, invited and applied to. The "invited
// 700001" commands spell out the same number, so both have to change together.
constexpr std::int64_t dragon = 700001;

// Brings the player to level 20 but into no family. Tests that need one send "family 800003"
// themselves, and those about invitations rely on starting without.
class FamilyEvents : public Play {
 protected:
  FamilyEvents() { Do("level 20"); }
  ::Text Said() {
    // The short wait gives the answer to the last tap time to appear. Without any toast the result
    // is "nothing", so a failed check prints something readable and Last is not called on an empty
    // list.
    Wait(0.1);
    auto toasts = Toasts();
    return toasts.Count() ? toasts.Last() : ::Text("nothing");
  }
  void TakeRewards() {
    // The dialog may come a while after the tap that earned the reward, so it is waited for rather
    // than expected at once.
    When([&] { return Shown("RewardBoxDialog/Button_Confirm"); });
    Tap("RewardBoxDialog/Button_Confirm");
    Wait(0.5);
  }
  double Coins() const { return core->player_->coin_; }

  // What the card of another player offers.
  void Choose(PlayerFunctionEnum what, std::int64_t id, const ::Text& name) {
    auto function = New<RoleFunctionData>();
    function->RoleFunctionType = what;
    function->playerInfo = New<LobbyPlayerInfo>();
    function->playerInfo->m_dbPlayerID = id;
    function->playerInfo->m_playerName = name;
    // The choice goes in as an event, so no card has to be open on the screen.
    core->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::RoleFunctionEvent, function));
  }
};

TEST_F(FamilyEvents, EveryoneTakesOnceFromAPacketOfTheFamily) {
  Do("family 800003");
  PubMethod::ChangeSys(New<FamilyRedPacketPara>(true));
  Wait(0.5);
  EXPECT_TRUE(Shown("Toggle_Family/Sprite_Point"));
  EXPECT_FALSE(Shown("btn_ranking"));
  // The coins arrive with the tap itself, before the reward is shown or confirmed. What is
  // measured here is therefore the full amount, which the ranking must repeat later.
  double before = Coins();
  Tap("RedPacket0/Texture_Btn");
  Wait(0.1);
  double taken = Coins() - before;
  EXPECT_GT(taken, 0);
  EXPECT_FALSE(Shown("Toggle_Family/Sprite_Point"));
  // Closing the tips brings up the reward dialog. It has to be confirmed before the packet can be
  // touched again.
  Tap("FamilyRedPacketRewardTips/Btn_CloseBg");
  EXPECT_TRUE(Shown("RewardBoxDialog"));
  TakeRewards();
  Wait(3);
  EXPECT_FALSE(Shown("RewardBoxDialog")) << "shown once only";
  Tap("RedPacket0/Texture_Btn");  // tells who took how much
  Wait(0.1);
  EXPECT_EQ(Text("MyRankingInfoPos/Col2"), Str(taken));
  // The second touch on the same packet opened the ranking and paid nothing.
  EXPECT_EQ(Coins() - before, taken);
  Tap("RankingDialog/Button_Exit");
  // The family is still below level 7, so its second packet is locked and the touch only brings a
  // message.
  Tap("RedPacket1/Lock_btn");
  EXPECT_EQ(Said(), "軍団レベル7で開きます");
}

// In the town, before one looks at them.
TEST_F(FamilyEvents, RedPacketsWaitForWhoeverJoins) {
  auto waiting = [this] {
    Wait(1);
    auto packets = FamilyRedpacketDataHelp::GetInstance();
    // The packets are looked at only when there is a red point, and without one the result is 0.
    // Packets that are listed but still locked don't count, since only those with m_openFlag can
    // be taken.
    return packets->GetSysRedPoint() ? packets->m_systenPanelData->m_packets
                                           .FindAll([](auto& packet) { return packet->m_openFlag; })
                                           .Count()
                                     : 0;
  };
  EXPECT_EQ(waiting(), 0);
  Do("family 800003");
  int first = waiting();
  EXPECT_GT(first, 0);
  Do("familylevel 10");
  // The higher level unlocks further packets, so the count must rise above the first one and not
  // merely stay positive.
  EXPECT_GT(waiting(), first);
}

TEST_F(FamilyEvents, APacketIsBoughtAndSharedOut) {
  Do("family 800003");
  Do("money 120");
  PubMethod::ChangeSys(New<FamilyRedPacketPara>(true, 1));
  Wait(0.5);
  // A locked kind doesn't open the panel for sending.
  Tap("RedPacket1/Lock_btn");
  EXPECT_FALSE(Shown("SendPacketTypePanel"));
  Tap("RedPacket0/Texture_Btn");
  Tap("Btn_Send");
  // The packet costs 50, and 120 - 50 = 70.
  EXPECT_EQ(core->player_->money_, 70);
  TakeRewards();
  Tap("Btn_Send");
  // The 70 left would pay for another packet at 50, so it is the daily limit that refuses here and
  // not the purse.
  EXPECT_EQ(core->player_->money_, 70) << "one a day";
  EXPECT_EQ(Said(), "本日はもう紅包を配れません");
  Tap("SendPacketTypePanel/Btn_Close");
  Tap("Toggle_Get");
  double before = Coins();
  // Three packets a day may be taken. Each one brings its own reward dialog, which has to be
  // confirmed before the next touch.
  for (int i = 0; i < 3; ++i) {
    Tap("=受け取る");
    TakeRewards();
  }
  double after = Coins();
  EXPECT_GT(after, before);
  // The point goes out after the third packet although there is still a button to take another. It
  // tells what the player may take, not what is there.
  EXPECT_FALSE(Shown("Toggle_Get/Sprite_Point"));
  Tap("=受け取る");
  EXPECT_EQ(Said(), "本日はもう紅包を受け取れません");
  EXPECT_EQ(Coins(), after);
}

TEST_F(FamilyEvents, MembersSendOnlyWhatTheyMay) {
  // The VIP level from which a member may send a packet with twenty shares.
  constexpr int vipForLarge = 5;
  Do("date 2026-03-01 06:00");
  Do("family 800003");
  // Twelve waits of 250 seconds are 3000 seconds, or 50 minutes, in which the other members send
  // their packets. It is still the first of March afterwards.
  for (int i = 0; i < 12; ++i) Wait(250);
  Do("familyRedpacketData 3");
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::MemberInfo);
  Wait(0.2);
  auto members = FamilySysChamber::GetInstance()->GetMemberDataList(false);
  auto wasThere = [](const FamilyMemberData& member) {
    // Only the day of the month is compared. The 1 belongs to the date set at the start of the
    // test and has to change with it.
    return getDateTime(static_cast<double>(member.m_lastLoginTime)).Day() == 1;
  };
  auto packets = FamilyRedpacketDataHelp::GetInstance()->m_getPanelData->m_packets;
  // Without this check an empty list would pass, because the loop would have nothing to test.
  EXPECT_GT(packets.Count(), 3);
  for (const auto& packet : packets) {
    // A packet carries its sender's name inside a longer text, so the sender is found by looking
    // for each member's name in it.
    auto sender =
        members.Find([&](const auto& member) { return packet->m_name.Contains(member->m_memberName); });
    ASSERT_TRUE(sender) << packet->m_name.CStr();
    EXPECT_TRUE(wasThere(*sender)) << packet->m_name.CStr();
    // A count that ends with "/20" marks the large packet. For all others the bound is 0, so their
    // senders need no VIP level.
    EXPECT_GE(sender->m_vip, packet->m_count.EndsWith("/20") ? vipForLarge : 0) << packet->m_name.CStr();
  }
}

TEST_F(FamilyEvents, APacketThatOneCantPayHasARedPrice) {
  Do("family 800003");
  // With 70 the packet for 50 can be paid and the one for 100 can't, so one price stays plain and
  // the other gets its colour.
  Do("money 70");
  PubMethod::ChangeSys(New<FamilyRedPacketPara>(true, 1));
  Wait(0.5);
  Tap("RedPacket0/Texture_Btn");
  // The search by type finds labels of every name, so those of the prices are picked out, and only
  // where they can be seen.
  auto prices = World::FindAny("SendPacketTypePanel")->All<Label>().FindAll([](const Ref<Label>& label) {
    return label->Owner()->Name() == "Label_CostNum" && label->Owner()->IsActiveInHierarchy();
  });
  ASSERT_EQ(prices.Count(), 2);
  EXPECT_EQ(prices[0]->GetText(), "50");
  EXPECT_EQ(prices[1]->GetText(), "[ff9a80]100[-]");
}

TEST_F(FamilyEvents, ListsOfPacketsShowWhatTheServerTold) {
  auto packet = [](int left, int own) {
    auto one = New<FamilyPersonRedpacketData>();
    // This id is 2^32 + 7 and needs more than 32 bits. The row must come out with the id 7, which
    // is what the lower 32 bits hold.
    one->m_packetId = 0x100000000 + 7;
    one->m_totalCnt = 10;
    one->m_leftCnt = left;
    one->m_selfPacketMoney = own;
    return one;
  };
  auto all = List<Ref<FamilyPersonRedpacketData>>::New();
  // Rows 0 to 14 are packets from which the player already has 5. Row 15 is empty and gave him
  // nothing, and row 16 still has one share for him, so only the last can be touched with success.
  for (int i = 0; i < 15; ++i) all.Add(packet(3, 5));
  all.Add(packet(0, 0));
  all.Add(packet(1, 0));
  FamilyPacketGetData data(all);
  // There are 17 packets, 15 of them with a share for the player, yet the log ends at ten entries.
  EXPECT_EQ(data.m_logList.Count(), 10);
  EXPECT_EQ(data.m_packets[0]->m_id, 7);
  EXPECT_TRUE(data.m_packets[0]->m_selfState);
  EXPECT_EQ(data.m_packets[15]->m_clickIndex, 1);
  EXPECT_TRUE(data.m_packets[16]->m_click);
  // The state says that kind 1 is open, but the list of things for sale is empty. A packet is
  // offered only when both know it.
  auto open = New<FamilyPersonPacketState>();
  open->packType = open->openFlag = 1;
  EXPECT_EQ(FamilyPacketSendData(FamilyPacketSendData::Items::New(), {{1, open}}).m_packets.Count(), 0)
      << "nothing to buy";
}

TEST_F(FamilyEvents, WhoIsSentAwayLeavesTheHall) {
  Do("family 800003");
  // The handler is called directly, as if the server had answered. This list names only somebody
  // else, so the player reads the news and stays.
  Raise::handleFamilyDismissMembersRsp(Me(), 0, 1, {dragon});
  EXPECT_EQ(Said(), "団員が除名されました");
  Tap("Npc_Family");
  Tap("ButtonPanel/Button_1");
  // Both the scene and its screen have to be there, or the next answer would arrive in the middle
  // of the change.
  When([&] { return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY && Shown("LobbySystem"); });
  // Now the player's own id is in the list as well, and that is what sends him back to the town.
  Raise::handleFamilyDismissMembersRsp(Me(), 0, 2, {dragon, getPlayerDBId()});
  When([&] { return LobbySceneMgr::m_curIdx == LevelIdx::LOBBY && Shown("LobbySystem"); });
  EXPECT_EQ(Said(), "除名されたため、都へ戻りました");
}

TEST_F(FamilyEvents, AnInvitationLeadsIntoTheFamily) {
  Do("invited 700001");
  Tap("Btn_Left");
  EXPECT_FALSE(IsInFamily());
  // This asks again for an open invitation. None may be left, as the refusal has used it up.
  FamilySysChamber::GetInstance()->CheckFamilyInvite();
  EXPECT_FALSE(Shown("Btn_Right")) << "the answer was no";
  Do("invited 700001");
  Tap("Btn_Right");
  EXPECT_TRUE(IsInFamily());
  EXPECT_FALSE(core->family_data_->family_name_.IsEmpty());
  // The player leaves first, so that a question that stays away can't be explained by his being in
  // a family already.
  Do("familyLeaveRequest");
  FamilySysChamber::GetInstance()->CheckFamilyInvite();
  EXPECT_FALSE(Shown("Btn_Right")) << "it was taken";

  Tap("Button_Card");
  When([this] { return Shown("CardBagSys"); });
  Do("invited 700001");
  EXPECT_FALSE(Shown("Btn_Right")) << "one isn't asked while among the heroes";
  Tap("Button_Back");
  When([this] { return Shown("Btn_Right"); });
}

// It takes no yes that was meant for something else.
TEST_F(FamilyEvents, AnInvitationWaitsWhileSomethingIsAsked) {
  // Buying stamina costs 50, so 450 afterwards proves that the yes went to that question and not
  // to the invitation.
  Do("money 500");
  Tap("Btn_AddPower");
  Do("invited 700001");
  Tap("Btn_Right");
  EXPECT_EQ(core->player_->money_, 450);
  Tap("Btn_Left");  // no more stamina
  // The action behind this question does nothing. If its yes reached the invitation, the player
  // would be in a family afterwards.
  AskToSpend({"pack", "今日の品"}, Terms().Take(ECostType_Money, 50), {core.Get(), [] {}});
  Do("invited 700001");
  Tap("Btn_Right");
  EXPECT_FALSE(IsInFamily());

  Tap("Button_Card");
  When([this] { return Shown("CardBagSys"); });
  Tap("Button_Back");
  // No new invitation is sent here. The one that was held back has to appear by itself once the
  // player returns from his heroes.
  Until("Btn_Right");
  Tap("Btn_Right");
  EXPECT_TRUE(IsInFamily());
}

TEST_F(FamilyEvents, OthersAreAskedOnceInTwentySeconds) {
  // The order of the steps matters: this refusal needs a player without a family, and the last two
  // answers need one who has been taken in.
  Choose(PlayerFunctionEnum::FamilyInvite, dragon, "風来の竜");
  EXPECT_EQ(Said(), "軍団に加入すると招待できます");
  Choose(PlayerFunctionEnum::JoinFamily, dragon, "風来の竜");
  EXPECT_EQ(Said(), "加入を申請しました");
  Choose(PlayerFunctionEnum::JoinFamily, dragon, "風来の竜");
  EXPECT_EQ(Said(), "続けて申請できません。少しお待ちください");
  // One second more than the limit. In this time the family also accepts the application, so the
  // next answer is no longer about waiting.
  Wait(21);
  Choose(PlayerFunctionEnum::JoinFamily, dragon, "風来の竜");
  EXPECT_EQ(Said(), "すでに軍団に加入しています") << "the family has answered";
  Choose(PlayerFunctionEnum::FamilyInvite, dragon, "風来の竜");
  EXPECT_EQ(Said(), "軍団に招く権限がありません");
}

// --- Fights in the hall, on a Monday for the statue and on a Tuesday against robbers.

class FamilyFights : public FamilyEvents {
 protected:
  void EnterHall(const ::Text& date) {
    // The date comes first because it decides what stands in the hall: 2 March 2026 is a Monday
    // and 3 March a Tuesday.
    Do(Str("date ", date));
    // Six strong heroes, so that the fights in these tests can be won.
    for (int hero : {1101, 1102, 1104, 1106, 1206, 1402}) Do(Str("hero ", hero, " level 20 rank 6 star 5"));
    Do("family 800003");
    Tap("Npc_Family");
    Tap("ButtonPanel/Button_1");
    When([] { return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY; });
    When([&] { return Shown("Npc_FamilyHall"); });
    core->shop_notify_.Clear();  // no merchant calls the player away
  }
  void LineUpTheBest() {
    Tap("Button_UpDown");  // the team of the campaign goes
    Wait(1);
    // The first touch empties the line-up and the second fills it with the strongest heroes.
    Tap("Button_UpDown");
  }
  void Win() {
    // A battle may last up to 600 seconds, far longer than other waits need.
    When([&] { return Shown("Btn_Continue"); }, 600);
    Wait(2);
    Tap("Btn_Continue");
    When([&] { return Shown("Npc_FamilyHall"); });
  }
};

TEST_F(FamilyFights, WhoFightsForTheStatueOpensChests) {
  EnterHall("2026-03-02 07:30");
  When([&] { return Shown("BlessBox_2"); });
  auto hall = FamilyGodBlessSys::GetInstance();
  // Nothing has been won yet, so the chest stays shut and only explains itself.
  hall->OnTriggerBox("BlessBox_2");
  EXPECT_EQ(Said(), "敵を退けるたびに、宝箱を一つ開けられます");
  hall->onClickHandleBtn(1);
  When([&] { return Shown("Button_Fight"); });
  // The second touch comes while the blessing is under way and must not start another.
  hall->onClickHandleBtn(1);
  EXPECT_EQ(Said(), "祝福の支度中です。少しお待ちください");
  Tap("Button_Fight");
  LineUpTheBest();
  Tap("FormationSys_New/Button");
  When([&] { return Shown("Button_AutoAttack"); });
  Tap("Button_AutoAttack");
  Win();
  When([&] { return Shown("BlessBox_2"); });
  double before = Coins();
  // The one victory opens this one chest. A second try on the same chest brings the message below
  // and no reward.
  hall->OnTriggerBox("BlessBox_2");
  TakeRewards();
  EXPECT_GT(Coins(), before);
  hall->OnTriggerBox("BlessBox_2");
  EXPECT_EQ(Said(), "この宝箱はもう開けました");
  // On Tuesday the statue has to go even for a player who is already in the hall.
  Do("date 2026-03-03 07:30");
  When([&] { return !Shown("Npc_Home_Statue"); });
}

// Midnight comes while they fight.
TEST_F(FamilyFights, ABattleCountsForTheDayOnWhichItBegan) {
  EnterHall("2026-03-02 23:50");
  auto hall = FamilyGodBlessSys::GetInstance();
  hall->onClickHandleBtn(1);
  Tap("Button_Fight");
  LineUpTheBest();
  // Taken before the battle starts, so that the coins for the victory are part of the difference.
  double before = Coins();
  Tap("FormationSys_New/Button");
  When([&] { return Shown("Button_AutoAttack"); });
  // The date moves on only once the battle is on the screen, so it begins on Monday and ends on
  // Tuesday.
  Do("date 2026-03-03 00:01");
  Tap("Button_AutoAttack");
  Win();
  EXPECT_GT(Coins(), before);
  When([this] { return LettersAbout("神将の祝福の受け取り忘れ") > 0; });  // the chest that it opened
}

// They stand close together: who touches one can still open the next.
TEST_F(FamilyFights, EveryChestAnswers) {
  EnterHall("2026-03-02 07:30");
  When([&] { return Shown("BlessBox_5"); });
  for (int chest = 1; chest <= 5; ++chest) {
    Wait(5);  // until the last answer is gone
    // This throws away what was said before, so the wait below can end only with an answer from
    // this chest.
    Toasts();
    // A real touch is used instead of OnTriggerBox, because what is tested is whether each chest
    // can be reached on the screen. No fight was won, so any message will do as an answer.
    Tap(Str("BlessBox_", chest).CStr());
    When([&] { return Toasts().Count() > 0; }, 15);
  }
}

TEST_F(FamilyFights, RobbersAreFoughtOneAtATime) {
  EnterHall("2026-03-03 07:30");
  When([&] { return Shown("Robber10"); });
  auto hall = FamilyRobberSys::GetInstance();
  hall->OnTriggerRobber("Robber10");
  When([&] { return Shown("PVPHeroChooseSys_New"); });
  // Whoever leaves the choice of heroes gives the robber free, and he must stand in the hall
  // again.
  Tap("ExitBtn");
  When([&] { return Shown("Robber10"); });
  hall->OnTriggerRobber("Robber10");
  When([&] { return Shown("PVPHeroChooseSys_New"); });
  // The choice lasts twenty seconds. Letting it run out also gives the robber free.
  Wait(21);  // too long
  EXPECT_EQ(Said(), "時間切れです。盗賊にはまた挑めます");
  When([&] { return Shown("Robber10"); });
  hall->OnTriggerRobber("Robber10");
  When([&] { return Shown("PVPHeroChooseSys_New"); });
  LineUpTheBest();
  double before = Coins();
  Tap("NextBtn");
  Win();
  EXPECT_GT(Coins(), before);
  When([] { return RobberCoutdate::GetInstance()->Left() == 2; });
  EXPECT_FALSE(Shown("Robber10"));
  Said();  // how many are left today
  // The robber is gone from the scene, but a late touch can still arrive and has to be refused.
  hall->OnTriggerRobber("Robber10");
  EXPECT_EQ(Said(), "この盗賊はほかの団員が戦っています");

  // At midnight they are gone, and the guard speaks of them no more, whether he is in sight or not.
  auto speaks = [] {
    auto bubble = World::FindAny("BubbleTips");
    // A bubble that is missing and one that is hidden both count as silence.
    return bubble && bubble->IsActive();
  };
  EXPECT_TRUE(speaks());
  // The clock is set two seconds before midnight and then runs for five, so the day changes while
  // the game is running and not by the command.
  Do("date 2026-03-03 23:59:58");
  Wait(5);
  EXPECT_FALSE(speaks());
}

TEST_F(FamilyFights, ACoinSaysWhoChoosesFirst) {
  auto owner = core->GetSubSysMgr()->GetSubSys<RobberHeroChoose>();
  // The screen is built by hand with the choice for robbers as its owner, so neither a hall nor a
  // robber is needed.
  auto screen =
      PubMethod::GetInstanceGObyPath("PVPHeroChooseSys/PVPHeroChooseSys_New", core->GetUICameraGO());
  auto choice = New<PVPHeroChooseSysUI>(screen, Ref<IFormationBaseInterface>(owner.Get()));
  choice->Enable(true);
  choice->ShowSelectShelter("待とう");
  EXPECT_EQ(Text("SelectShelter/Label"), "待とう");
  // An empty text hides the box instead of showing it blank.
  choice->ShowSelectShelter("");
  EXPECT_FALSE(Shown("SelectShelter"));
  bool hasEnded = false;
  choice->FlipTheCoin(false, {core.Get(), [&] { hasEnded = true; }});
  // After one second the coin is still turning: its effect is visible and the result is not. After
  // three it has ended, the callback has run and the two have changed places.
  Wait(1);
  EXPECT_TRUE(Shown("FXU_YingBi_Defend"));
  EXPECT_FALSE(Shown("Sprite_FlipMine"));
  Wait(2);
  EXPECT_TRUE(hasEnded);
  EXPECT_TRUE(Shown("Sprite_FlipMine"));
  EXPECT_FALSE(Shown("FXU_YingBi_Defend"));
  choice->FlipTheCoin(true, {core.Get(), [&] { ADD_FAILURE() << "the screen is gone"; }});
  choice->Destory();
  // Four seconds are more than the three within which the first coin ended, so a callback that
  // outlived the screen would be caught here.
  Wait(4);
}

TEST_F(FamilyEvents, AListOfNamesKeepsItsRows) {
  auto list = GameObject::Create("List");
  FamilyListScrollView names(list, PubMethod::GetInstanceGObyPath("FamilyBattleSys/FamilyNameBox", nullptr));
  auto rows = List<Ref<FamilyNameData>>::New();
  for (int i = 0; i < 3; ++i) rows.Add(New<FamilyNameData>());
  names.Show(rows);
  ASSERT_EQ(list->ChildCount(), 3);
  EXPECT_TRUE(list->Child(2)->Find("Sprite_Bg")->IsActive());
  EXPECT_FALSE(list->Child(1)->Find("Sprite_Bg")->IsActive());
  // One name less leaves the third row in place but hidden, so the list still has three children,
  // two of them in use.
  rows.RemoveAt(0);
  names.Show(rows);
  EXPECT_EQ(list->ChildCount(), 3);
  EXPECT_FALSE(list->Child(2)->IsActive());
}

}  // namespace
