// The dialogs and widgets that all features share, as a player meets them.
#include <set>

#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/input/Input.h"
#include "engine/play/Sight.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"
#include "game/config/TI18N.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/model/RuneBag.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/RewardSpecialShowConfigMap.h"
#include "game/ui/dialogs/BulletinDataMap.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/InputWordDialog.h"
#include "game/ui/dialogs/OfficialRankUpDialogUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RestraintDialogMgr.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/dialogs/RewardRollDialogUI.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/dialogs/TextDialogUI.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/CutDownLeftTime.h"
#include "game/ui/widgets/ExhibitionView.h"
#include "game/ui/widgets/LoopScrollView.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// The tests open dialogs through their managers, act as a player with touches and keys, and read
// what is shown below the UI camera. Time matters throughout, as many rules are about how soon
// something may be answered. Each test gets a new fixture and begins with 12 of item 30013.
class Dialogs : public Play {
 protected:
  Dialogs() { Do("own 30013 12"); }

  static Ref<ItemNormalData> Item(int sid, int count) {
    auto item = PubMethod::GetItemNormalData(sid);
    item->RewardType = ERewardType_Item;
    item->ItemCount = count;
    return item;
  }
  // The counts rise from 1, so the last item can be known by its count: of Items(11) it is the one
  // with 11.
  static List<Ref<ItemNormalData>> Items(int count) {
    auto items = List<Ref<ItemNormalData>>::New();
    for (int i = 0; i < count; ++i) {
      auto item = Item(30013, i + 1);
      item->ItemId += i;  // different ones don't merge
      items.Add(item);
    }
    return items;
  }
  void OpenAndDestroy() {
    auto hub = PublicDialogSys::GetInstance();
    hub->ShowTextDialog("?", nullptr);
    hub->HideTextDialog();
    hub->ShowOfficialRankUpDialog(nullptr, false, New<NormalCardHeadData>(), New<NormalCardHeadData>(),
                                  New<RankUpAdditionData>("", ""), New<RankUpAdditionData>("", ""),
                                  New<RankUpAdditionData>("", ""));
    hub->HideOfficialRankUpDialog();
    RestraintDialogMgr::GetInstance()->ShowRestraintDialog(nullptr);
    RestraintDialogMgr::GetInstance()->Destroy();
    auto power = New<FightingValueChangeUI>();
    power->PlayerLerper(1, 100, 1, 1);
    auto roll = New<RewardRollDialogUI>(core->GetUICameraGO());
    roll->ShowRewardRollBox(Items(3));
    Wait(1);
    roll->Destroy();
    power->Destroy();
  }
  // Counts the rows that are switched on for the present page. The dialog must exist, for the
  // search goes straight through it.
  int Rows() {
    int shown = 0;
    for (auto row : core->GetUICameraGO()->Find("RewardBoxDialog")->Find("RewardsList")->Children()) {
      shown += row->IsActive();
    }
    return shown;
  }
};

}  // namespace

TEST_F(Dialogs, AnswersReachWhoAskedLast) {
  auto hub = PublicDialogSys::GetInstance();
  ::Text answers = "";
  // Makes a call that writes down the asker's name and the event, so that the text shows who was
  // answered, how and in which order.
  auto asker = [&](const char* name) {
    return DialogEventCall{core.Get(), [&answers, name](DialogEventType event, Value) {
                             answers = Str(answers, name, NameOf(event), " ");
                           }};
  };
  hub->ShowTextDialog("一", asker("first "));
  hub->ShowTextDialog("二", asker("second "));
  EXPECT_EQ(Text("Type_Normal/Label_Content"), "二");
  Tap("TextDialogOfPublic/Btn_Right");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  // Reads and clears in one step, so that the next expectation sees just what came since.
  EXPECT_EQ(std::exchange(answers, ""), "second RightBtn ");

  // Only a button closes it, and only then can the player pass.
  hub->ShowTextDialog("三", false, asker(""), TextDialogType::OneBtn);
  EXPECT_FALSE(Shown("TextDialogOfPublic/Btn_Left"));
  Tap("TextDialogOfPublic/Btn_CloseBg");
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
  Tap("TextDialogOfPublic/Btn_Center");
  EXPECT_EQ(std::exchange(answers, ""), "CenterBtn ");

  // One that its caller closes stays, whatever else opens; the toggle is off again for the next one.
  hub->ShowTextDialog("四", asker(""), TextDialogType::TwoBtn, 100, false, false, true, true);
  Tap("Toggle0");
  Tap("TextDialogOfPublic/Btn_Left");
  // The touch on Btn_Left has left the dialog open and the toggle on; opening the item dialog must
  // not push it aside either.
  hub->ShowGetPathDialog(30013);
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
  EXPECT_TRUE(hub->GetTextToggleValue());
  hub->ShowTextDialog("五", asker(""));
  EXPECT_FALSE(Shown("Toggle0"));
  EXPECT_FALSE(hub->GetTextToggleValue());
  hub->HideTextDialog();
  EXPECT_FALSE(Shown("TextDialogOfPublic"));

  hub->ShowTextDialog("六", nullptr);
  hub->TextDialog()->SetContentByType("50|120|1/5",
                                      TextDialogType::BuyPlayPoint);  // a purchase that comes late
  EXPECT_EQ(Text("Type_Normal/Label_Content"), "六");
  EXPECT_FALSE(Shown("Type_BuyPlayPoint"));
  hub->ShowTextDialog("50|120", nullptr, TextDialogType::BuyPlayPoint);  // a part is missing
  // Three parts are needed and two came: the text isn't shown as a plain question, but there still
  // is a button to leave by.
  EXPECT_FALSE(Shown("Type_Normal"));
  EXPECT_TRUE(Shown("TextDialogOfPublic/Btn_Left"));
}

