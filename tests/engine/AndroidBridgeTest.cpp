#include "engine/device/AndroidBridge.h"

#include <gtest/gtest.h>

#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/PlatformSdk.h"
#include "engine/scene/World.h"

namespace {

class Answers : public Component {
 public:
  Text last;
  void Succeed(const Text& answer) { last = "+" + answer; }
  void Fail(const Text& answer) { last = "-" + answer; }
};
COMPONENT(Answers)
    .Operation("OnTouristLoginSuccessNotify", &Answers::Succeed)
    .Operation("OnLoginSuccessNotify", &Answers::Succeed)
    .Operation("OnLoginFailNotify", &Answers::Fail)
    .Operation("OnBindSuccessNotify", &Answers::Succeed)
    .Operation("OnBindFailNotify", &Answers::Fail)
    .Operation("OnResetPwSuccessNotify", &Answers::Succeed)
    .Operation("OnResetPwFailNotify", &Answers::Fail)
    .Operation("OnCheckUpdateSuccessNotify", &Answers::Succeed)
    .Operation("OnGetNoticeSuccessNotify", &Answers::Succeed)
    .Operation("OnPaySuccessNotify", &Answers::Succeed)
    .Operation("OnPayFailNotify", &Answers::Fail)
    .Operation("OnGetPlatformIdfaSuccess", &Answers::Succeed);

class PlatformSdkTest : public testing::Test {
 protected:
  Value Call(const char* operation, const List<Text>& arguments = List<Text>::New()) {
    return m_sdk->Call(operation, arguments);
  }
  // What it answers before the next frame.
  std::string Ask(const char* operation, const List<Text>& arguments = List<Text>::New()) {
    m_answers->last = "";
    Call(operation, arguments);
    EXPECT_EQ(m_answers->last, "") << "answered at once";
    World::Frame();
    return m_answers->last.String();
  }
  Text Pid() { return Call("getUserPid").As<Text>(); }

 private:
  Ref<AndroidObject> m_sdk = AndroidBridge::FindClass(PlatformSdk::className);
  Ref<Answers> m_answers = GameObject::Create("VornCore")->Add<Answers>();
};

}  // namespace

TEST_F(PlatformSdkTest, DamagedAccountsKeepNobodyOut) {
  Text path = Paths::Home() + "/accounts";
  for (const char* damaged : {"", "{\"current\":\"100", "{}", "{\"all\":[null]}"}) {
    Files::Write(path, damaged);
    EXPECT_TRUE(Ask("touristLogin").ends_with("\"pid\":\"10000001\"}")) << damaged;
    EXPECT_EQ(Files::Read(path + ".damaged"), damaged);
    EXPECT_EQ(Pid(), "10000001") << damaged;
  }
  for (const char* kept : {"", ".last", ".damaged"}) Files::Delete(path + kept);
}

TEST_F(PlatformSdkTest, KeepsAccounts) {
  EXPECT_TRUE(Pid().IsEmpty());
  EXPECT_TRUE(Ask("touristLogin").ends_with("\"pid\":\"10000001\"}"));
  EXPECT_EQ(Pid(), "10000001");
  for (const char* server : {"12", "305", "12"}) Call("addLoginServerId", {server});
  EXPECT_EQ(Call("getLoginedServerList").As<Text>(), "12,305");

  EXPECT_EQ(Ask("bindingEmail", {"zhao@example.com", "silver", "sliver"})[0], '-');
  EXPECT_FALSE(Call("checkBindingState").As<bool>());
  EXPECT_EQ(Ask("bindingEmail", {"zhao@example.com", "silver", "silver"})[0], '+');
  EXPECT_TRUE(Call("checkBindingState").As<bool>());
  EXPECT_EQ(Call("getUserEmail").As<Text>(), "zhao@example.com");

  Call("clearLocalUserInfo");
  EXPECT_TRUE(Pid().IsEmpty());
  EXPECT_EQ(Ask("touristLogin")[0], '+');
  EXPECT_EQ(Pid(), "10000002");
  EXPECT_EQ(Ask("bindingEmail", {"zhao@example.com", "other", "other"})[0], '-');  // it is taken

  EXPECT_EQ(Ask("login", {"zhao@example.com", "other"})[0], '-');
  EXPECT_EQ(Ask("login", {"nobody@example.com", ""})[0], '-');
  EXPECT_EQ(Pid(), "10000002");
  EXPECT_EQ(Ask("login", {"zhao@example.com", "silver"})[0], '+');
  EXPECT_EQ(Pid(), "10000001");
  EXPECT_EQ(Call("getLoginedServerList").As<Text>(), "12,305");

  EXPECT_EQ(Ask("resetPassword", {"gold", "jade", "jade"})[0], '-');
  EXPECT_EQ(Ask("resetPassword", {"silver", "jade", "jade"})[0], '+');
  EXPECT_EQ(Ask("login", {"zhao@example.com", "jade"})[0], '+');
  for (Text file : Files::FilesIn(Paths::Home())) {
    EXPECT_FALSE(Files::Read(Str(Paths::Home(), "/", file)).Contains("jade"))
        << "a password lies in " << file.View();
  }
}

