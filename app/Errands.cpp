/*
 * Finds buttons that weren't tried yet and checks that a trip through each one ends where it
 * began, with the same things to read. Try gathers them with FindNew and hands their names to
 * TryEach in a copy, which empties the purse and takes a first look with a Witness. From that
 * state each button gets a copy of its own for GoAndComeBack, so no trip disturbs the next.
 * Differences that match the table of patterns are dropped by IsRight, and the rest become
 * findings together with the script's line.
 */
#include "app/Errands.h"

#include "app/InACopy.h"
#include "app/WayOut.h"
#include "engine/draw/LookName.h"
#include "engine/play/Player.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "engine/play/Used.h"
#include "engine/play/Witness.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/net/NetSession.h"

namespace {

// What is right to differ, as patterns of "SYSTEM: WHAT".
constexpr std::pair<const char*, const char*> right[] = {
    {"*: > *", "the game is asked anew"},
    {"*: RewardBoxDialog closes", "what was won was seen"},
    {"LotteryBoxSys: LotteryBoxSys", "as that"},
    {"*: LobbyCardRewardPanel closes", "as that"},
    {"*: ShowHeroDialog closes", "so was who has joined"},
    {"LotteryCardSys:   - *", "as that"},
    {"LotteryCardSys:   Label_HostWords *", "the host of the tavern speaks now and then"},
    {"Rune:   - Label_Cost *", "so was what a series has cost"},
    {"*: TipDialog closes", "a question is asked again by the next touch"},
    {"*: TipWindowDialog closes", "so is this one"},
    {"*: TextDialogOfPublic closes", "and this one"},
    {"*: BuyItemDialog closes", "how many is a question, too"},
    {"FightFieldMapSys: FightFieldChapterPanel/Button_Fight* and back", "a letter that was answered is read"},
    {"Friend: SearchFriendUI/* and back", "a duel began meanwhile"},
    {"LOBBY:   WelfareButton *(dark)*", "the button of the hub's open page is moved into view"},
    {"*: BuyCoinDialog closes", "what is lacking is told in its place"},
    {"*: PlayerFormationInfoDialog closes", "each of its buttons ends it"},
    {"*: EnemySquadDialog closes", "so do those of this one"},
    {"*: FamilyGodBlessInfoUI closes", "and the one of this"},
    {"LOBBY: FamilyListSys", "whoever founds a family is asked again; what he has typed is there"},
    {"Expedition:   - Btn_Attack", "a chest that waits comes before the next rival"},
    {"FORMATION: FormationSys_New/Button#1 leads to *", "who has set his line-up goes back"},
    {"FORMATION: TextDialogOfPublic/Btn_Left#1 leads to *", "so does who was asked before"},
    {"HeroFieldSys:   HeroLegendEnemyInfo *", "their plates hang in another order"},
    {"*: FamilyBigWarMainUI/Btn_CrossBigWar#1 leads to *", "from either war one goes back to the town"},
    {"Arena: ArenaCheckDialog closes", "as TipDialog"},
    {"Indiana:   *回奪う", "what was being drawn is there, and the buttons can be pressed again"},
    {"General:   Sprite*", "the teams below learn of gifts that were given, as when one goes back to them"},
    {"LOBBY: LuckyDayDialog", "cards that were mixed lie open until they are mixed again"},
    {"LOBBY: ScratchSys", "a ticket's other heads are drawn anew"},
    {"General:   AllSpeed *", "as the teams"},
    {"MineSys:   *Reward*", "what lies there grows"},
    {"MineSys: MineSystem/Button_Submit* and back", "who tries again has answered"},
    {"Arena: ArenaAtkFiveRuleDialog closes", "what came of the fights was seen"},
    {"Arena: ArenaAtkFiveRuleDialog/* and back", "as that, with its list"},
    {"Arena: *Label_TalkContent *", "rivals speak in turn"},
    {"Friend:   Line*", "news of what others bought roll by"},
    {"*: FlashDialog *", "what is told in passing passes"},
    {"LOBBY:   - LoginBG", "the town's music begins a moment after the login"},
    {"LOBBY:   LobbyBG", "as that"},
    {"*:   *sayLabel *", "heroes speak as they like"},
    {"*:   - Gain*", "what a hero has gained is shown for a moment"},
    {"LOBBY: LobbyBeauty*", "singers stand in another order, and are gone once one has given something"},
    {"LOBBY: TeamInviteShowDialog opens", "a team wants to set out meanwhile"},
};

// The ways back from the campaign, from friends and from the farm lead to the town, and a battle has its own.
constexpr ESubSys noErrands[] = {ESubSys::LOBBY, ESubSys::FIELD, ESubSys::FightFieldMapSys, ESubSys::Friend,
                                 ESubSys::Farm};

// One match is enough. The text must begin with the screen's name and ": ", or no pattern can fit
// it.
bool IsRight(const Text& told) {
  return std::ranges::any_of(right, [&](auto& one) { return Sight::IsLike(told.View(), one.first); });
}

constexpr double settles = 2;  // seconds, in which the music changes, too

ESubSys Here() {
  return VornCore::GetInstance()->CurSubSys();
}

// Somebody may begin to speak meanwhile, and hide what was there.
void TapIfShown(Player& player, const Text& name) {
  constexpr int most = 20;
  // Searches anew at each turn, since what was found may be gone by then. Without a name there is
  // nothing to tap, and only the wait at the end remains.
  auto shown = [&] { return name.IsNone() ? std::vector<Ref<GameObject>>() : Sight::Find(name); };
  // With 0.1 seconds between tries, a button that stays covered is given up after about 2 seconds.
  for (int i = 0; i < most && !shown().empty(); ++i) {
    if (Sight::PointOn(shown()[0])) {
      player.Tap(name);
      break;
    }
    player.Wait(0.1);
  }
  player.Wait(0.5);
}

// Where the player goes by that button, or nowhere.
ESubSys Follow(Player& player, const Text& button) {
  ESubSys from = Here();
  TapIfShown(player, button);
  // Still on the same screen, the touch may have brought up a question instead, whose right button
  // leads on.
  if (Here() == from) TapIfShown(player, "TipWindowDialog/Btn_Right");  // to what he lacks
  return Here();
}

constexpr const char* toDiamonds = "/Btn_AddDiamond";  // on nearly every page

void ScrollAll() {
  auto camera = UICamera::Main();
  if (!camera) return;
  for (const auto& list : camera->Owner()->All<ScrollView>(true)) {
    // In the middle, a list that jumps to either end on the way back has visibly moved; at its
    // start it could be reset unnoticed.
    if (list->ShouldMove()) list->SetDragAmount(0.5f, 0.5f);
  }
}

// Lists that aren't where they were.
std::vector<Text> Moved(const Visit::Lists& before) {
  constexpr float least = 1;
  std::vector<Text> moved;
  auto now = Visit::Scrolled();
  for (auto& [list, place] : before) {
    // Shifts of up to 1 are let pass: a list that is off by 0.5 isn't told, one that is off by 2
    // is.
    if ((now[list] - place).Length() > least) moved.push_back(Str("a list has moved: ", list.c_str()));
  }
  return moved;
}

std::vector<Text> GoAndComeBack(Witness& witness, const Text& button) {
  constexpr int most = 6;
  const ESubSys from = Here();
  Player player;
  if (button.Contains(toDiamonds)) {
    ScrollAll();
    // Scrolling has changed what can be read, so the earlier look no longer serves as the state to
    // compare with.
    witness.Look();  // what can be read now is how it was
  }
  const auto lists = Visit::Scrolled();
  const ESubSys to = Follow(player, button);
  // Nothing to judge: the button led nowhere, out of the game, or to a screen whose way back isn't
  // meant to end here.
  if (to == from || !IsInGame(to) || std::ranges::find(noErrands, to) != std::end(noErrands)) return {};
  // One way out may close just a window of that screen, so it is repeated, at most 6 times, until
  // the screen changes.
  for (int steps = 0; Here() == to && steps < most; ++steps) TapIfShown(player, WayOut());
  player.Wait(settles);
  // Ending on a third screen, or still on the second, is a finding of its own; what can be read
  // there says nothing about the first.
  if (Here() != from) {
    Text lost = Str(button, " leads to ", NameOf(to), ", and from there to ", NameOf(Here()));
    return IsRight(Str(NameOf(from), ": ", lost)) ? std::vector<Text>() : std::vector{lost};
  }
  // A pattern that ends in "and back" excuses the whole trip, moved lists included.
  if (IsRight(Str(NameOf(from), ": ", button, " and back"))) return {};
  std::vector<Text> found = Moved(lists);
  Text screen;  // is named once something on it is otherwise
  bool isScreenRight = false;
  // Lines that begin with a space belong to the last line that doesn't. "Arena" followed by "  -
  // Label" gives both lines, but "Arena" alone, or with only excused parts, gives none.
  for (const std::string& line : witness.Look()) {
    bool isRight = IsRight(Str(NameOf(from), ": ", line)), isPart = line.starts_with(' ');
    if (!isPart) isScreenRight = isRight;
    // An excused heading excuses its parts, too. An excused part is skipped before the pending
    // heading is taken, so a later part can still bring that heading along.
    if (isRight || (isPart && isScreenRight)) continue;
    bool isScreen = !isPart && !line.ends_with(" opens") && !line.ends_with(" closes");
    // Taking the heading empties it, so it is told once before its first part, and a new heading
    // replaces one that had nothing to tell.
    Text changed = std::exchange(screen, nullptr);
    if (isPart && !changed.IsNone()) found.push_back(changed);
    isScreen ? void(screen = line) : found.push_back(line);
  }
  for (Text& line : found) line = Str(button, " and back: ", line);
  return found;
}

// Somebody without money is led to it.
std::vector<Text> TryEach(const std::vector<Text>& buttons) {
  const ESubSys from = Here();
  Player player;
  for (const char* purse : {"coin 0", "money 0"}) player.Do(purse);
  player.Wait(settles);
  // Emptying the purse may itself have led away, and then the buttons' names no longer fit what is
  // shown.
  if (Here() != from) return {};
  Witness witness;
  // Its result is dropped on purpose: this look is what the first look after each trip is compared
  // with.
  witness.Look();
  std::vector<Text> all;
  for (const Text& button : buttons) {
    for (const Text& found : InACopy([&] { return GoAndComeBack(witness, button); })) all.push_back(found);
  }
  return all;
}

}  // namespace