TEST_F(Dialogs, QuestionsThatMustBeAnsweredComeBackAsTheyWere) {
  // Far above the 100 passed elsewhere. Questions of this rank aren't dropped when another opens
  // over them.
  constexpr int pressing = 10000;
  auto hub = PublicDialogSys::GetInstance();
  ::Text answered = "";
  auto answer = [&](const char* question) {
    return DialogEventCall{core.Get(), [&, question] { answered = Str(answered, question); }};
  };
  hub->ShowTextDialog("一", answer("一"), TextDialogType::TwoBtn, pressing);
  hub->SetTextTwoBtnName("甲", "乙");
  hub->ShowTextDialog("二", false, answer("二"), TextDialogType::OneBtn, pressing);
  // An ordinary question lies on top of both. Answering uncovers them in reverse, each with its
  // own buttons: "二" with the one in the centre, then "一" with two.
  hub->ShowTextDialog("三", answer("三"));
  Tap("TextDialogOfPublic/Btn_Right");
  EXPECT_EQ(Text("Type_Normal/Label_Content"), "二");
  Tap("TextDialogOfPublic/Btn_Center");
  EXPECT_EQ(Text("Type_Normal/Label_Content"), "一");
  Tap("TextDialogOfPublic/Btn_Left");
  EXPECT_EQ(answered, "三二一");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
}

TEST_F(Dialogs, HastyTouchesAnswerNoQuestionNorTheNextOne) {
  auto hub = PublicDialogSys::GetInstance();
  int answers = 0;
  auto ask = [&] { hub->ShowTextDialog("一", {core.Get(), [&] { ++answers; }}); };
  ask();
  // This answer leaves the pointer where the button of the next question will lie.
  Tap("TextDialogOfPublic/Btn_Right");
  for (bool takesKeys : {true, false}) {
    int before = answers;
    ask();
    if (!takesKeys) hub->LetNoKeySayYes();
    // Three series of touches, with gaps of up to half a second, go on from the earlier ones and
    // must count for nothing. After 0.2 seconds more of rest a single touch is an answer.
    for (double pause : {0.1, 0.35, 0.5}) GoOnTouching(3, pause);
    EXPECT_EQ(answers, before);
    Wait(0.2);
    GoOnTouching(1, 0.1);
    EXPECT_EQ(answers, before + 1);
  }
}

// He has touched something else before, and means the answer.
TEST_F(Dialogs, AnImpatientPlayerIsAnswered) {
  auto pointAt = [](Vec2 place) {
    Input::Add({.kind = InputEvent::Kind::PointerMove, .position = place});
    World::Frame();
  };
  for (double first : {0.05, 0.3, 0.55}) {
    pointAt({5, 5});
    GoOnTouching(1, 0.1);
    int answers = 0;
    PublicDialogSys::GetInstance()->ShowTextDialog("一", {core.Get(), [&] { ++answers; }});
    Wait(first);
    pointAt(UICamera::Main()->ToScreen(World::FindActive("TextDialogOfPublic/Window/Btn_Right")->Position()));
    // These gaps are no longer than those in the test above, but the pointer has come from
    // elsewhere, so a touch counts. The remaining touches must not make it more than one.
    GoOnTouching(3, 0.45);
    EXPECT_EQ(answers, 1) << first;
  }
}

