#include "engine/device/PlatformSdk.h"

#include "engine/base/Record.h"
#include "engine/device/AndroidBridge.h"
#include "engine/device/Application.h"
#include "engine/device/Digest.h"
#include "engine/device/KeptFile.h"
#include "engine/device/Paths.h"
#include "engine/scene/World.h"

namespace {

// clang-format off
#include "engine/base/RecordStructs.h"
#include "engine/device/PlatformSdk.inc"
#include "engine/base/RecordTables.h"
#include "engine/device/PlatformSdk.inc"
// clang-format on

PlatformSdk::Deliver& Delivery() {
  static PlatformSdk::Deliver deliver;
  return deliver;
}

// --- Answers, which go to the game's root object.

template <class T>
void Answer(const char* operation, const T& answer) {
  AndroidBridge::SendMessage("VornCore", operation, WriteJson(T::StaticType(), &answer));
}

void AnswerUser(const char* operation, const Ref<SdkAccount>& account) {
  Answer(operation, SdkUser{Md5(account->pid), account->pid});
}

const SdkError noAccount = {"1001", "アカウントがありません。"};
const SdkError wrongPassword = {"1002", "メールアドレスまたはパスワードが違います。"};
const SdkError mailTaken = {"1003", "このメールアドレスは既に使われています。"};
const SdkError passwordsDiffer = {"1004", "確認用のパスワードが一致しません。"};
const SdkError shopClosed = {"1005", "ストアに接続できません。"};
const SdkError notKept = {"1006", "アカウントを保存できません。端末の空き容量を確認してください。"};
const SdkError wrongOldPassword = {"1008", "現在のパスワードが違います。"};
const SdkError notRead = {"1007", "アカウントを読み込めません。端末とファイルの状態を確認してください。"};

// --- The accounts of this machine.

// None from a damaged file.
Ref<SdkAccounts> Understood(const Text& kept) {
  Ref<SdkAccounts> accounts;
  Guarded("reading the accounts", [&] { accounts = FromJson<SdkAccounts>(kept); });
  return accounts && accounts->all && !accounts->all.Contains(nullptr) ? accounts : nullptr;
}

KeptFile File() {
  return {Paths::Home() + "/accounts",
          [](const std::string& content, bool) { return static_cast<bool>(Understood(content)); }};
}

// None when they can't be read, which the player is told who wanted something of them.
Ref<SdkAccounts> Accounts(const char* failure = nullptr) {
  std::string kept;
  if (!Guarded("reading the accounts", [&] { kept = File().Read(); })) {
    if (failure) Answer(failure, notRead);
    return nullptr;
  }
  if (!kept.empty()) return Understood(kept);
  Ref<SdkAccounts> accounts = New<SdkAccounts>();
  accounts->all = List<Ref<SdkAccount>>::New();
  return accounts;
}

Ref<SdkAccount> Current(const Ref<SdkAccounts>& accounts) {
  if (!accounts) return nullptr;
  return accounts->all.Find([&](auto& account) { return account->pid == accounts->current; });
}

// Neither capitals nor unseen blanks make another address, though older accounts may still differ by them.
Text Plain(const Text& mail) {
  return mail.Replace("　", " ").Trim().Lower();
}
Ref<SdkAccount> OfMail(const Ref<SdkAccounts>& accounts, const Text& mail) {
  auto same = accounts->all.Find([&](auto& account) { return account->mail == mail; });
  auto isMeant = [&](auto& account) {
    return !account->mail.IsEmpty() && Plain(account->mail) == Plain(mail);
  };
  return same ? same : accounts->all.Find(isMeant);
}

bool IsPassword(const Ref<SdkAccount>& account, const Text& password) {
  return account->password == PasswordDigest(password, account->salt.IsNone() ? account->pid : account->salt);
}

void SetPassword(const Ref<SdkAccount>& account, const Text& password) {
  account->salt = NewSalt();
  account->password = PasswordDigest(password, account->salt);
}

Ref<SdkAccount> AddGuest(const Ref<SdkAccounts>& accounts) {
  Ref<SdkAccount> guest = New<SdkAccount>();
  guest->pid = Str(10000001 + accounts->all.Count());
  accounts->all.Add(guest);
  return guest;
}

// False when they can't be kept, which the player is told. What is there already needs no room.
bool Keep(const Ref<SdkAccounts>& accounts, const char* failure = nullptr) {
  std::string kept = (ToJson(accounts) + "\n").String();
  bool isKept = Guarded("keeping the accounts", [&] {
    if (File().Read() != kept) File().Write(kept);
  });
  if (!isKept && failure) Answer(failure, notKept);
  return isKept;
}

// --- Its operations.

void TouristLogin() {
  auto accounts = Accounts("OnTouristLoginFailNotify");
  if (!accounts) return;
  auto account = Current(accounts);
  if (!account) account = AddGuest(accounts);
  accounts->current = account->pid;
  if (Keep(accounts, "OnTouristLoginFailNotify")) AnswerUser("OnTouristLoginSuccessNotify", account);
}

void Login(const Text& mail, const Text& password) {
  auto accounts = Accounts("OnLoginFailNotify");
  if (!accounts) return;
  auto account = OfMail(accounts, mail);
  if (!account || !IsPassword(account, password)) {
    return Answer("OnLoginFailNotify", wrongPassword);
  }
  accounts->current = account->pid;
  if (Keep(accounts, "OnLoginFailNotify")) AnswerUser("OnLoginSuccessNotify", account);
}

void BindMail(const Text& mail, const Text& password, const Text& again) {
  auto accounts = Accounts("OnBindFailNotify");
  if (!accounts) return;
  auto account = Current(accounts);
  if (!account) return Answer("OnBindFailNotify", noAccount);
  if (password != again) return Answer("OnBindFailNotify", passwordsDiffer);
  if (OfMail(accounts, mail)) return Answer("OnBindFailNotify", mailTaken);
  account->mail = Plain(mail);
  SetPassword(account, password);
  if (Keep(accounts, "OnBindFailNotify")) AnswerUser("OnBindSuccessNotify", account);
}

void ChangePassword(const Text& old, const Text& password, const Text& again) {
  auto accounts = Accounts("OnResetPwFailNotify");
  if (!accounts) return;
  auto account = Current(accounts);
  if (!account || !IsPassword(account, old)) {
    return Answer("OnResetPwFailNotify", wrongOldPassword);
  }
  if (password != again) return Answer("OnResetPwFailNotify", passwordsDiffer);
  SetPassword(account, password);
  if (Keep(accounts, "OnResetPwFailNotify")) AnswerUser("OnResetPwSuccessNotify", account);
}

void Logout() {
  auto accounts = Accounts();
  if (!accounts) return;
  accounts->current = nullptr;
  Keep(accounts, "OnLoginFailNotify");
}

void AddServer(const Text& server) {
  auto accounts = Accounts();
  auto account = Current(accounts);
  if (!account) return;
  List<Text> servers = account->servers.SplitFilled(",");
  servers.Remove(server);
  servers.Insert(0, server);
  account->servers = Join(servers, ",");
  Keep(accounts);
}

Text Servers() {
  auto account = Current(Accounts());
  return account ? account->servers : "";
}

Text Mail() {
  auto account = Current(Accounts());
  return account ? account->mail : "";
}

bool IsBound() {
  return !Mail().IsEmpty();
}

Text Pid() {
  auto accounts = Accounts();
  return accounts ? accounts->current : "";
}

void Pay(const Text& product, const Text& server, const Text& order) {
  if (!Delivery()) return Answer("OnPayFailNotify", shopClosed);
  Delivery()(product, server, order);
  Answer("OnPaySuccessNotify", SdkPayment{"0", order});
}

void CheckUpdate() {
  Answer("OnCheckUpdateSuccessNotify", SdkVersion{"0", ""});  // there is none
}

Ref<SdkNotice>& Notice() {
  static auto* notice = new Ref<SdkNotice>;
  return *notice;
}

// Greets who has come back with each start, and not at a later login.
void GetNotices() {
  SdkNotices notices{List<Ref<SdkNotice>>::New()};
  auto notice = std::exchange(Notice(), nullptr);
  auto account = Current(Accounts());
  if (notice && account && !account->servers.IsEmpty()) notices.notifications.Add(notice);
  Answer("OnGetNoticeSuccessNotify", notices);
}

// The id that a device gives whose owner doesn't want to be followed.
void GetAdvertisingId() {
  AndroidBridge::SendMessage("VornCore", "OnGetPlatformIdfaSuccess", "00000000-0000-0000-0000-000000000000");
}

// Its page asks nothing here: it covers the game, and is gone.
void VerifyName() {
  World::Pause(true);
  World::Pause(false);
}

const AndroidObject::Operations operations = {
    {"getUserPid", &Pid},
    {"touristLogin", &TouristLogin},
    {"login", &Login},
    {"bindingEmail", &BindMail},
    {"getUserEmail", &Mail},
    {"checkBindingState", &IsBound},
    {"resetPassword", &ChangePassword},
    {"clearLocalUserInfo", &Logout},
    {"addLoginServerId", &AddServer},
    {"getLoginedServerList", &Servers},
    {"checkUpdate", &CheckUpdate},
    {"getNoticeMsg", &GetNotices},
    {"pay", &Pay},
    {"asyncGetPlatformIdfa", &GetAdvertisingId},
    {"openRealNameAuthentication", &VerifyName},
    {"getChannelIDStr", Text("ANDROID-OFFLINE")},
    {"getGameIDStr", Text("1")},
    {"getIsDebug", false},
    {"getAppVersion", &Application::Version},
    {"getAppVersionCode", Text("1")},
    {"openAppRateBox", false},
    // What this machine has no place for: a community, reminders and reports.
    {"openOfficialCommunity_android", Value()},
    {"removeAllLocalNotification", Value()},
    {"addLocalNotificationByType", Value()},
    {"appsFlyerTrackRevenue", Value()},
    {"eventReport", Value()},
    {"trackCustomEvent", Value()},
};

AndroidBridge::StandIn standIn(PlatformSdk::className, operations);

}  // namespace

void PlatformSdk::SetNotice(const Text& title, const Text& content) {
  Notice() = New<SdkNotice>();
  Notice()->title = title;
  Notice()->content = content;
}

void PlatformSdk::SetDelivery(Deliver deliver) {
  Delivery() = std::move(deliver);
}
