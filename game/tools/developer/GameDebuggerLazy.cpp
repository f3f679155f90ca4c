// The quick buttons of the GM console.
#include "abi/ActivityEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/GrowthRecords.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/motion/Animator.h"
#include "engine/scene/World.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/pets/figures/PetCharacterInfo.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/tools/developer/AutoFightScript.h"
#include "game/tools/developer/GameDebugger.h"
#include "game/tools/developer/GameDebuggerPanel.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

// One of command and press has to be set: OnButtonLazy calls press without a check when command is
// null.
struct GameDebugger::LazyButton {
  const char *name, *caption, *command;  // either a command
  void (GameDebugger::*press)();         // or what it does here
};

// The name ties an entry to its button: the panel gives it back to OnButtonLazy, where the first
// match wins, so names must differ. The caption is only shown and can be changed freely. The
// buttons are made in the order of this table.
const GameDebugger::LazyButton GameDebugger::lazyButtons[] = {
    {"Help", "Help", nullptr, &GameDebugger::Help},
    {"CloseField", "跳过开场", "gm closeField", nullptr},
    {"TongGuan", "副本通关", "gm tongguan", nullptr},
    {"AllCard", "全部武将", "gm initcard 90 23 25", nullptr},
    {"TestRune", "添加符文", "gm test_rune", nullptr},
    {"ResetDaily", "ResetDaily", "gm resetDialy", nullptr},
    {"ClearBag", "清空背包", "gm clearItemBags", nullptr},
    {"ClearRuneBag", "清空符文背包", "gm clearRuneBag", nullptr},
    {"SkipGuide", "跳过新手", nullptr, &GameDebugger::SkipGuide},
    {"AutoFightNormal", "打普通", nullptr, &GameDebugger::AutoFightNormal},
    {"AutoFightHart", "打精英", nullptr, &GameDebugger::AutoFightHart},
    {"ShowHide", "显隐something", nullptr, &GameDebugger::ShowHide},
    {"SwearingPKSys", "文斗系统", nullptr, &GameDebugger::SwearingPKSys},
    {"AddPet", "喵喵喵", nullptr, &GameDebugger::AddPet},
    {"ShowBeauty", "美女", "gm shakeBegin", nullptr},
    {"ShowGameResourceMgrInfo", "ResourceMgr", nullptr, &GameDebugger::Nothing},
    {"UnlockUnits", "解锁单位", nullptr, &GameDebugger::UnlockUnits},
    {"FamilyWar", "军团对决", nullptr, &GameDebugger::FamilyWar},
    {"EquipWing", "羽翼", nullptr, &GameDebugger::EquipWing},
    {"EquipFashion", "时装", nullptr, &GameDebugger::EquipFashion},
    {"ClearPlayerCache", "清除用户缓存", nullptr, &GameDebugger::ClearPlayerCache},
    {"ClearHotUpdateCache", "热更资源清空", nullptr, &GameDebugger::ClearHotUpdateCache},
    {"ClearLocalAccount", "清除本地帐号", nullptr, &GameDebugger::ClearLocalAccount},
    {"HideDebugger", "隐藏GM框", nullptr, &GameDebugger::HideDebugger},
    {"IgnoreLog", "忽略log输出", nullptr, &GameDebugger::Nothing},
    {"FunTest", "功能测试", nullptr, &GameDebugger::FunTest},
    {"TestScene", "打木桩", nullptr, &GameDebugger::TestScene},
};

// The process id in the file name gives clients running side by side a log each. m_gameDebuggerUi
// is still null while the panel is being built, so the panel's constructor must not call back into
// the console; its handlers may run only afterwards.
GameDebugger::GameDebugger()
    : m_fileStream(std::make_unique<FileWriter>(Str(Paths::Persistent(), "/game_log", getpid(), ".txt"))) {
  auto captions = GameDebuggerPanel::Captions::New();
  for (auto& button : lazyButtons) captions.Add({button.name, button.caption});
  m_gameDebuggerUi = New<GameDebuggerPanel>(Ref<GameDebugger>(this), captions);
}

// A command goes through HandleGMCmd and so gets logged and is refused online. A press function is
// called directly and leaves a line in the log only if it calls HandleGMCmd itself, as UnlockUnits
// does. An unknown name does nothing.
void GameDebugger::OnButtonLazy(Text buttonName) {
  for (auto& button : lazyButtons) {
    if (buttonName == button.name)
      return button.command ? HandleGMCmd(button.command) : (this->*button.press)();
  }
}

void GameDebugger::Help() {
  // Plain text that nothing parses, so it has to be kept in step with the commands by hand. The
  // units of "gm settime" are those in the costs table: 1 for days, 5 for hours.
  ShowMsgDialog(
      "gm addCard 1101 60 12 10      武将 等级 官位 星\n"
      "gm addItem 30013 100\n"
      "gm addCoin 100000             addMoney addCredit addRiskCoin addSoul addPvpCoin\n"
      "gm addPlayerexp 5000\n"
      "gm setVipLevel 5\n"
      "gm addplayerpoint -100        体力\n"
      "gm settime 1 3                三天后 (0 秒 1 天 3 月 5 小时)\n"
      "gm tongguan                   副本通关\n"
      "gm resetDialy\n"
      "own level stage hero date     与剧本的 do 相同");
}