// Escape closes the window on top, once however long it is held; only where there is none it asks whether to
// end the game, which takes a touch.
TEST_F(Dialogs, KeysAnswerWhatLiesOnTopButNeverEndTheGame) {
  constexpr const char* question = "Type_Normal/Label_Content";
  auto hub = PublicDialogSys::GetInstance();
  auto strike = [this](const char* key) {
    Wait(0.7);  // so soon it would be meant for what lay there before
    Key(key);
    Wait(0.1);
  };
  int answers = 0;
  hub->ShowTextDialog("一", {core.Get(), [&] { ++answers; }});
  // The higher rank covers "一" instead of replacing it, as an equal one would; answering it brings
  // "一" back, itself still unanswered.
  hub->ShowTextDialog("再接続", nullptr, TextDialogType::TwoBtn, 10000);
  EXPECT_EQ(Text(question), "再接続");
  strike("Return");
  EXPECT_EQ(Text(question), "一");  // it was only covered
  Wait(0.5);
  // KeyDown without KeyUp in between is one long press. The first closes "一" with an answer; the
  // later ones find nothing open and must not bring the question about ending the game.
  for (int repeats = 0; repeats < 3; ++repeats) {  // as the system tells of a key that is held
    Input::Add({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
    Wait(0.5);
    EXPECT_FALSE(Shown("TextDialogOfPublic"));
  }
  // Without the release the next Escape would still belong to the long press.
  Input::Add({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
  EXPECT_EQ(answers, 1);

  // Now nothing is open, so Escape asks. Return and Space leave that question standing, a second
  // Escape takes it away, and the game runs on.
  strike("Escape");
  EXPECT_EQ(Text(question), TI18N::GetLang(3445));
  strike("Return");
  strike("Space");
  EXPECT_EQ(Text(question), TI18N::GetLang(3445));
  strike("Escape");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  EXPECT_FALSE(World::HasQuit());
}

TEST_F(Dialogs, EscapeStruckOnTheWayToAnotherScreenAsksNothing) {
  for (ESubSys screen : {ESubSys::BAG, ESubSys::FightFieldMapSys}) {
    Open(screen);
    Wait(0.5);
    // One strike is enough to lead back to the town. The second and the held key (30 * 0.03 = 0.9
    // seconds) fall into the way there, and must not bring up the question.
    for (int strikes = 0; strikes < 2; ++strikes) Key("Escape");
    for (int repeats = 0; repeats < 30; ++repeats) {  // held, as the system tells of it
      Input::Add({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
      Wait(0.03);
    }
    Input::Add({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
    Wait(1);
    EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
    EXPECT_FALSE(Shown("TextDialogOfPublic"));
  }
  // A strike during loading is lost, not kept for later: a second afterwards nothing has come. The
  // last strike shows that Escape does ask again.
  LoadingUIMgr::GetInstance()->ShowLoading(true);
  Key("Escape");
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  Wait(1);
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  Key("Escape");
  EXPECT_TRUE(Shown("TextDialogOfPublic"));
}

// What leads back is only hidden for a moment, over the town as elsewhere.
TEST_F(Dialogs, EscapeAsksNothingWhileAWayBackIsHidden) {
  // The button that closes the reward isn't there yet, so Escape has nothing to strike, and must
  // not act as if the town lay open.
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Items(1), false, nullptr);
  Key("Escape");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  Until("RewardBoxDialog/Button_Confirm");
  Wait(1);
  Key("Escape");
  Wait(1);
  EXPECT_FALSE(Shown("RewardBoxDialog"));

  Open(ESubSys::BAG);
  auto arrow = World::FindActive("BagSystemRoot/Button_Back");
  arrow->SetActive(false);
  Key("Escape");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  arrow->SetActive(true);
  Key("Escape");
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
}

TEST_F(Dialogs, TipsReportTheirToggle) {
  auto hub = PublicDialogSys::GetInstance();
  int toggled = 0, others = 0;
  // One call sorts the events into toggles and others. The fourth part of the content becomes the
  // toggle's label, and the last argument leaves closing to the caller, which is why the touch on
  // the background is reported but the tip stays.
  hub->ShowTipDialog("300|diamond|宝箱|今日は聞かない",
                     {core.Get(), [&](DialogEventType event,
                                      Value) { ++(event == DialogEventType::ToggleBtn ? toggled : others); }},
                     TextDialogType::BuyPlayPoint, 100, false, false, true);
  EXPECT_EQ(Text("TipDialog/Toggle/Label"), "今日は聞かない");
  Tap("TipDialog/Toggle");
  Tap("TipDialog/Toggle");
  EXPECT_EQ(toggled, 2);
  Tap("TipDialog/Btn_CloseBg");
  EXPECT_EQ(others, 1);
  EXPECT_TRUE(Shown("TipDialog"));
  hub->HideTipDialog();
  EXPECT_FALSE(Shown("TipDialog"));
}

TEST_F(Dialogs, SmallWindowsAreKnownWhileTheyAreOpen) {
  auto hub = PublicDialogSys::GetInstance();
  // Taken once and read to the end: the list is shared with the hub, so later openings show in it.
  auto open = hub->GetCurSysDialogOpened();
  hub->ShowSysTypeDialog(ESysTypeDialog::Coloring);  // isn't one
  EXPECT_EQ(open.Count(), 0);
  hub->ShowSysTypeDialog(ESysTypeDialog::FamilyDonate);
  EXPECT_EQ(Text("FlashDialog/Label_Content"), TI18N::GetLang(2476));
  hub->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
  // Opened twice and closed once, this kind keeps one entry behind FamilyDonate: 1 + 2 - 1 = 2.
  hub->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
  hub->CloseSysTypeDialog(ESysTypeDialog::MoneyToCoin);
  ASSERT_EQ(open.Count(), 2);
  EXPECT_EQ(open[1], ESysTypeDialog::MoneyToCoin);
}

TEST_F(Dialogs, WhatIsLackingLeadsToWhereItIs) {
  struct Listener : Shared, IEventHandler {
    bool HandleMessage(Ref<GameEvent> evt) override {
      auto answer = evt->Para.As<Values>();
      heard = Str(heard, answer[0].As<bool>(), answer[1].As<::Text>(), " ");
      return true;
    }
    bool IsHasHandler(Ref<GameEvent>) override { return true; }
    ::Text heard = "";
  };
  auto listener = New<Listener>();
  core->GetEventMgr()->RegisterHandler(EventMainType::CommonAlertWinEvent, listener);
  ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::GoldMoneyLack);  // which opens later
  EXPECT_FALSE(ResourcesLackSys::showed());
  EXPECT_TRUE(Text("FlashDialog/Label_Content").Contains("銅銭の購入"));
  // At this level the purchase of coins is open, as the last lines show: the call that gave a
  // toast above then gives a window.
  Do("level 7");
  ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::PointLack, "tag");
  Tap("TipWindowDialog/Btn_Close");
  EXPECT_EQ(std::exchange(listener->heard, ""), "Falsetag ");
  EXPECT_FALSE(Shown("TextDialogOfPublic"));
  ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::PointLack, "tag");
  Tap("TipWindowDialog/Btn_Right");
  EXPECT_EQ(listener->heard, "Truetag ");
  EXPECT_TRUE(Shown("Type_BuyPlayPoint"));
  EXPECT_FALSE(ResourcesLackSys::showed());
  ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::GoldMoneyLack);
  EXPECT_TRUE(ResourcesLackSys::showed());
}

TEST_F(Dialogs, NoticesScrollByOneAfterTheOther) {
  for (const char* notice : {"一", "二"}) ServerEvents::ShowClientHint(EHintType_Board, notice);
  When([this] { return Text("GameBoardUi/Label_Tip") == "一"; });
  double began = Clock::GameTime();
  When([this] { return Text("GameBoardUi/Label_Tip").IsNone(); });
  double pass = Clock::GameTime() - began;
  When([this] { return Text("GameBoardUi/Label_Tip") == "二"; });
  EXPECT_NEAR(Clock::GameTime() - began, pass + 2, 0.2);  // a pause follows each
  // The second pass has begun just now. With a pass of 8 seconds the board is still there after
  // 9.5, in the pause, and gone after 10.5.
  Wait(pass + 1.5);
  EXPECT_TRUE(Shown("GameBoardUi"));
  Wait(1);
  EXPECT_FALSE(Shown("GameBoardUi"));
}

TEST_F(Dialogs, NoticesKeepTheirColoursAndTheXOfAName) {
  ServerEvents::ShowClientHint(EHintType_Board, "[ffd070]X68000[-]");
  Until("GameBoardUi/Label_Tip");
  // The label's text is laid out anew: if its first place is a coloured X, the code in brackets
  // has been read as a colour and the letter has survived.
  auto first =
      TextLayout(Sight::Find("GameBoardUi/Label_Tip")[0]->Get<Label>()->GetText(), {}).GetPlaces()[0];
  EXPECT_EQ(first.letter->GetCode(), U'X');
  EXPECT_TRUE(first.hasColor);
}

TEST_F(Dialogs, RewardsShowTenAtATime) {
  auto dialog = RewardBoxDialogUIMgr::GetInstance();
  int seen = 0;
  // Eleven make a page of ten and a page of one. The call comes when the last page closes, not
  // when the page is turned.
  dialog->ShowDialog(Items(11), true, {core.Get(), [&] { ++seen; }});
  EXPECT_TRUE(Shown("RewardBoxDialog/Box"));
  Tap("RewardBoxDialog/Btn_CloseBg");  // the player needn't watch the chest
  EXPECT_FALSE(Shown("RewardBoxDialog/Box"));
  Until("Button_Confirm/Label");
  Wait(1);
  EXPECT_EQ(Rows(), 10);
  Tap("Button_Confirm");
  EXPECT_EQ(Rows(), 1);
  EXPECT_EQ(Text("RewardsList/Label_ItemCount"), "11");
  EXPECT_EQ(seen, 0);
  Wait(1);
  Tap("RewardBoxDialog/Btn_CloseBg");
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  EXPECT_EQ(seen, 1);
}

// However quickly they are struck; only questions that come by themselves wait until they rest.
TEST_F(Dialogs, KeysCloseRewardsAsSoonAsTheyCanBeSeen) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Items(1), false, nullptr);
  // The strikes come 0.2 seconds apart for about two seconds, so the keys don't rest as long as a
  // question would demand.
  for (int strikes = 0; strikes < 10; ++strikes) {
    Wait(0.2);
    Key("Return");
  }
  EXPECT_FALSE(Shown("RewardBoxDialog"));
}

TEST_F(Dialogs, ANewRewardTakesThePlaceOfTheOld) {
  auto dialog = RewardBoxDialogUIMgr::GetInstance();
  int first = 0, second = 0;
  dialog->ShowDialog(Items(1), true, {core.Get(), [&] { ++first; }});
  Wait(0.4);  // its chest is about to open
  dialog->ShowDialog(Items(2), true, {core.Get(), [&] { ++second; }});
  Wait(0.25);
  EXPECT_TRUE(Shown("RewardBoxDialog/Box"));  // the first one's chest doesn't end this one's
  Wait(2);
  EXPECT_EQ(Rows(), 2);
  dialog->HideUI();
  // HideUI answers nobody. The wait gives anything left over the time to show the dialog again or
  // to call.
  Wait(2);
  EXPECT_FALSE(Shown("RewardBoxDialog"));
  EXPECT_EQ(first + second, 0);

  // Equal ones are one, unless somebody wants them apart.
  dialog->ShowDialog({Item(30013, 3), Item(30014, 1), Item(30013, 5)}, false, nullptr);
  Wait(1);
  // Three rewards make two rows, and the first one holds 3 + 5 = 8.
  EXPECT_EQ(Rows(), 2);
  EXPECT_EQ(Text("RewardsList/Label_ItemCount"), "8");
}

TEST_F(Dialogs, TipsLieBesideWhatIsTouchedAndGiftsShowWhatTheyHold) {
  auto tips = CommonTipsManager::GetInstance();
  auto ui = core->GetUICameraGO();
  // Both points lie 10 short of the edges of a 1280 by 720 screen, where a box laid beside them
  // could stick out. It must stay inside, with one unit of tolerance.
  for (Vec3 corner : {Vec3{630, 350, 0}, Vec3{-630, -350, 0}}) {
    tips->showTips(ui, Item(30013, 1), ui->ToWorld(corner), {}, true, "", 0);
    auto box = Widget::BoundsOf(ui->Find("RewardTips"), ui);
    EXPECT_GE(box.min.x, -641);
    EXPECT_GE(box.min.y, -361);
    EXPECT_LE(box.max.x, 641);
    EXPECT_LE(box.max.y, 361);
    tips->hideTips();
    EXPECT_FALSE(Shown("RewardTips"));
  }
  auto touched = ui->Find("Button_Battle");
  tips->showTips(ui, Item(30013, 1), touched, 0);
  auto area = [&](const Ref<GameObject>& object) { return Widget::BoundsOf(object, ui).Area(); };
  // An empty area overlaps nothing, so without this the next expectation could hold and mean
  // nothing.
  EXPECT_TRUE(area(touched).Size().x > 0);
  EXPECT_FALSE(area(ui->Find("RewardTips")).Overlaps(area(touched)));
  tips->hideTips();
  tips->showTips(ui, Item(30024, 1));
  // A gift shows nothing when its tips are asked for; the box with its contents opens when they
  // are hidden.
  EXPECT_FALSE(Shown("RewardTips"));
  EXPECT_FALSE(Shown("JewelBoxDialog"));
  tips->hideTips();
  EXPECT_EQ(Text("JewelBoxDialog/Label_Title"), "旅立ちの宝箱の中身");
  EXPECT_EQ(ui->Find("JewelBoxDialog")->Find("Con_Item")->ChildCount(), 5);
  Tap("JewelBoxDialog/Button_Close");
  EXPECT_FALSE(Shown("JewelBoxDialog"));
}

TEST_F(Dialogs, ShowsWhereAnItemComesFrom) {
  auto hub = PublicDialogSys::GetInstance();
  int closed = 0;
  Open(ESubSys::BAG);
  hub->ShowGetPathDialog(30013, 0, {core.Get(), [&](DialogEventType event, Value) {
                                      closed += event == DialogEventType::CloseBtn;
                                    }});
  Wait(0.2);
  EXPECT_EQ(Text("HeadInfo/Label_ItemCount"), "12個");
  Tap("Panel_GetPathList/1");  // not reached yet
  EXPECT_TRUE(Shown("ItemGetFromDialog"));
  EXPECT_EQ(Text("FlashDialog/Label_Content"), Str(TI18N::GetLang(2429), "\n", TI18N::GetLang(1216)));
  // Another screen hides the dialog, and the one for coins opened there doesn't replace it: on the
  // way back the first returns with its 12.
  Open(ESubSys::ChargeSys);
  EXPECT_FALSE(Shown("ItemGetFromDialog"));
  hub->ShowGetPathDialog(ECostType_Coin);
  PubMethod::NormalBackToLastSysCall();
  Wait(0.5);
  EXPECT_EQ(Text("HeadInfo/Label_ItemCount"), "12個");
  Tap("ItemGetFromDialog/Btn_Close");
  EXPECT_EQ(closed, 1);
  // Closed by the player, it is forgotten, and the same trip brings nothing back.
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  Wait(0.5);
  EXPECT_FALSE(Shown("ItemGetFromDialog"));
  Open(ESubSys::LOBBY);

  hub->ShowGetPathDialog(30013, 5);
  Tap("Panel_GetPathList/0");
  EXPECT_FALSE(Shown("ItemGetFromDialog"));
  Until("PreWarSys");
  for (int battle = 0; battle < 3; ++battle) {  // as many as it takes to get enough
    Tap("Button_Fight");
    Until("FormationSys_New");
    Tap("FormationSys_New/Button");
    Until("Button_Pause");
    Do("closeField");
    Until("PreWarSys");
  }
  Tap("PreWarSys/Button_Close");
  Until("Button_Battle", 10);  // back where the player was
}

TEST_F(Dialogs, AsksHowManyToBuy) {
  auto hub = PublicDialogSys::GetInstance();
  int bought = 0;
  DialogEventCall answer = {core.Get(), [&](DialogEventType, Value count) { bought = count.As<int>(); }};
  auto request = New<BuyItemData>();
  request->Count = 97;
  request->MaxCount = 99;
  request->Price = 30;
  hub->ShowBuyItemDialog(request, answer);
  Tap("OprArea/Btn_Reduce");
  EXPECT_EQ(Text("Label_SaleCount"), "96");
  // Held, the button goes on counting and stops at the limit: from 96 to 99, and 99 * 30 = 2970.
  Hold("OprArea/Btn_Add", 1);
  EXPECT_EQ(Text("Label_SaleCount"), "99");
  EXPECT_EQ(Text("Label_SaleRecieveCount"), "2970");
  Tap("BuyItemDialog/Btn_Sale");
  EXPECT_EQ(bought, 99);

  // Experience: the limit itself isn't reached, and never less than one.
  request->bExp = true;
  hub->ShowBuyItemDialog(request, answer);
  Tap("Btn_Max");
  Tap("Btn_Add_exp");
  EXPECT_EQ(Text("Label_SaleCount_exp"), "98");
  // The 98 above is one below the limit of 99. By the same rule a limit of 0 would give -1, but
  // one is the least that can be bought.
  request->MaxCount = 0;
  hub->ShowBuyItemDialog(request, answer);
  Tap("Btn_Max");
  Tap("BuyItemDialog/Btn_Sale");
  EXPECT_EQ(bought, 1);
}

TEST_F(Dialogs, PutsFragmentsTogether) {
  ::Text answers = "";
  CompositeDialog::Answer answer = {core.Get(),
                                    [&](bool yes, int count) { answers = Str(answers, yes, count, " "); }};
  auto request = New<CompositeDialogData>();
  request->DebrisData = Item(30013, 7);
  request->ItemData = Item(30014, 1);
  request->UseDebrisCount = 3;
  request->OneCost = 500;
  auto dialog = CompositeDialog::GetInstance();
  dialog->Show(request, answer);
  // Seven pieces at three each make two at most. Holding the button stops there, at 2 * 500 =
  // 1000.
  EXPECT_EQ(Text("CompositeItemDialog/Label_SaleCount"), "1/2");
  Hold("CompositeItemDialog/Btn_Add", 1.5);
  EXPECT_EQ(Text("CompositeItemDialog/Label_SaleCount"), "2/2");
  EXPECT_EQ(Text("CompositeItemDialog/Label_SaleRecieveCount"), "1000");
  Tap("Btn_Composite");
  EXPECT_TRUE(Shown("CompositeItemDialog"));
  // Two pieces are fewer than the three needed, so the choice is 0 of 0 and can't be raised. The
  // dialog is still open from before and is filled again.
  request->DebrisData->ItemCount = 2;
  dialog->Show(request, answer);
  Tap("CompositeItemDialog/Btn_Add");
  EXPECT_EQ(Text("CompositeItemDialog/Label_SaleCount"), "0/0");
  Tap("CompositeItemDialog/Btn_Close");
  EXPECT_FALSE(Shown("CompositeItemDialog"));
  EXPECT_EQ(answers, "True2 False0 ");
}

TEST_F(Dialogs, AsksForMoneyWordsAndStars) {
  int paid = 0, stars = -1;
  Callback<> pay = {core.Get(), [&] { ++paid; }};
  auto cost = CostMoneyDialog::GetInstance();
  cost->Refresh(CostMoneyType::Rename, 100, pay);
  EXPECT_EQ(Text("CostMoneyDialog/Label_Content"), "宝玉100個を使って名前を変えますか？");
  // On this dialog the right button declines and the left one pays.
  Tap("CostMoneyDialog/Btn_Right");
  EXPECT_EQ(paid, 0);
  cost->Refresh(CostMoneyType::Rename, 100, pay);
  Tap("CostMoneyDialog/Btn_Left");
  EXPECT_EQ(paid, 1);
  EXPECT_FALSE(Shown("CostMoneyDialog"));

  ::Text word;
  InputWordDialog::GetInstance()->Show({core.Get(), [&](::Text typed) { word = typed; }}, "宣言", "", "古い");
  Type("Input_Content", "いざ勝負");
  Tap("Button_Center");
  EXPECT_EQ(word, "いざ勝負");
  EXPECT_FALSE(Shown("InputWordDialog"));

  PublicDialogSys::GetInstance()->ShowAppRateDialog({core.Get(), [&](int count) { stars = count; }});
  // Without a star the answer is 0 and the dialog stays. The stars are numbered from 0, so
  // "Stars/2" then gives 3.
  Tap("Btn_OK");
  EXPECT_EQ(stars, 0);
  Tap("Stars/2");
  Tap("Btn_OK");
  EXPECT_EQ(stars, 3);
  EXPECT_FALSE(Shown("AppRateDialog"));
}

// A question of one account must not be answered by the next, nor be kept.
TEST_F(Dialogs, TheLoginClosesThem) {
  auto hub = PublicDialogSys::GetInstance();
  LeavesNothing("Dialog", [&] {
    OpenAndDestroy();
    InputWordDialog::GetInstance()->Show(nullptr, "", "", "");
    RewardItemTapDialog::GetInstance()->SetRewardItems(Items(2));
    CompositeDialog::GetInstance()->Show(PubMethod::GetCompositeDataBySId(30013, 12), nullptr);
    hub->ShowRewardRuneDialog(New<RuneInst>());
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
    CommonTipsManager::GetInstance()->showTips(core->GetUICameraGO(), Item(30013, 1));
    hub->ShowTipDialog("?", nullptr, TextDialogType::TwoBtn, 100, false, false, true);
    // Closing this one and the next must not answer for the player: either call would fail the
    // test, even after the new login.
    CostMoneyDialog::GetInstance()->Refresh(CostMoneyType::Rename, 100, {core.Get(), [] { FAIL(); }});
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Items(2), true, {core.Get(), [] { FAIL(); }});

    PubMethod::ToLoginCall(LoginType::ExceptionToLogin);
    Until("EnterGameBox");
    const std::set<std::string_view> lasting = {"FlashDialog", "GameBoardUi", "LoadingSystem",
                                                "LoginSys",    "SysBoardUi",  "WaitingConnect"};
    for (auto child : core->GetUICameraGO()->Children()) {
      EXPECT_TRUE(lasting.contains(child->Name().View())) << child->Name().View();
    }
    Tap("EnterGameBox/Btn_EnterGame");
    Until("LobbySystem");
    Wait(5);
  });
}