TEST_F(PlatformSdkTest, AnAddressIsTheSameHoweverItIsTyped) {
  Text old =
      Str(R"({"pid":"10000001","mail":"Guan@Shu.jp","password":")", PasswordDigest("moon", "10000001"));
  Files::Write(Paths::Home() + "/accounts",
               Str(R"({"current":"10000002","all":[)", old, R"("},{"pid":"10000002"}]})"));
  EXPECT_EQ(Ask("bindingEmail", {"guan@shu.jp ", "peach", "peach"})[0], '-');  // it is taken
  EXPECT_EQ(Ask("bindingEmail", {"Liu@Shu.jp ", "peach", "peach"})[0], '+');
  EXPECT_EQ(Call("getUserEmail").As<Text>(), "liu@shu.jp");
  constexpr struct {
    const char *mail, *password, *pid;
  } cases[] = {{"guan@shu.jp", "moon", "10000001"},
               {"liu@shu.jp", "peach", "10000002"},
               {"Guan@Shu.jp", "moon", "10000001"},
               {" LIU@shu.jp　", "peach", "10000002"}};
  for (auto [mail, password, pid] : cases) {
    EXPECT_EQ(Ask("login", {mail, password})[0], '+') << mail;
    EXPECT_EQ(Pid(), pid) << mail;
  }
}

TEST_F(PlatformSdkTest, AnswersLater) {
  EXPECT_EQ(Ask("checkUpdate"), R"(+{"status":"0","url":""})");
  EXPECT_EQ(Ask("getNoticeMsg"), R"(+{"notifications":[]})");
  EXPECT_EQ(Ask("asyncGetPlatformIdfa"), "+00000000-0000-0000-0000-000000000000");

  EXPECT_EQ(Ask("pay", {"gem60", "3", "key7"})[0], '-');  // nobody delivers
  std::string delivered;
  PlatformSdk::SetDelivery([&](const Text& product, const Text& server, const Text& order) {
    delivered = Str(product, " ", server, " ", order).String();
  });
  EXPECT_EQ(Ask("pay", {"gem60", "3", "key7"}), R"(+{"code":"0","receipt":"key7"})");
  EXPECT_EQ(delivered, "gem60 3 key7");
}

TEST_F(PlatformSdkTest, RefusesWhatItDoesntKnow) {
  EXPECT_THROW(Call("fly"), Error);
  EXPECT_THROW(Call("login", {"zhao@example.com"}), Error);
  EXPECT_THROW(AndroidBridge::FindClass("com.example.Nothing"), Error);
}

TEST(HardwareClasses, TellOfThisMachine) {
  Ref<AndroidObject> processor = AndroidBridge::FindClass("com.DefaultCompany.HWInfo.CPUInfo");
  EXPECT_GT(processor->Call("getNumCores").As<int>(), 0);
  for (const char* text : {"getCpuName", "getMaxCpuFreq", "getCurCpuFreq"}) {
    EXPECT_NO_THROW(processor->Call(text).As<Ref<AndroidObject>>()->Call("toCharArray").As<Text>()) << text;
  }
  Ref<AndroidObject> memory = AndroidBridge::FindClass("com.DefaultCompany.HWInfo.MemoryInfo");
  EXPECT_GT(memory->Call("getRomTotleMemSize").As<std::int64_t>(), 1 << 20);
}
