// The developer's platform SDK: accounts, payment, notices, notifications, tracking. Requests return at once;
// what the SDK answers later arrives as XSDKEvent events (XSDKMgr.h).
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

ENUM(SysLanguage, std::int32_t, jp = 0, tw = 1, Max = 2)

namespace Xsdk::ZGPlatform {

// --- The account stored on this device, of a guest or with a mail address.
Text GetLocalUserAccount();  // its id, "" when there is none
bool IsLocalUserAccountExist();
void TouristLogin();  // with the stored account, else a new guest
void Login(Text userName, Text passwd);
inline void Inherit(Text account, Text passwd) {
  Login(account, passwd);
}
void BindGuestUser(Text mail, Text passwd, Text passwdConfirm);
Text GetUserMail();
bool CheckBindingState();
void ResetPassword(Text oldPassword, Text newPassword, Text confirmPassword);
void ClearLocalUserInfo();
void AddLoginServerId(Text serverID);
List<int> GetLoginedServerList();

// --- The application: its channel, versions, language.
Text GetChannelIDStr();
bool CheckQeloGame();     // sold by the carrier
bool CheckOfflineGame();  // whose accounts live on this device alone
Text GetGameIDStr();
bool GameIsDebugMode();
int GetAppBuildModel();  // 0 test, 1 stage, 2 production
inline bool AppIsDevelopMode() {
  return GetAppBuildModel() < 2;
}
Text GetAppVersion();
Text GetAppVersionCode();
Text GetSystemLanguageStr();  // "jp"
SysLanguage GetSystemLanguage();
bool CheckUpdate();

// --- Shop, notices, tracking.
void Pay(Text itemID, Text serverID, Text gameOrderID);
void GetNoticeMsg();
void OpenLobi();          // the community's page
void OpenVerification();  // where players say who they are; they come back to the game
// False where the platform says that it has none.
bool OpenAppRateBox(Text title, Text desc, Text leftBtnContent, Text rightBtnContent);
void RegisterLocalPushService();  // the rows of the local push table take the place of all scheduled ones
void EventReport(Text eventName, Text eventContent);
void AppsFlyerTrackRevenue(Text itemID, Text itemType, Text price, Text moneyType);
void TrackCustomEvent(Text eventName, Map<Text, Text> eventList);
void AsyncGetPlatformIdfa();
void SetPlatformIdfa(Text idfa);
Text getPlatformIdfa();  // the advertising id; "" until it was stored

}  // namespace Xsdk::ZGPlatform