TEST_F(Dialogs, FightingPowerRollsUp) {
  auto change = New<FightingValueChangeUI>();
  // The window is driven by hand, with Update after each frame, until the game's clock has moved
  // on by the seconds.
  auto run = [&](double seconds) {
    for (double end = Clock::GameTime() + seconds; Clock::GameTime() < end;) {
      World::Frame();
      change->Update();
    }
  };
  // The digits are pictures, so a number is read from the sprites' names without their prefix, one
  // after the other.
  auto shown = [&](const char* group) {
    ::Text names = "";
    for (auto sprite : core->GetUICameraGO()->Find("FightingValueChangeUI")->Find(group)->All<Sprite>(true)) {
      names = Str(names, sprite->GetSpriteName().Replace("fight_", ""));
    }
    return names;
  };
  change->PlayerLerper(950, 1010, 1, 950);
  run(0.1);
  // The old value is shown with as many digits as the new one, so 950 and a little more begins
  // with "09".
  EXPECT_TRUE(shown("FightingValueLabel").StartsWith("09"));
  EXPECT_EQ(shown("AddFightNum"), "add60");
  run(1.1);
  EXPECT_EQ(shown("FightingValueLabel"), "1010");
  change->PlayerLerper(1010, 900, 1, 1010);  // before the first one has closed
  run(0.6);
  // 900 - 1010 = -110; the second roll has taken over the window from the first.
  EXPECT_EQ(shown("AddFightNum"), "-110");
  run(1);
  EXPECT_EQ(shown("AddFightNum"), "");
  change->Destroy();
}