// --- Playing.

void GameDebugger::SkipGuide() {
  GuideSys::SetSkip(true);
}

void GameDebugger::AutoFightNormal() {
  // AutoFightHart differs in this flag alone. Both buttons work on the one shared AutoFightScript,
  // so the flag keeps its value after the press.
  AutoFightScript::GetInstance()->m_isNormal = true;
  AutoFightScript::GetInstance()->SetRandomState();
}
void GameDebugger::AutoFightHart() {
  AutoFightScript::GetInstance()->m_isNormal = false;
  AutoFightScript::GetInstance()->SetRandomState();
}

void GameDebugger::SwearingPKSys() {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::SwearingPkSys));
}

void GameDebugger::FamilyWar() {
  GoTo(ELimitSystemType_FamilyWar);
}

// A battle that nobody loses.
void GameDebugger::TestScene() {
  constexpr int stage = 3001;
  // The scene entered and the scene data given to the preparation go by the same name, so change
  // both together.
  VornCore::EnterScene("test");
  PubMethod::ChangeSys(
      New<PrepareSysPara>(true, getSceneData("test"), getFieldData(stage), -1, 1, FieldEnterType::Scene));
}

void GameDebugger::UnlockUnits() {
  // Each round is a command of its own and takes one of the 100 lines in the log shown.
  for (int i = 0; i < 12; ++i) HandleGMCmd("unlockAddUnit");
}

void GameDebugger::OnDoSomething() {
  // Count comes from the panel, which stores the typed number there before it calls this.
  FamilyBigWarSys::SetSceneClickRange(Count);
}

// --- The player's figure in the lobby: the next pet, wings or clothes of the table.

void GameDebugger::AddPet() {
  constexpr int firstPet = 2001;
  auto avatar = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  // Pets are taken by consecutive numbers from 2001. With 2001 to 2003 in the table, the fourth
  // press finds no 2004, sets the index back to 0 and changes nothing; the fifth shows 2001 again.
  // A gap in the numbers therefore ends the round early.
  auto pet = getPetData(firstPet + m_curPetIndex);
  m_curPetIndex = pet ? m_curPetIndex + 1 : 0;
  if (!avatar || !pet) return;
  auto info = New<PetCharacterInfo>();
  info->resName = pet->normalModelRes_;
  avatar->SetPetInfo(info);
}

void GameDebugger::EquipWing() {
  auto avatar = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  int count = getCountOfWingsData();
  // A count of 0 must return here, since the remainder below would divide by it.
  if (!avatar || !count) return;
  // The index only grows and the remainder wraps it: with 3 wings the presses take rows 0, 1, 2,
  // 0.
  PubMethod::EquipWing(avatar->GetPawnObj(), getOneOfWingsData(m_curWingIndex++ % count)->guid_);
}

void GameDebugger::EquipFashion() {
  auto avatar = CommonBuildingsMgr::GetInstance()->getMyPlayer();
  int count = getCountOfFashionData();
  if (!avatar || !count) return;
  // Continues the index that EquipWing uses too: after two presses for wings, the first press here
  // takes row 2 of the clothes, if there are more than two.
  int fashion = getOneOfFashionData(m_curWingIndex++ % count)->guid_;
  PubMethod::SetPlayerFashion(true, {fashion}, 0, avatar->GetPlayerInfo()->m_playerType,
                              avatar->GetPawnObj());
}

// --- What is kept on this device.

void GameDebugger::ClearPlayerCache() {
  Settings::DeleteAll();
}

// The folders of versions that were downloaded: "1.0.3".
void GameDebugger::ClearHotUpdateCache() {
  for (const Text& name : Files::FoldersIn(Paths::Persistent())) {
    // Needs a dot and nothing but digits and dots: "12" and "1.0b" are kept.
    bool isVersion =
        name.Contains(".") && name.View().find_first_not_of("0123456789.") == std::string_view::npos;
    // "." and ".." pass the test above as well. Refusing a leading dot keeps the deletion from
    // reaching the persistent folder itself or its parent.
    if (isVersion && !name.StartsWith(".")) Files::DeleteFolder(Files::Inside(Paths::Persistent(), name));
  }
}

void GameDebugger::ClearLocalAccount() {
  Xsdk::ZGPlatform::ClearLocalUserInfo();
}

void GameDebugger::HideDebugger() {
  // Closing the console also closes the log and the message. After that the button that would open
  // it again goes too, and the panel has no method that brings it back.
  m_gameDebuggerUi->SetConsolePanelActive(false);
  m_gameDebuggerUi->HideDebuggerButton();
}

