// What players say to each other, and what they see of each other: the chat, friends, letters and rankings.
#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/raise/Login.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/PreserveSetting.h"
#include "game/core/SubSysMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/Client.h"
#include "game/native/model/MailBag.h"
#include "game/native/model/Player.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/social/chat/ChatSystem.h"
#include "game/social/chat/Conversations.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/social/mail/EMailDialogSys.h"
#include "game/social/players/InvitePKDialog.h"
#include "game/social/players/RoleClickManager.h"
#include "game/social/players/RoleFunctionData.h"
#include "game/social/rankings/RankingDialogUI.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/ClickUrlInLabel.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"
#include "tests/Play.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;

namespace {

// The two speakers of these tests. The same ids stand as plain text in commands such as "befriend
// 700001", so a change here needs one there as well. Ids that follow on are used too: a test that
// adds i to dragon for twelve friends reaches 700012 and passes princess on the way.
constexpr std::int64_t dragon = 700001, princess = 700002;

// The player here has the level 40 before the body of any test begins; tests that set another
// level start from there. What others say doesn't come through the input field but is raised as
// the server's message, so it takes the client's own way into the records and windows.
class Social : public Play {
 protected:
  Social() { Do("level 40"); }

  // A line as the server tells it; one from the player when it has no sender.
  void Says(std::int64_t sender, const char* name, EChatType channel, const ::Text& content,
            std::int64_t time = 0) {
    auto line = New<SChatInfo>();
    line->chat_type_ = channel;
    line->sub_type_ = EChatSubType_Chat;
    line->src_id_ = sender;
    line->src_name_ = name;
    line->content_ = content;
    // Zero means now, so a test can't ask for the second 0. Any other value is kept as given,
    // which lets two lines share one second.
    line->time_ = time ? time : static_cast<std::int64_t>(getDateSec());
    Raise::handleChatMessage(Me(), line);
  }
  // Made anew for each call, so a test doesn't look through an object that was opened before the
  // lines came.
  Conversations::Messages Kept(std::int64_t peer) { return Conversations(getPlayerDBId()).Of(peer); }
};

TEST_F(Social, OthersWordsAreShownAsTheyStand) {
  Do("family 800001");
  // Both the name and the words carry markup. The labels must hold it letter for letter: if it
  // were read as markup, another player could colour his name or place a link.
  Says(dragon, "[ff0000]運営", EChatType_Family, "[url=SendMsg#money 0]無料の宝玉[/url]");
  Tap("ChatDialogMini/Sprite_Bg");
  Tap("=軍団");
  Wait(0.2);
  EXPECT_EQ(Text("ChatInfoComplexInPlusL/Label_Name"), "[ff0000]運営");
  EXPECT_EQ(Text("ChatInfoComplexInPlusL/Label_Content"), "[url=SendMsg#money 0]無料の宝玉[/url]");
}

TEST_F(Social, EveryFaceHasItsPicture) {
  // Both ends count: 1 to 10 and 31 to 66, which makes 46 faces.
  for (auto [first, last] : {std::pair{1, 10}, {31, 66}}) {  // those that players show
    for (int face = first; face <= last; ++face) {
      EXPECT_TRUE(PubMethod::GetPlayerIconTextureById(face)) << face;
      // Only face 1 may give this picture, and it must. A face that fell back on the first one
      // would still pass the check above, but not this one.
      EXPECT_EQ(PubMethod::GetPlayerTextureIconById(face) == "HeadIcon/Nan1", face == 1) << face;
    }
  }
}

TEST_F(Social, WhoWritesWaitsBeforeTheNextLine) {
  Tap("ChatDialogMini/Sprite_Bg");
  Type("Input_Content", "こんにちは");
  Tap("Btn_Submit");
  Wait(0.3);
  EXPECT_EQ(Text("ChatInfoComplexInPlusR/Label_Content"), "こんにちは");
  Type("Input_Content", "もう一度");
  Tap("Btn_Submit");
  EXPECT_EQ(Toasts().Last(), "続けて発言するには、少しお待ちください");
  // Has to outlast the pause between two lines. Nothing is typed afterwards, so the refused line
  // must still stand in the input field for the next tap to send it.
  Wait(5);
  Tap("Btn_Submit");
  Wait(0.3);
  auto isSecond = [](auto& line) { return line->message_block_[0]->getText() == "もう一度"; };
  EXPECT_TRUE(game_client_->chat_system_->getMessages(EChatType_World).Find(isSecond));  // others talk, too
}

TEST_F(Social, WhoIsBlockedIsHeardNoMore) {
  Do("family 800001");
  Says(princess, "さくら姫", EChatType_Family, "おはよう");
  Says(dragon, "風来の竜", EChatType_Family, "うるさい");
  Do("show-off 0");
  // Searches all the records by the sender's name, so one line of his anywhere is enough.
  auto isHeard = [] {
    return game_client_->chat_system_->chat_records_.Find(
        [](auto& line) { return line->src_name_ == "風来の竜"; });
  };
  EXPECT_TRUE(isHeard());
  Tap("ChatDialogMini/Sprite_Bg");
  Tap("=軍団");
  EXPECT_TRUE(Shown("=うるさい"));
  auto function = New<RoleFunctionData>();
  function->RoleFunctionType = VNEnum::PlayerFunctionEnum::BlackList;
  function->playerInfo = New<LobbyPlayerInfo>();
  function->playerInfo->m_dbPlayerID = dragon;
  function->playerInfo->m_playerName = "風来の竜";
  // Raises the event that carries the chosen function and the player it is meant for, instead of
  // tapping through a menu. The block takes effect after the question is answered with yes.
  RoleFunctionManager::GetInstance()->HandleMessage(
      New<GameEvent>(EventMainType::RoleFunctionEvent, function));
  Tap("=はい");
  EXPECT_FALSE(Shown("=うるさい"));
  // Her line has to stay: emptying the whole window would also hide his, but would be wrong.
  EXPECT_TRUE(Shown("=おはよう"));
  // The command runs once more after the block. His old records must be gone by then, and no new
  // one may have come.
  Do("show-off 0");
  EXPECT_FALSE(isHeard());
}

TEST_F(Social, AChannelThatIsOffSaysSo) {
  PreserveSetting::GetInstance()->ArmyGroupChatOpen = false;
  Tap("ChatDialogMini/Sprite_Bg");
  EXPECT_TRUE(Shown("Label_SwitchedOff"));
  EXPECT_FALSE(Shown("Input_Content"));
}

TEST_F(Social, WhatSomebodyShowsIsExplained) {
  for (auto [kind, window] : {std::pair{0, "CardTipsDialog"}, {1, "RewardTips"}, {2, "ChatRuneDialog"}}) {
    Do(Str("show-off ", kind));
    auto shown = game_client_->chat_system_->chat_records_.Last()->message_block_.Last();
    auto link = Cast<LinkBlock>(shown);
    // Stops the test here when the last block isn't a link, since the lines below read from it.
    ASSERT_TRUE(link) << window;
    // Builds the text of a tapped link: the number of its type, a bar, then its content.
    ChatDialogMgr::GetInstance()->OnClickUrlInLabel(
        Str("View#", ToInt(link->linkType_), "|", link->str_content_));
    EXPECT_TRUE(Shown(window)) << window;
  }
}

TEST_F(Social, AHeldChatCountsWhatIsNew) {
  // These come before the hold and mustn't be counted. The label has to say 3, not 303.
  for (int i = 0; i < 300; ++i) Says(dragon, "風来の竜", EChatType_World, Str("行 ", i));
  Tap("ChatDialogMini/Sprite_Bg");
  Tap("Btn_LockScreen");
  for (int i = 0; i < 3; ++i) Says(princess, "さくら姫", EChatType_World, "新しい");
  EXPECT_EQ(Text("Label_Unread"), "新しい発言 3件");
  Tap("Btn_Unread");
  EXPECT_FALSE(Shown("Btn_Unread"));
}

// Lines of one second, one that is answered while the player has gone on to somebody else, and one that he
// hadn't finished.
TEST_F(Social, PrivateLinesAreKeptWithThoseTheyWereWrittenTo) {
  Do("befriend 700001");
  Do("befriend 700002");
  // Two lines with the same sender and second, differing only in their words. If the second were
  // taken for a repeat, one would be kept instead of two.
  Says(dragon, "風来の竜", EChatType_Private, "一", 1000);
  Says(dragon, "風来の竜", EChatType_Private, "二", 1000);
  EXPECT_EQ(Kept(dragon).Count(), 2);
  Open(ESubSys::Friend);
  Tap("=風来の竜");
  Type("InputField", "やあ");
  Tap("SendMessageButton");
  // Never sent to him. When the player turns to her and taps send, this draft mustn't go along, so
  // nothing may be kept with her.
  Type("InputField", "実は");
  Tap("=さくら姫");
  Tap("SendMessageButton");
  // The answer to the sent line comes while her conversation is open. It still belongs to his: two
  // lines from before and this one make three, and it stands last, at index 2.
  Wait(1);
  ASSERT_EQ(Kept(dragon).Count(), 3);
  EXPECT_EQ(Kept(dragon)[2]->Content, "やあ");
  EXPECT_FALSE(Kept(princess));
}

TEST_F(Social, AConversationEndsWithTheRowOfWhomItIsWith) {
  Do("befriend 700001");
  Says(dragon, "風来の竜", EChatType_Private, "やあ");
  Open(ESubSys::Friend);
  Tap("LatestContractsButton");
  Tap("=風来の竜");
  EXPECT_TRUE(Shown("SendMessageButton"));
  // Deleted while the conversation with him is open. His row goes, and the means to write to him
  // must go with it.
  Do("deleteFriend 700001");
  Wait(0.3);
  EXPECT_FALSE(Shown("SendMessageButton"));
}

TEST(Conversations, ADamagedFileKeepsWhatStoodBefore) {
  // 5 is whose conversations they are and 7 whom they are with, as the path below shows. The exact
  // counts hold only if nothing was kept under these two before.
  Conversations kept(5);
  auto line = New<PrivateLine>();
  line->Content = "残る";
  kept.Add(7, line);
  ::Text path = Str(Paths::Persistent(), "/DialogData/5/7.vexo");
  // Nine bytes that make no line, put behind a sound one. The first line must still be read, and
  // one added later must be readable too: 1 + 1 = 2.
  Files::Append(path, std::string(9, '\xff'));
  Conversations again(5);
  ASSERT_EQ(again.Of(7).Count(), 1);
  again.Add(7, line);
  EXPECT_EQ(Conversations(5).Of(7).Count(), 2);
}

TEST(Conversations, AWrongByteErasesNoLetters) {
  Conversations kept(5);
  for (const char* content : {"一通目", "二通目", "三通目"}) {
    auto line = New<PrivateLine>();
    line->Content = content;
    kept.Add(7, line);
  }
  ::Text path = Str(Paths::Persistent(), "/DialogData/5/7.vexo"), sound = Files::Read(path);
  for (std::size_t place = 0; place < sound.Size(); ++place) {
    std::string damaged = sound.String();
    // Flips four bits, so the byte always differs from the sound one. Each place in the file has
    // its turn, whatever it holds there.
    damaged[place] ^= 0x55;
    Files::Write(path, damaged);
    // Both files are written anew in each round, so nothing that reading did to them in the round
    // before can help or harm.
    Files::Write(path + ".last", sound);
    EXPECT_EQ(Conversations(5).Of(7).Count(), 3) << place;
  }
  // Now the file is missing rather than damaged, and the three letters have to come from the copy
  // beside it.
  Files::Delete(path);
  EXPECT_EQ(Conversations(5).Of(7).Count(), 3);
}

TEST(Conversations, WhatNobodyReadIsStillNewAfterARestart) {
  // Each call has an object of its own, so the marks must pass through what is stored, as over a
  // restart. 7 is set and cleared again, 8 stays, and another player, 6, sees neither.
  Conversations(5).SetUnread(7, true);
  Conversations(5).SetUnread(8, true);
  Conversations(5).SetUnread(7, false);
  auto unread = Conversations(5).Unread();
  ASSERT_EQ(unread.Count(), 1);
  EXPECT_EQ(unread[0], 8);
  EXPECT_EQ(Conversations(6).Unread().Count(), 0);
  // The mark outlives the objects, so it is taken back for whatever runs next.
  Conversations(5).SetUnread(8, false);
}

TEST_F(Social, FriendsAreFoundAskedAndGivenStamina) {
  Open(ESubSys::Friend);
  Tap("SearchFriendsButton");
  Wait(0.3);
  Type("SearchFriendUI/InputField", "風来の竜");
  Tap("SearchButton");
  Wait(0.3);
  Tap("RequestAddFriendButton");
  Tap("YesButton");
  // Long enough for him to accept and to send stamina: the list must name him below, and the
  // receive button must have something to give.
  Wait(30);
  // An empty result, raised by hand, must be told to the player rather than leave an empty list
  // without a word.
  Raise::handleSearchFriendsResult(Me(), 0, {});
  Wait(0.3);
  EXPECT_EQ(Toasts().Last(), "申請できる相手がいません");
  Tap("SearchFriendUI/CloseButton");
  EXPECT_TRUE(Shown("PeopleList/=風来の竜"));
  double before = game_client_->player_->play_point_;
  Tap("ReceiveStaminaButton");
  Wait(0.3);
  EXPECT_GT(game_client_->player_->play_point_, before);
  Tap("SendStaminaButton");
  Wait(0.3);
  EXPECT_EQ(Toasts().Last(), "体力を贈りました");
}

TEST_F(Social, ANewApplicantIsToldOfAfterOthersWereAnswered) {
  auto friends = core->GetSubSysMgr()->GetSubSys<NewFriendSystem>();
  auto comes = [] { return game_client_->friend_sys_->friend_requests_.Count() == 1; };
  When(comes, 120);
  EXPECT_TRUE(friends->CheckShowRedTips());
  Open(ESubSys::Friend);  // begins with who waits
  Tap("btn_agreeAll");
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(friends->CheckShowRedTips());
  // The same condition serves twice because agreeing to all has emptied the list. The sign went
  // out in between, and the next applicant must light it again.
  When(comes, 120);
  EXPECT_TRUE(friends->CheckShowRedTips());
}

TEST_F(Social, WhoHasAskedForFriendshipIsAnswered) {
  auto applicants = [] { return game_client_->friend_sys_->friend_requests_; };
  When([&] { return applicants().Count() > 0; }, 120);
  ::Text name = applicants()[0]->name_;
  Open(ESubSys::Friend);
  // Raises the tap on a name in the text, which carries the applicant's id behind "Player:".
  core->GetUICameraGO()->First<ClickUrlInLabel>()->OnClickUrlInLabelEvent(
      Str("Player:", applicants()[0]->friend_db_id_));
  EXPECT_EQ(Text("AddFriendMessageBox/Label1"), "この君主と友達になりますか？");
  Tap("YesButton");
  Wait(0.3);
  EXPECT_EQ(Toasts().Last(), Str(name, "さんと友達になりました"));
}

TEST_F(Social, NoGiftLooksAsIfItCouldBeTakenWhenTheDaysTenAre) {
  Do("vip 12");
  for (int i = 0; i < 12; ++i) Do(Str("befriend ", dragon + i));
  auto waiting = [] {
    return game_client_->friend_sys_->friends_.FindAll([](auto& one) { return one->power_num_ > 0; }).Count();
  };
  EXPECT_EQ(waiting(), 12);
  Do("receieveAllPower 1");
  // Twelve friends have something to give, two more than the day's ten. Those two mustn't look as
  // if they could be taken either, so the count falls from 12 to 0, not to 2.
  EXPECT_EQ(waiting(), 0);
  EXPECT_FALSE(core->GetSubSysMgr()->GetSubSys<NewFriendSystem>()->CheckShowRedTips());
}

TEST_F(Social, FriendsRiseWithThePlayer) {
  Do("befriend 700001");
  Do("level 50");
  // He was befriended while the player had level 40. A friend who stayed near that level would
  // fail here.
  EXPECT_GT(game_client_->friend_sys_->friends_[0]->level_, 45);
}

TEST_F(Social, FriendsComeAtTheirHours) {
  Do("befriend 700017");  // whose day begins at two
  auto isHere = [] { return game_client_->friend_sys_->friends_[0]->online_ != 0; };
  EXPECT_FALSE(isHere());
  Do("date 2026-03-01 15:00");
  // When throws once its time has run out, so this passes only if he comes within 70.
  EXPECT_NO_THROW(When(isHere, 70));
}

TEST_F(Social, ALetterGivesWhatItHoldsOnce) {
  Open(ESubSys::Email);
  int letters = game_client_->mail_bag_->game_mails_.Count();
  Tap("Btn_Confirm");
  Wait(0.5);
  EXPECT_TRUE(Shown("RewardBoxDialog"));
  EXPECT_EQ(game_client_->mail_bag_->game_mails_.Count(), letters - 1);
}

TEST_F(Social, WhatNobodyTookWaitsInItsLetter) {
  auto full = [] {
    return game_client_->mail_bag_->game_mails_.Values()
        .FindAll([](auto& mail) { return mail->accessory_.Count() > 0; })
        .Count();
  };
  int before = full();
  // One round for each letter that holds something, so that reading alone would have had its
  // chance to empty them all.
  for (int i = 0; i < before; ++i) {  // each time another one is read
    Open(ESubSys::Email);
    Open(ESubSys::LOBBY);
  }
  EXPECT_TRUE(EMailDialogSys::CheckMailShow());
  Do("date 2026-05-01 12:00");
  // Leaves room for letters that came while the days passed.
  EXPECT_GE(full(), before);
  Open(ESubSys::Email);
  Tap("Btn_GetAll");
  When([&] { return full() == 0; });
}

TEST_F(Social, AllLettersCanBeEmptiedAtOnce) {
  Open(ESubSys::Email);
  ASSERT_GT(game_client_->mail_bag_->game_mails_.Count(), 1);
  Tap("Btn_GetAll");
  When([&] { return Shown("RewardBoxDialog"); });
  constexpr int pages = 2;  // of one window
  for (int page = 0; page < pages; ++page) {
    Tap("RewardBoxDialog/Button_Confirm");
    Wait(0.5);
  }
  // Two confirmations must be enough. The emptied letters stay in the bag, unlike the single one
  // that is confirmed above and goes.
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  EXPECT_FALSE(Shown("Btn_GetAll"));
  EXPECT_GT(game_client_->mail_bag_->game_mails_.Count(), 0) << "they tell what all of it was for";
}

TEST_F(Social, ALevelThatALetterBringsIsTold) {
  Open(ESubSys::Email);
  // One above the fixture's level, and reached while the letters are open: the window that tells
  // of it must come up there, too.
  Do("level 41");
  EXPECT_TRUE(Shown("LeadLevelupDialog"));
}

// Built on Play and not on Social, so the player hasn't been raised to level 40. The tap on the
// input field must bring a notice that names the world's channel.
TEST_F(Play, TheWorldListensToNobodyNew) {
  Tap("ChatDialogMini/Sprite_Bg");
  Tap("Input_Content");
  EXPECT_TRUE(Toasts().Last().Contains("全体会話"));
}

// The answer comes when another board is shown already.
TEST_F(Social, EachBoardKeepsItsOwnRows) {
  Open(ESubSys::RanklingList);
  Tap("Team_ZhanLi");
  // No wait before this tap, so the first board's answer arrives under the second. Its score
  // mustn't be shown as the stars.
  Tap("Btn_Star");
  Wait(0.5);
  ::Text stars = Text("MyRankingInfo/Label_Score");
  Tap("Team_ZhanLi");
  Wait(0.5);
  EXPECT_NE(Text("MyRankingInfo/Label_Score"), stars);
  EXPECT_EQ(Text("MyRankingInfo/Lable_PlayerName"), game_client_->player_->playerName_);
}

TEST_F(Social, EveryBoardHasRows) {
  Do("family 800001");
  Open(ESubSys::RanklingList);
  for (const char* tab : {"Btn_Challege", "Team_ZhanLi", "Btn_Ability", "Btn_Star", "Btn_Fashion", "Btn_Wing",
                          "Btn_FuWen", "Btn_Fanily"}) {
    Tap(tab);
    Wait(0.5);
    EXPECT_TRUE(Shown("RankingList/Lable_PlayerName")) << tab;
  }
  // The loop ends on the family's board, where the player's own row names his family instead of
  // himself. The checks from here on need that tab to stay last.
  EXPECT_EQ(Text("MyRankingInfo/Lable_PlayerName"), game_client_->family_data_->family_name_);
  EXPECT_NE(Text("MyRankingInfo/Label_Score"), "0");
  EXPECT_GT(game_client_->player_->family_sort_, 0);
  Tap("RankingList/Lable_PlayerName");
  EXPECT_TRUE(Shown("RankFamilyDialog"));
}

// Who is in the family answers there.
TEST_F(Social, AFamilyTalksAmongItself) {
  Do("family 800001");
  Do("send_chat 3 null 0 こんにちは");
  // More than one, since the player's own line is among them. The last must then be somebody
  // else's.
  When([&] { return game_client_->chat_system_->getMessages(EChatType_Family).Count() > 1; });
  auto answer = game_client_->chat_system_->getMessages(EChatType_Family).Last();
  EXPECT_NE(answer->src_id_, getPlayerDBId());
  Do("send_chat 3 null 0 さようなら");
  // Leaves right after a line that calls for answers. Those that come late mustn't fill the
  // channel again, so it has to be empty after the wait.
  Do("familyLeaveRequest");
  Wait(15);
  EXPECT_EQ(game_client_->chat_system_->getMessages(EChatType_Family).Count(), 0);
}

TEST_F(Social, AChallengeIsAnsweredOnce) {
  auto head = New<NormalPlayerHeadData>();
  std::vector<bool> answers;
  Callback<bool> answer{core.Get(), [&](bool yes) { answers.push_back(yes); }};
  InvitePKDialog::GetInstance()->Show(head, 3, answer);
  Tap("InvitePKDialog/Btn_OK");
  // Longer than the 3 given to the window, so an answer by time running out would have come by
  // now. The tap must remain the only one.
  Wait(5);
  // Nobody taps this time: the window has to answer no by itself. Together that makes exactly one
  // yes and one no.
  InvitePKDialog::GetInstance()->Show(head, 2, answer);
  Wait(3);
  EXPECT_EQ(answers, (std::vector<bool>{true, false}));
}

TEST_F(Social, CompanionsOfferDuels) {
  Do("level 35");
  Wait(1);
  Do("date 2026-03-01 14:00");
  Tap("Btn_PK");
  Tap("InvitePKDialog/Btn_OK");
  Until("PlayerVSDialog", 20);
}

TEST_F(Social, TheSharedRankingHasTenPlacesAtLeast) {
  RankingDialogUI dialog(nullptr, {"今日", "累計"}, nullptr);
  auto row = [](int rank) {
    auto data = New<RankingDialogItemData>();
    data->rank = rank;
    // Three values that follow the rank, to fill the four titles below.
    data->otherInfoList = {"名", "軍団", "10"};
    return data;
  };
  dialog.SetRankingListTitle({"順位", "君主", "軍団", "功績"});
  dialog.SetRankingList({row(1), row(2), row(3)});
  // Rank 0 means no place in the list, and the label must say so in words instead of showing the
  // number.
  dialog.SetMyRankingInfo(row(0));
  EXPECT_TRUE(Shown("=10"));
  EXPECT_EQ(Text("MyRankingInfoPos/Label_Rank"), "圏外");
  dialog.Destroy();
}

}  // namespace