TEST_F(Dialogs, LongListsTurnOverTheirRows) {
  auto panel = GameObject::Create("Loop", core->GetUICameraGO());
  panel->Add<Panel>()->SetClipSize({200, 300});
  auto view = panel->Add<ScrollView>();
  auto rows = GameObject::Create("Rows", panel);
  auto grid = rows->Add<Grid>();
  grid->SetArrangement(GridArrangement::Vertical);
  grid->SetCellHeight(100);
  for (int i = 0; i < 6; ++i) GameObject::Create("Row", rows)->Add<Widget>()->SetSize(180, 90);
  grid->Reposition();
  auto loop = rows->Add<LoopScrollView>();
  int filled = 0;
  loop->changeCallBack = {core.Get(), [&](Ref<GameObject>) { ++filled; }};
  loop->Init();
  loop->UpdateList(20);
  view->ResetPosition();
  auto scroll = [&](float way) {
    // 60 * 40 = 2400 is more than the 20 * 100 - 300 = 1700 there are to scroll, so each call
    // reaches an end of the list.
    for (int i = 0; i < 60; ++i) {
      view->MoveRelative({0, way});
      World::Frame();
    }
    return Str(loop->GetList()[0]->Owner()->Name(), "-", loop->GetList()[5]->Owner()->Name());
  };
  EXPECT_EQ(scroll(40), "14-19");
  EXPECT_TRUE(view->IsRestricted());
  // Six rows serve twenty entries. Going from 0-5 to 14-19 turns a row over 14 times, with one
  // call for each; the first six aren't counted.
  EXPECT_EQ(filled, 14);
  EXPECT_EQ(scroll(-40), "0-5");
  panel->Destroy();
}