// As a script finds it; none when it can't be reached.
static Text NameOf(const Touchable& one) {
  auto point = Sight::PointOn(one.object);
  // Another object that takes the touch at that point covers this one, so a script couldn't press
  // it.
  if (!point || UICamera::TouchedAt(*point) != one.object) return nullptr;
  Text name = Str(one.screen, "/", one.object->Name());
  auto all = Sight::Find(name);
  // Counts from 1 in the order in which Sight finds them: the second Btn_Go of the screen Shop
  // becomes "Shop/Btn_Go#2".
  auto place = std::ranges::find(all, one.object) - all.begin();
  return place == std::ssize(all) ? Text() : Str(name, "#", place + 1);
}

// Two windows of a screen may have the same buttons.
static Text PlaceOf(const GameObject& button) {
  auto window = button.InParents<Panel>();
  return Str(window ? window->Owner()->Name() : Text(""), " ", Used::PlaceOf(button));
}

// What can be touched there, and which tabs are chosen.
static Text PageOf(const std::vector<Touchable>& all) {
  // Being a set, it sorts the places and drops doubles, so the same page gives the same text in
  // whatever order its buttons are found.
  std::set<std::string> places;
  for (const Touchable& one : all) {
    auto toggle = one.object->Get<Toggle>();
    auto mark = one.object->Find("Checkmark");
    // Tabs without a Toggle count as chosen while their Checkmark is active.
    bool isOn = toggle ? toggle->GetValue() : mark && mark->IsActive();
    places.insert(Str(PlaceOf(*one.object), isOn ? " (on)" : "").String());
  }
  Text page = Str(NameOf(Here()));
  for (const std::string& place : places) page = Str(page, " ", place.c_str());
  return page;
}

