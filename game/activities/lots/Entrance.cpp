// How one comes to the games of chance.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/activities/lots/LuckyCatSys.h"
#include "game/activities/lots/LuckyDayDialog.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/lots/SortitionSysPara.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Serves both the lobby button and the system entry below. It opens nothing itself: the answer
// reaches GrouponSysMrg::HandleGrouponStatusCmd, which makes the panel.
void AskForBundles() {
  VornCore::HandleGMCmd("getGroupPurchaseInfo");
}
// The player's own wish to see the lots passes true; merely arriving in the lobby calls the same
// method with false.
void ShowLots() {
  SortitionSys::GetIns()->InitPartyLeftTime(true);
}
// Ties each system to its screen. The last two need more than that: the group purchase has no
// parameter object but a request to send, and the lots get a new SortitionSysPara each time the
// function is called.
const SystemEntry entries[] = {
    {ELimitSystemType_FortuneCat, ESubSys::LuckyCat},
    {ELimitSystemType_Snatch, ESubSys::Indiana},
    {ELimitSystemType_GroupPurchase, ESubSys::Groupon, 0, nullptr, &AskForBundles},
    {ELimitSystemType_Sortition, ESubSys::Sortition, 0, [] { return New<SortitionSysPara>(); }, &ShowLots}};

// Whatever leads there, nobody finds an empty screen between two runs.
Text RefusalUnless(bool isHeld) {
  // An empty text means that nothing stands in the way; any other text is the reason for the
  // refusal.
  return isHeld ? Text("") : Lang(3360);  // "This event isn't on now"
}
// Each rule is a function and not a stored value, because the flags change with the server's
// messages long after this table is built.
const OpenRule rules[] = {
    {ELimitSystemType_FortuneCat, [] { return RefusalUnless(LuckyCatSys::isShow); }},
    {ELimitSystemType_Snatch, [] { return RefusalUnless(IndianaSys::isShow); }},
    {ELimitSystemType_GroupPurchase, [] { return RefusalUnless(GrouponSysMrg::GetInstance()->isShow); }},
    {ELimitSystemType_Sortition, [] { return RefusalUnless(SortitionSys::GetIns()->IsOpenSortition()); }}};

bool IsRunning(ActivityType type) {
  return static_cast<bool>(RunningActivity(type));
}

// Screens that open with the server's answer, while the activity is still held.
template <class Info, ELimitSystemType system>
void OpenWith(const FromServerData& told) {
  // The handler fits only messages whose first argument is a Ref to Info, and Info must have
  // endTime and currentTime.
  auto info = told.Get<Ref<Info>>(0);
  // The player may have gone elsewhere between the touch and the answer, and is then not pulled
  // out of that screen.
  bool isHere = VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY;
  // Both times come from the same message, so the device's clock plays no part. With both at 500
  // the activity is over and nothing opens.
  if (isHere && info->endTime > info->currentTime) GoTo(system);
}

// The button only sends a request; the screen opens when the detail message arrives at OpenWith.
// isShow is written by two messages, and the later one wins: the rest status looks among the
// running activities, while the simple info carries the flag as its argument 2. The designators
// here and below must follow the order in which the members are declared, and a member left out
// keeps its default.
const InLobby cat(
    {.button = "Button_LuckyCat",
     .opens = [] { VornCore::HandleGMCmd("requestFortuneCat 1 0"); },
     .isShown = [] { return LuckyCatSys::isShow; },
     .isNew = [] { return IsNew(ActivityType_FortuneCat); },
     .countdown = [] { return TimeLeft(ActivityType_FortuneCat); },
     .hears = {{"HandleRestStatusCmd",
                [](const FromServerData&) { LuckyCatSys::isShow = IsRunning(ActivityType_FortuneCat); }},
               {"handleFortueCateSimpleInfo",
                [](const FromServerData& told) { LuckyCatSys::isShow = told.Get<bool>(2); }},
               {"handleFortueCateDetailInfo", &OpenWith<FontuneCatInfo, ELimitSystemType_FortuneCat>}},
     .atLogin = [] { LuckyCatSys::GetInstance(); }});

// Takes the same path as the cat, from request to answer to screen, but here the flag is argument
// 5 of the simple info. The index and type given to Get must match the message.
const InLobby treasures(
    {.button = "Button_Indiana",
     .opens = [] { VornCore::HandleGMCmd("requestSnatchInfo 1"); },
     .isShown = [] { return IndianaSys::isShow; },
     .isNew = [] { return IsNew(ActivityType_Snatch); },
     .countdown = [] { return TimeLeft(ActivityType_Snatch); },
     .hears = {{"HandleRestStatusCmd",
                [](const FromServerData&) { IndianaSys::isShow = IsRunning(ActivityType_Snatch); }},
               {"handleSnatchSimpleInfoRespone",
                [](const FromServerData& told) { IndianaSys::isShow = told.Get<bool>(5); }},
               {"handleSnatchAwardInfoRespone", &OpenWith<SnatchAwardInfo, ELimitSystemType_Snatch>}},
     .atLogin = [] { IndianaSys::GetInstance(); }});