TEST_F(Dialogs, PlansChooseIconsByTheAmount) {
  RewardSpecialShowConfigMap table;
  // The type may be a name in either case or a number, and a carriage return at the end is cut
  // off. The third column is the limit of its row: 50 falls under 100, 1000 just under its own
  // limit, and 20000, above all of them, to the last row.
  table.SetMapCsv({"head", "ERewardType_Coin,Plan1,100,A,few", "1,Plan1,1000,A,some\r",
                   "erewardtype_coin,Plan1,10000,A,many"});
  auto icon = [&](const char* plan, int count) {
    auto row = table.GetShowData(ERewardType_Coin, plan, count);
    return row ? row->Icon : "";
  };
  EXPECT_EQ(icon("Plan1", 50), "few");
  EXPECT_EQ(icon("Plan1", 1000), "some");
  EXPECT_EQ(icon("Plan1", 20000), "many");
  // Unlike the type, the plan's name must match in case; without a row the lambda gives an empty
  // text.
  EXPECT_EQ(icon("plan1", 50), "");

  auto coins = [](float count) {
    return PubMethod::GetItemNormalData(PlayerReward::Of(ERewardType_Coin, 0, count));
  };
  EXPECT_NE(coins(6000)->ItemIcon, coins(12000)->ItemIcon);
  // Merging adds up to 12000 and chooses the icon anew, instead of keeping the one for 6000.
  EXPECT_EQ(PubMethod::MergeItems({coins(6000), coins(6000)})[0]->ItemIcon, coins(12000)->ItemIcon);
}

