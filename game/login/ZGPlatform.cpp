/*
 * Passes the game's requests to the platform SDK's Java class by operation name, and turns its
 * direct answers into the game's types. Call does the crossing, and CallText makes a missing text
 * empty. Logins, binding, payment and update checks give their outcome later through XSDKMgr, so a
 * return from here says nothing about success. The language is fixed here and not asked of the
 * SDK.
 */
#include "game/login/ZGPlatform.h"

#include "engine/base/Numbers.h"
#include "engine/base/Record.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/PlatformSdk.h"
#include "engine/device/Settings.h"
#include "engine/scene/Clock.h"
#include "game/config/SmallTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/Say.h"

namespace {

// Kept in memory only. AsyncGetPlatformIdfa does not fill it; whoever receives the IdfaRet event
// has to pass the id to SetPlatformIdfa.
Text advertisingId = "";

// The class is looked up at the first call and kept. Operations are found by their text at run
// time, so a misspelt name is not noticed when compiling.
Value Call(const char* operation, List<Text> arguments = List<Text>::New()) {
  static auto* sdk = new Ref<AndroidObject>(AndroidBridge::FindClass(PlatformSdk::className));
  return (*sdk)->Call(operation, arguments);
}

// Callers can test or split the result without checking for none.
Text CallText(const char* operation) {
  Text answer = Call(operation).As<Text>();
  return answer.IsNone() ? "" : answer;
}

}  // namespace

namespace Xsdk::ZGPlatform {

Text GetLocalUserAccount() {
  return CallText("getUserPid");
}
bool IsLocalUserAccountExist() {
  return !GetLocalUserAccount().IsEmpty();
}
void TouristLogin() {
  Call("touristLogin");
}
void Login(Text userName, Text passwd) {
  Call("login", {userName, passwd});
}
void BindGuestUser(Text mail, Text passwd, Text passwdConfirm) {
  Call("bindingEmail", {mail, passwd, passwdConfirm});
}
Text GetUserMail() {
  return CallText("getUserEmail");
}
bool CheckBindingState() {
  return Call("checkBindingState").As<bool>();
}
void ResetPassword(Text oldPassword, Text newPassword, Text confirmPassword) {
  Call("resetPassword", {oldPassword, newPassword, confirmPassword});
}
void ClearLocalUserInfo() {
  Call("clearLocalUserInfo");
}
void AddLoginServerId(Text serverID) {
  Call("addLoginServerId", {serverID});
}

List<int> GetLoginedServerList() {
  List<int> servers = List<int>::New();
  for (Text id : CallText("getLoginedServerList").SplitFilled(",")) {
    // Entries that are no number are dropped: "12,x,7" gives 12 and 7.
    if (auto number = ParseInt32(id)) servers.Add(*number);
  }
  return servers;
}

Text GetChannelIDStr() {
  return CallText("getChannelIDStr");
}
bool CheckQeloGame() {
  return GetChannelIDStr() == "ANDROID-QELO";
}
bool CheckOfflineGame() {
  return GetChannelIDStr() == "ANDROID-OFFLINE";
}
Text GetGameIDStr() {
  return CallText("getGameIDStr");
}

bool GameIsDebugMode() {
  return Call("getIsDebug").As<bool>();
}

int GetAppBuildModel() {
  Text channel = GetChannelIDStr();
  bool debug = GameIsDebugMode();
  // The test channel is checked before the debug flag, so a debug build there is still 0. On a
  // channel with neither mark a debug build gives 1, any other 2.
  if (channel.Contains("-TEST")) return 0;
  return debug || channel.Contains("-STAGE") ? 1 : 2;
}

Text GetAppVersion() {
  return CallText("getAppVersion");
}
Text GetAppVersionCode() {
  return CallText("getAppVersionCode");
}
// Has to name the same language as GetSystemLanguage, whatever the device is set to.
Text GetSystemLanguageStr() {
  return NameOf(SysLanguage::jp);
}
SysLanguage GetSystemLanguage() {
  return SysLanguage::jp;
}

// True means that the check was started, not that there is an update; that comes as CheckUpdate or
// CheckUpdateFail.
bool CheckUpdate() {
  Call("checkUpdate");
  return true;
}

void Pay(Text itemID, Text serverID, Text gameOrderID) {
  Call("pay", {itemID, serverID, gameOrderID});
}
// Whoever comes back after a week is greeted.
void GetNoticeMsg() {
  constexpr int week = 7;
  // At the first start the default makes both days equal, so nobody is greeted. With day 100
  // stored, day 106 is too early and day 107 is greeted.
  int today = (Clock::LocalNow() - DateTime()).Days(), last = Settings::GetInt("LastStart", today);
  // Stored only after the old day was read, or the difference would always be 0. A second call on
  // the same day therefore greets no more.
  Settings::SetInt("LastStart", today);
  // "News", "Welcome back. Events take turns over two weeks: today's..."
  if (today - last >= week) PlatformSdk::SetNotice(Lang(10580), Lang(10581));
  Call("getNoticeMsg");
}
void OpenLobi() {
  Call("openOfficialCommunity_android");
}
void OpenVerification() {
  Call("openRealNameAuthentication");
}
bool OpenAppRateBox(Text title, Text desc, Text leftBtnContent, Text rightBtnContent) {
  Value isOpen = Call("openAppRateBox", {title, desc, leftBtnContent, rightBtnContent});
  // No answer counts as opened; only a clear false from the platform gives false.
  return isOpen.IsNone() || isOpen.As<bool>();
}

void RegisterLocalPushService() {
  auto table = VNLocalDataManager::GetLocalDataMap<LocalPushDataMap>();
  // Without the table the notifications already scheduled stay as they are.
  if (!table) return;
  // Removed before adding, so that registering again doesn't schedule the same row twice.
  Call("removeAllLocalNotification");
  for (auto push : table->GetLocalPushDataList()) {
    Call("addLocalNotificationByType", {push->notificationType, push->repeatIntervalType, push->fireDate,
                                        push->alertAction, push->alertBody, push->key});
  }
}

void EventReport(Text eventName, Text eventContent) {
  Call("eventReport", {eventName, eventContent});
}
void AppsFlyerTrackRevenue(Text itemID, Text itemType, Text price, Text moneyType) {
  Call("appsFlyerTrackRevenue", {itemID, itemType, price, moneyType});
}
void TrackCustomEvent(Text eventName, Map<Text, Text> eventList) {
  // The SDK takes texts only, so the map travels as one JSON text.
  Call("trackCustomEvent", {eventName, ToJson(eventList)});
}
void AsyncGetPlatformIdfa() {
  Call("asyncGetPlatformIdfa");
}
void SetPlatformIdfa(Text idfa) {
  advertisingId = idfa;
}
Text getPlatformIdfa() {
  return advertisingId;
}

}  // namespace Xsdk::ZGPlatform