// The town's own buttons are many, and in each script. A talk ends with where it leads. The way to diamonds
// is tried on each page.
std::vector<Text> Errands::FindNew() {
  std::vector<Text> buttons;
  const std::vector<Touchable> all = Touchable::FindAll();
  const Text page = PageOf(all);
  for (const Touchable& one : all) {
    bool isOfTown = one.screen.StartsWith("LobbySystem") || one.screen == "scene",
         isOfTalk = one.screen.StartsWith("DialogUiBtnGroups");
    if (isOfTown || isOfTalk || LookName(one.object->Name()).Has("close back exit cancel quit")) continue;
    Text place = PlaceOf(*one.object);
    // Makes the same diamond button count as new on each page, where otherwise one try would do
    // for its window.
    if (place.EndsWith(toDiamonds)) place = Str(place, " on ", page);
    if (m_tried.contains(place)) continue;
    Text name = NameOf(one);
    // Marked only when it has a name: a button that is covered now stays untried and gets its turn
    // once it can be reached.
    if (!name.IsNone() && m_tried.insert(place).second) buttons.push_back(name);
  }
  return buttons;
}

std::vector<Judge::Finding> Errands::Try(const Text& line) {
  ESubSys system = Here();
  m_isInGame = IsInGame(system) && (m_isInGame || system == ESubSys::LOBBY);
  bool canLeave = m_isInGame && system != ESubSys::FIELD && !VornCore::GetInstance()->Net()->HasChannel();
  // FindNew marks what it returns as tried, so it mustn't run while the player can't leave; those
  // buttons would never be tested.
  std::vector<Text> buttons = canLeave ? FindNew() : std::vector<Text>();
  std::vector<Judge::Finding> findings;
  if (buttons.empty()) return findings;
  for (const Text& found : InACopy([&] { return TryEach(buttons); })) {
    // The line tells after which step of the script the buttons came into reach.
    findings.push_back({NameOf(system), Str(line, ": ", found)});
  }
  return findings;
}