TEST_F(Dialogs, NewsHaveTheirDays) {
  BulletinDataMap table;
  // The third column orders the rows, so Young (1) stands before Plain (2). "24:00:00" is the end
  // of that day, and the empty line is passed over. Old doesn't appear: its fourth column says 50,
  // and the table is asked with 10.
  table.SetMapCsv({"head", "1,Plain,2,1,0,2017-05-01 10:00,2017-05-03 24:00:00", "",
                   "2,Young,1,1,0,2017-01-01 10:00,2017-01-03 10:00,0,0,3", "3,Old,3,50,0,,,0,0,0"});
  // Created on 30 April at 15:00, the player has his third day on 2 May, by the calendar and not
  // by full 24 hours. Young's beginning is moved there and keeps its hour and its length of two
  // days: from 2 May 10:00 to 4 May 10:00.
  core->player_->create_time_ =
      static_cast<std::int64_t>((DateTime(2017, 4, 30, 15) - GameClient::getDateTime(0)).TotalSeconds());
  auto shown = [&](int day, int hour) {
    ::Text names = "";
    // Half past the hour, so that 10 lies after a beginning at 10:00, and 9 before an end at
    // 10:00.
    for (auto row : table.GetBulletinData(10, 0, DateTime(2017, 5, day, hour, 30)))
      names = Str(names, row->fileName, " ");
    return names;
  };
  EXPECT_EQ(shown(1, 9), "");
  EXPECT_EQ(shown(1, 10), "Plain ");
  EXPECT_EQ(shown(2, 10), "Young Plain ");  // the player's third day
  EXPECT_EQ(shown(3, 23), "Young Plain ");
  EXPECT_EQ(shown(4, 9), "Young ");
  EXPECT_EQ(shown(4, 11), "");

  // Without an end it has none, wherever its beginning is moved to.
  BulletinDataMap endless;
  endless.SetMapCsv({"head", "1,Endless,1,1,0,,,0,0,2"});
  // The 2 in the last column moves the beginning to the player's second day, 1 May, so the evening
  // before shows nothing.
  EXPECT_EQ(endless.GetBulletinData(10, 0, DateTime(2017, 4, 30, 23)).Count(), 0);
  EXPECT_EQ(endless.GetBulletinData(10, 0, DateTime(2040, 1, 1)).Count(), 1);
}