// There is no OpenWith here, since GrouponSysMrg listens for the answer itself and makes its
// panel. Closing calls Destory, which stops the timers along with the panel but leaves the object,
// so isShow lives on.
const InLobby groupon({.button = "Button_Groupon",
                       .opens = &AskForBundles,
                       .isShown = [] { return GrouponSysMrg::GetInstance()->isShow; },
                       .isNew = [] { return IsNew(ActivityType_GroupPurchase); },
                       .countdown = [] { return TimeLeft(ActivityType_GroupPurchase); },
                       .hears = {{"HandleRestStatusCmd",
                                  [](const FromServerData&) {
                                    GrouponSysMrg::GetInstance()->isShow =
                                        IsRunning(ActivityType_GroupPurchase);
                                  }},
                                 {"handleGrouponSimpleInfo",
                                  [](const FromServerData& told) {
                                    // The flag comes as a number here, and only 1 means that the
                                    // purchase is on.
                                    GrouponSysMrg::GetInstance()->isShow = told.Get<int>(0) == 1;
                                  }}},
                       .atLogin = [] { GrouponSysMrg::GetInstance()->GetInfo(); },
                       .closes = [] { GrouponSysMrg::GetInstance()->Destory(); }});

// No messages are heard here: whether the button is shown and whether something waits is asked of
// RouletteSys each time. It also gets its regular update through this entry.
const InLobby wheel({.button = "Button_Roulette",
                     .opens = [] { RouletteSys::GetInstance()->Enter(); },
                     .isShown = [] { return RouletteSys::GetInstance()->CheckSysStateOpen(); },
                     .waits = [] { return RouletteSys::GetInstance()->CheckRedPoint(); },
                     .countdown = [] { return TimeLeft(ActivityType_Roulette); },
                     .updates = [] { RouletteSys::GetInstance()->FrequencyUpdate(); },
                     .closes = [] { RouletteSys::GetInstance()->Exit(); }});

// The lots are asked directly whether they are open, by the same method as in the rule above, so
// the button and the rule agree.
const InLobby lots({.button = "Button_Sortition",
                    .opens = &ShowLots,
                    .isShown = [] { return SortitionSys::GetIns()->IsOpenSortition(); },
                    .waits = [] { return SortitionSys::GetIns()->CanDraw(); },
                    .countdown = [] { return TimeLeft(ActivityType_PrayLots); },
                    .arrives = [] { SortitionSys::GetIns()->InitPartyLeftTime(false); },
                    .closes = [] { SortitionSys::GetIns()->Exit(); }});

// Init has to come at login, before there is a button to touch; Enter and Exit then go with the
// screen.
const InLobby gifts({.button = "SelectRewardGive",
                     .opens = [] { SelectRewardGaveYouSys::GetInstance()->Enter(); },
                     .isShown = [] { return SelectRewardGaveYouSys::GetInstance()->m_sysStatue; },
                     .waits = [] { return SelectRewardGaveYouSys::GetInstance()->Waits(); },
                     .countdown = [] { return TimeLeft(ActivityType_SelectGive); },
                     .atLogin = [] { SelectRewardGaveYouSys::GetInstance()->Init(); },
                     .closes = [] { SelectRewardGaveYouSys::GetInstance()->Exit(); }});

// While it isn't held it is asked for again with each visit, once its level is reached.
void AskForGods() {
  // The same flag shows the button, so once it is set there is nothing left to ask for.
  bool isOpen = TimeGodSys::GetInstance()->m_isOpen;
  if (!isOpen && !NewSysOpenDialog::CheckOpen(ELimitSystemType_TimeLimitedGodCard))
    VornCore::HandleGMCmd("getGodCardActState");
}
const InLobby gods({.button = "Button_TimeGod",
                    .opens =
                        [] {
                          // Asked at the touch and not when the button is drawn, because the
                          // server can close the system in between. A text that isn't empty is
                          // shown to the player and the screen stays shut.
                          Text closed =
                              PubMethod::IsServerCloseSys(ELimitSystemType_TimeLimitedGodCard, false);
                          closed.IsEmpty() ? TimeGodSys::GetInstance()->Enter() : Toast(closed);
                        },
                    .isShown = [] { return TimeGodSys::GetInstance()->m_isOpen; },
                    .waits = [] { return TimeGodSys::GetInstance()->Waits(); },
                    .countdown = [] { return TimeLeft(ActivityType_TimeLimitedGodCard); },
                    .arrives = &AskForGods,
                    .closes = [] { TimeGodSys::GetInstance()->closeSys(); }});

// This one has no button. The entry exists only to have the request sent at login.
const InLobby luckyDay({.atLogin = [] { LuckyDayDialog::GetInstance()->SendRequestLuckStatusCmd(); }});

}  // namespace
