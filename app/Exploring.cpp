// What the player who tries everything has to know of this game: what answers to a touch, how its
// circumstances change, and what looks wrong to him and is right.
#include <algorithm>
#include <deque>
#include <map>
#include <set>

#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/TextLayout.h"
#include "engine/play/Explorer.h"
#include "engine/play/Judge.h"
#include "engine/play/Touchable.h"
#include "engine/play/Watcher.h"
#include "engine/play/Witness.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/native/model/GameItemBag.h"
#include "game/net/NetSession.h"
#include "game/ui/Belongings.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

constexpr const char *home = "LobbySystem", *login = "do kick 9";

Text Change(Random& luck) {
  if (!VornCore::GetInstance()->player_) return "wait 1";
  DateTime now = GameClient::server_time();  // which may be days ahead of the device's
  auto later = [&](int hours) {
    return Str("do date ", now.AddSeconds(hours * 3600).ToText("yyyy-MM-dd HH:mm"));
  };
  // Over a connection that can be lost; the others start the program anew.
  bool isOnline = VornCore::GetInstance()->Net()->HasChannel();
  switch (luck.Int(0, 13)) {
    case 0:
    case 1:
      return later(24);
    case 2:
      return later(luck.Int(1, 12));
    case 3:
      return Str("do coin ", luck.Int(0, 2) * 5'000'000);
    case 4:
      return Str("do money ", luck.Int(0, 2) * 20'000);
    case 5:
      return "do stamina 200";
    case 6:
      return Str("do vip ", luck.Int(1, 12));
    case 7:
      return "do gm addPlayerExp 3000";
    case 8:
    case 9:
      return isOnline ? "do server drop" : "restart";
    default:
      return login;
  }
}

// Out of a screen and into it again.
Text ComeBack() {
  ESubSys system = VornCore::GetInstance()->CurSubSys();
  bool isPlace = system != ESubSys::LOBBY && system != ESubSys::FIELD &&
                 PubMethod::GetELimitSystemType(New<ChangeSysPara>(system));
  return isPlace ? Str("do visit ", NameOf(system)) : Text();
}

// What ends the program, and what keeps later prices from being told.
bool StaysUntouched(const Touchable& one) {
  constexpr int question = 3445;
  if (one.object->Name() == "Toggle" && one.screen == "TipDialog") return true;
  if (one.object->Name() != "Btn_Right") return false;
  Ref<GameObject> window = one.object->Parent();
  Ref<Label> asked = window ? window->FindComponent<Label>("Label_Content") : nullptr;
  return asked && asked->GetText() == Lang(question);
}

// A touch takes what was told: the whole of it, on the screen that was touched or on the one before.
class Prices : public Judge {
  void After(const Moment& moment) override {
    auto player = VornCore::GetInstance()->player_;
    if (!player) return;
    bool isAnother = std::exchange(m_player, player) != player;  // since a login
    auto before = std::exchange(m_owned, Belongings());
    for (auto& [name, owned] : before) {
      double paid = owned - (m_owned.contains(name) ? m_owned[name] : 0);
      if (paid > TrifleOf(name) && !isAnother && !moment.step.StartsWith("do ") && !IsTold(paid)) {
        Tell(moment.screen, Str("a price that nobody told: ", paid, " ", name));
      }
    }
    if (moment.isNew) Read(moment.drawn);
  }

  void Read(const Drawn& drawn) {
    std::set<double> numbers;
    for (const PanelPicture::Drawn& seen : drawn) {
      auto* label = dynamic_cast<const Label*>(seen.widget);
      if (label) numbers.merge(NumbersIn(label->GetText()));
    }
    m_told.push_back(std::move(numbers));
    if (m_told.size() > 2) m_told.pop_front();
  }
  bool IsTold(double price) const {
    return std::ranges::any_of(m_told, [price](auto& numbers) { return numbers.contains(price); });
  }

  Ref<GameClient::SUserPlayer> m_player;
  std::map<std::string, double> m_owned;
  std::deque<std::set<double>> m_told;  // on the last screens
};
const JudgeOf<Prices> prices;

// Nothing of an account hangs over the login when the player is back there.
class LoginWindows : public Judge {
  void After(const Moment&) override {
    ESubSys system = VornCore::GetInstance()->CurSubSys();
    if (std::exchange(m_system, system) == system || system != ESubSys::LOGIN) return;
    for (auto window : VornCore::GetInstance()->GetUICameraGO()->Children()) {
      if (window->IsActive() && !IsOfLogin(window->Name()))
        Tell(window, "a window that outlived its account");
    }
  }
  static bool IsOfLogin(const Text& window) { return window == "LoginSys" || window == "FlashDialog"; }

  ESubSys m_system = VornCore::GetInstance()->CurSubSys();
};
const JudgeOf<LoginWindows> loginWindows;

// Where everything starts, it looks the same after another login, and in a program that starts anew.
class Logins : public Judge {
  void Before(const Text& step) override {
    if (!m_isHome) return;
    if (step == login) m_isAnother = true;
    if (step == "restart") Files::Write(Kept(), m_looks);
  }
  void After(const Moment& moment) override {
    m_isHome = moment.isHome;
    if (!m_isHome || moment.step == login) return;
    Text before = std::exchange(m_looks, Looks()), kept = Files::Read(Kept());
    if (!kept.IsEmpty()) {
      Files::Delete(Kept());
      before = kept;
      m_isAnother = true;
    }
    if (!std::exchange(m_isAnother, false)) return;
    for (const Text& line : m_looks.Split("\n")) {
      if (!before.Contains(line)) Tell(moment.screen, Str("otherwise after a login: \"", line, "\""));
    }
  }

  static Text Kept() { return Paths::Home() + "/home.txt"; }
  static Text Looks() {
    Text all = "";
    for (const std::string& line : Witness::Read(home)) {
      if (!line.starts_with("Label_FightWarning")) all = Str(all, line, "\n");  // advice changes by itself
    }
    return all;
  }

  Text m_looks = "";  // the last time that the player was there
  bool m_isHome = false, m_isAnother = false;
};
const JudgeOf<Logins> logins;

[[maybe_unused]] const bool known = [] {
  Explorer::Know(&Change, &StaysUntouched, &ComeBack);
  Touchable::Know(
      {"Button", "UIButtonMsg", "Toggle", "TextInput", "PopupList", "LongPressListener", "ClickUrlInLabel"});
  // Behind "Btn_MoreActivities" lie the buttons of many features: it comes, goes and has its dot with them.
  // Many also have a quest of the day, which is noted once somebody has begun it. Signs over fighters,
  // effects, lamps and what counts up come, go and change all the time.
  Witness::LeaveOut({"LobbyCharLabel*", "LobbyNpcNames*", "LoadingSystem*", "ChatDialogMini*", "GameBoardUi*",
                     "FightWarning*", "HeroWords*", "Btn_MoreActivities*", "accelerate *", "locate*",
                     "clientDatetime *", "ScheduleBox * | (0/*", "Bars [*", "Hidable [*", "FXU_* [*",
                     "FightingValueChangeUI*", "PowerChange*", "LEDs*"},
                    home);
  Watcher::Know(
      home, "FlashDialog",
      {
          {"LobbyNpcNames", "text", "names stand over those who walk about"},
          {"Btn_Min", "does nothing", "the number is at its end already"},
          {"Btn_Max", "does nothing", "the number is at its end already"},
          {"FightFieldChapterPanel: Button_", "does nothing", "one of the two maps is the one that is shown"},
          {"FamilyBigWarSceneTownInfo", "", "signs follow the towns"},
          {"FamilyCrossWarSceneTownInfo", "", "signs follow the towns"},
          {"BarbarianbreakoutSys: City", "cut off", "the map goes on"},
          {"SettleTopUI", "cut off", "the strip of towns goes on without a list"},
          {"GameBoardUi", "cut off", "news run through their strip"},
          {"ArenaPlayerUIBox", "cut off", "the tower scrolls without a list"},
          {"BattleSystem: Hidable", "text", "signs follow the fighters"},
          {"BattleSystem: Animation/DamageLabel", "text", "what befalls fighters rises over their signs"},
          {"BattleSystem: Words", "text", "what fighters call out rises over them"},
          {"LotteryCardSys: LotteryRewardBox", "text over", "prizes are still on their way"},
          {"TeamInviteShowDialog/Button_", "does nothing", "nobody can have read the question yet"},
          {"FashionUpgradePanel/Btn_DoUpgrade", "does nothing", "a result is shown for a second"},
          {"PlanColorPanel/Btn_RevertColor", "does nothing", "the colours are as they were"},
          {"FuwenBagInfo/Button_Return", "does nothing", "all runes are shown already"},
          {"/Button_UpDown", "does nothing", "all are placed already"},
          {"/Button_TakeOff", "does nothing", "nobody is placed"},
          {"Button_OfficialRankUp", "red dot", "it asks, and no is an answer"},
          {"Buttons_Right/Button_StarReward", "red dot", "what waits there has buttons of its own"},
          {"Buttons_Right/Button_Respawn", "red dot", "the fallen may stay where they are"},
          {"LobbyCharLabel", "text", "names stand over those who walk about"},
          {"PetNameLabel", "text", "names stand over those who walk about"},
          {"SlotsSys: ", "is elsewhere", "the reels turn fast"},
          {"ScratchSys: ", "is elsewhere", "so does the one there"},
          {"CatPanel", "shows something else", "so do the figures of the cat"},
          {"FightingValueLabel", "shows something else", "it counts up or down"},
          {"Label_PLayerFightValue", "shows something else", "so does this"},
          {"BattleStatistics", "shows something else", "and these"},
          {"Label_RemainAttackTime", "shows something else", "the first second has begun"},
          {"LoadingSystem", "for one frame", "it tells how much is loaded"},
          {"WaitingConnect", "for one frame", "its hourglass turns, for as long as the server takes"},
          {"BattleWinPanel", "is elsewhere", "what was won comes one by one, and stays in the middle"},
          {"SettleTopUI: Strip", "is away", "so do the towns' governors"},
          {"SpeedHeadBox", "is elsewhere", "the row of turns is pulled open"},
          {"Boss1/Bars", "is elsewhere", "the last blow shakes them, and they are gone"},
          {"BattleSystem", "is filled otherwise", "what was lost and is healed lies under the green"},
          {"LobbyCharLabel", "is elsewhere", "names make way for each other"},
          {"FightWarning", "is elsewhere", "and advice for names"},
          {"GreatSkill: Painted/Flash", "for one frame", "at great speed a flash is no longer"},
          {"KillingBlow: ", "is elsewhere", "the number is stamped onto the blow"},
          {"FightWarning", "is there", "somebody began to speak right after the advice"},
      });
  return true;
}();

}  // namespace