// Calls an operation of the platform's SDK with made-up arguments.
void GameDebugger::FunTest() {
  auto any = [] { return Str(RandomInt(0, 999999)); };
  // Static because the picked callback looks through the table after FunTest has returned. The
  // entries are plain function pointers, so their lambdas can't capture anything; the maker of
  // random arguments is passed to them as a parameter instead.
  static const std::pair<const char*, void (*)(decltype(any))> operations[] = {
      {"TouristLogin", [](auto) { Xsdk::ZGPlatform::TouristLogin(); }},
      {"Login", [](auto any) { Xsdk::ZGPlatform::Login(any(), any()); }},
      {"BindGuestUser", [](auto any) { Xsdk::ZGPlatform::BindGuestUser(any(), any(), any()); }},
      {"ResetPassword", [](auto any) { Xsdk::ZGPlatform::ResetPassword(any(), any(), any()); }},
      {"CheckUpdate", [](auto) { Xsdk::ZGPlatform::CheckUpdate(); }},
      {"Pay", [](auto any) { Xsdk::ZGPlatform::Pay(any(), any(), any()); }},
      {"GetNoticeMsg", [](auto) { Xsdk::ZGPlatform::GetNoticeMsg(); }},
      {"OpenLobi", [](auto) { Xsdk::ZGPlatform::OpenLobi(); }},
      {"EventReport", [](auto any) { Xsdk::ZGPlatform::EventReport(any(), any()); }},
      {"TrackCustomEvent",
       [](auto any) {
         Xsdk::ZGPlatform::TrackCustomEvent(any(), {{any(), any()}});
       }},
  };
  auto names = List<Text>::New();
  for (auto& [name, call] : operations) names.Add(name);
  auto picked = [any](Text chosen) {
    for (auto& [name, call] : operations) {
      if (chosen == name) call(any);
    }
  };
  m_gameDebuggerUi->ShowPopList(names, {this, picked}, true);
}

// --- Showing and hiding.

namespace {

// Six places for each of two teams. ShowHide and ShowFieldPlayer both rely on the own team coming
// first, with index % 6 as the place.
constexpr int heroes = 12;
constexpr const char* places[] = {"FRONT1", "FRONT2", "FRONT3", "MID1", "MID2", "MID3"};

}  // namespace

void GameDebugger::ShowHide() {
  auto captions = List<Text>::New();
  for (int i = 0; i < heroes; ++i) captions.Add(Str(i < 6 ? "己方角色" : "敌方角色", i % 6 + 1));
  for (const char* caption : {"隐显场景", "隐显UI", "隐显NPC", "隐显玩家"}) captions.Add(caption);
  // The position in the list decides: the first 12 captions are heroes, the rest go by their text.
  // "敌方角色2" has index 7 and leads to hero_FRONT2_OPPONENT_TEAM. The list stays open after a pick,
  // so several things can be switched in a row.
  auto picked = [this, captions](Text caption) {
    int index = captions.IndexOf(caption);
    index < heroes ? ShowFieldPlayer(index) : OnPopButtonLazy(caption);
  };
  m_gameDebuggerUi->ShowPopList(captions, {this, picked}, false);
}

// The texts must equal the captions in ShowHide. Whatever matches none of the first three switches
// the players.
void GameDebugger::OnPopButtonLazy(Text caption) {
  if (caption == "隐显场景") {
    ToggleObject(m_sceneRoot, {"Scene_Dating", "Scene01"});
  } else if (caption == "隐显UI") {
    ToggleObject(m_uiRoot, {"VornUI"});
  } else if (caption == "隐显NPC") {
    // exchange passes on the old value and stores the opposite. The flag starts as false, so the
    // first press hides and the second shows; the players work the same way.
    LobbySceneMgr::GetInstance()->ShowNpc(std::exchange(m_showNpc, !m_showNpc));
  } else {
    LobbySceneMgr::GetInstance()->ShowPlayer(std::exchange(m_showPlayer, !m_showPlayer));
  }
}

// The search finds active objects only, so a hidden one could not be found again. That is why the
// caller's reference keeps it. The names are tried in order, and the first hit is used from then
// on.
void GameDebugger::ToggleObject(Ref<GameObject>& kept, std::initializer_list<const char*> names) {
  for (const char* name : names) {
    if (!kept) kept = World::FindActive(name);
  }
  if (kept) kept->SetActive(!kept->IsActive());
}

void GameDebugger::ShowFieldPlayer(int index) {
  Text name = Str("hero_", places[index % 6], "_", index < 6 ? "MY_TEAM" : "OPPONENT_TEAM");
  // A hero found now replaces the one stored under this position, perhaps from an earlier battle.
  // If none is found, the stored one is used, so a hero hidden by an earlier press can be shown
  // again.
  if (auto found = World::First<Animator>(name.View())) m_goDict.Set(name, found->Owner());
  if (auto hero = m_goDict.Find(name)) hero->SetActive(!hero->IsActive());
}
