/*
 * Turns a hero's model into the staging of his great skill, then tells for each who is struck
 * where he stands, where he looks, how he waits and how he flies. Staging::Of copies a row of the
 * table, lets the hero's own columns replace the giant and the flight, and makes a number out of
 * the model's letters. The other methods only read that copy, and nothing is drawn by lot. They
 * know a hero just by his number, counted from 0, and by how many there are, so both must stay the
 * same from call to call, or place, turn and way no longer belong together.
 */
#include "game/battle/flow/Staging.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/battle/tables/CutInMap.h"

namespace {

using Lines = Staging::Lines;

// The first row also serves whoever names none of them, so its place at the top matters; the order
// of the rest doesn't. A field left out takes the default of its struct, and those given must
// follow the order in which Staging declares them, or it doesn't compile. In every row the second
// shot is narrower than the first, so one comes nearer for the blow: from 17 to 13.5 in the first
// row. Setting waits does more than choose a movement, for Throws then says that nobody is thrown.
constexpr Staging stagings[] = {
    // Through their ranks, one after the other; one runs along.
    {.name = "Ride",
     .waits = nullptr,
     .begins = {17, {0.45f, -0.42f}, 0.12f},
     .strikes = {13.5f, {0.12f, -0.45f}, 0.12f},
     .ends = {13.5f, {-0.3f, -0.45f}, 0.12f},
     .formation = {.apart = 2.5f, .deep = 0.7f, .turn = -50},
     .flight = {.way = {2.2f, 2.6f, 0}, .outwards = 2.6f, .spins = -1, .seconds = 0.62f},
     .apart = 0.06,
     .giant = {{-190, 90}, 1.22f},
     .sky = {165, 10, Lines::Streaks, 90}},
    // At once, and each is nailed to the ground by his clothes.
    {.name = "Volley",
     .waits = nullptr,
     .begins = {17, {0.45f, -0.42f}, 0.12f},
     .strikes = {13.5f, {0.12f, -0.45f}, 0.12f},
     .ends = {13.5f, {-0.24f, -0.45f}, 0.12f},
     .formation = {.apart = 2.5f, .deep = 0.7f, .turn = -50},
     .flight = {.seconds = 0.1f, .turns = -25, .moves = "Generic_Flee", .holder = "Tethered"},
     .apart = 0,
     .giant = {{-190, 90}, 1.22f},
     .sky = {165, 10, Lines::Streaks, 90}},
    // Carried off, all together.
    {.name = "Sweep",
     .waits = nullptr,
     .begins = {15, {-0.4f, -0.3f}, 0.16f},
     .strikes = {13, {-0.05f, -0.36f}, 0.16f},
     .ends = {14.5f, {-0.3f, -0.36f}, 0.16f},
     .formation = {.apart = 2.2f, .deep = 0.8f, .turn = -45},
     .flight = {.way = {6, 2.2f, 0.8f}, .parts = 0.6f, .spins = -1, .seconds = 0.7f},
     .apart = 0.04,
     .isFled = true,
     .giant = {{-250, 160}, 1.55f},
     .sky = {50, 0, Lines::Strokes, 60}},
    // From above, back to back.
    {.name = "Ring",
     .waits = nullptr,
     .begins = {20, {0.05f, -0.05f}, 0.45f},
     .strikes = {14.5f, {0.05f, -0.22f}, 0.62f},
     .ends = {16.5f, {0.05f, -0.2f}, 0.62f},
     .formation = {.apart = 1.7f, .isRing = true},
     .flight = {.way = {0, 2, 0}, .outwards = 5, .spins = 1, .seconds = 0.64f},
     .apart = 0,
     .giant = {{-40, 255}, 1.5f, {0, -0.5f}},
     .sky = {110, 0, Lines::Strokes, 60}},
    // Down on them, from the sky.
    {.name = "Fall",
     .waits = nullptr,
     .begins = {13, {0, -0.5f}, 0.02f},
     .strikes = {11.5f, {-0.04f, -0.58f}, 0.06f},
     .ends = {12, {-0.04f, -0.54f}, 0.08f},
     .formation = {.apart = 2.1f, .deep = 0.4f, .turn = 0},
     .flight = {.way = {0, 0, 0.8f}, .seconds = 0.35f, .isPressed = true},
     .apart = 0,
     .giant = {{-20, 150}, 1.75f, {0, 0.7f}},
     .sky = {0, 105, Lines::Rays, 150}},
    // Far away; one flies there with what was shot.
    {.name = "Afar",
     .waits = nullptr,
     .begins = {90, {0.45f, -0.05f}, 0.1f},
     .strikes = {17, {0.24f, -0.4f}, 0.16f},
     .ends = {17, {0.2f, -0.4f}, 0.16f},
     .formation = {.apart = 2.7f, .deep = 1.1f, .turn = -20},
     .flight = {.way = {4.5f, 2.2f, -3}, .outwards = 1, .spins = -1, .seconds = 0.66f},
     .apart = 0.03,
     .giant = {{-235, 90}, 0.88f},
     .sky = {150, 45, Lines::Strokes, 40}},
    // Also far away, but there they stay, with what has hit them: one comes nearer.
    {.name = "Shot",
     .waits = nullptr,
     .begins = {90, {0.45f, -0.05f}, 0.1f},
     .strikes = {14, {0.24f, -0.4f}, 0.16f},
     .ends = {14, {0.2f, -0.4f}, 0.16f},
     .formation = {.apart = 2.7f, .deep = 1.1f, .turn = -20},
     .flight = {},
     .apart = 0.03,
     .giant = {{-235, 90}, 0.88f},
     .sky = {150, 45, Lines::Strokes, 40}},
    // Face to face.
    {.name = "Duel",
     .waits = nullptr,
     .begins = {11, {0.3f, -0.4f}, 0.1f},
     .strikes = {8.4f, {0.25f, -0.55f}, 0.08f},
     .ends = {11.5f, {0.1f, -0.5f}, 0.1f},
     .formation = {.apart = 2.3f, .deep = 0.5f, .turn = -40},
     .flight = {.way = {4.2f, 1.6f, 0.6f}, .outwards = 1, .spins = -1, .seconds = 0.62f},
     .apart = 0.08,
     .giant = {{-300, 110}, 1.6f},
     .sky = {60, 0, Lines::Rays, 62}},
    // One's own, whom somebody helps: they are glad one after the other.
    // A wave takes them up, and she walks ahead.
    {.name = "Crest",
     .waits = "Generic_Lose",
     .begins = {17, {0, -0.5f}, 0.14f},
     .strikes = {16, {-0.06f, -0.6f}, 0.14f},
     .ends = {16, {-0.06f, -0.6f}, 0.14f},
     .formation = {.apart = 1.55f, .deep = 0.2f, .isLed = true, .own = {0.4f, 0.4f}},
     .flight = {},
     .apart = 0.03,
     .gladdens = true,
     .giant = {{-400, 255}, 1},
     .sky = {235, 150, Lines::Rays, 245},
     .finale = {.shot = {18, {-0.18f, -0.52f}, 0.1f}, .slope = 0.32f}},
    // In the sky, as wild geese fly.
    {.name = "Flock",
     .waits = "Generic_Lose",
     .begins = {22, {0, -0.3f}, 0.04f},
     .strikes = {20, {0, -0.46f}, 0.04f},
     .ends = {20, {0, -0.46f}, 0.04f},
     .formation = {.apart = 1.6f, .isWedge = true, .own = {0.9f, 0}},
     .flight = {},
     .apart = 0.03,
     .gladdens = true,
     .giant = {{-330, 250}, 1.1f},
     .sky = {235, 150, Lines::Rays, 245},
     .finale = {.shot = {20, {0, -0.06f}, 0.04f}, .own = {0, 0.3f, 0}},
     .inks = {"40142c", "e8643c", "ffd88c"}},
    // Below a tree, from which she swings out of the picture.
    {.name = "Swing",
     .waits = "Generic_Lose",
     .begins = {18, {0, -0.55f}, 0.12f},
     .strikes = {16.5f, {0, -0.6f}, 0.12f},
     .ends = {16.5f, {0, -0.6f}, 0.12f},
     .formation = {.apart = 1.45f, .deep = 0.2f, .own = {1.85f, 1}},
     .flight = {},
     .apart = 0.03,
     .gladdens = true,
     .giant = {{-420, 240}, 1.2f},
     .sky = {235, 150, Lines::Rays, 245},
     .finale = {.shot = {16.5f, {0, -0.66f}, 0.12f}, .seconds = 0.34f, .own = {0, 1.3f, 4.6f}},
     .inks = {"0c4a50", "58b8b0", "e8fff0"}},
    // In a boat, by night.
    {.name = "Moonlight",
     .waits = "Generic_Lose",
     .begins = {22, {-0.2f, -0.5f}, 0.06f},
     .strikes = {19, {-0.26f, -0.64f}, 0.06f},
     .ends = {19, {-0.26f, -0.64f}, 0.06f},
     .formation = {.apart = 1.55f, .deep = 0.3f, .isLed = true, .own = {0.2f, 0.3f}},
     .flight = {},
     .apart = 0.03,
     .gladdens = true,
     .giant = {{-340, 235}, 1.05f},
     .sky = {60, 20, Lines::Streaks, 40},
     .finale = {.shot = {19, {-0.26f, -0.66f}, 0.06f}, .turn = 120},
     .inks = {"0a1038", "2c4a9c", "c8d8ff"}},
    // On a page that he writes.
    {.name = "Page",
     .waits = "Generic_Lose",
     .begins = {17, {0, -0.6f}, 0.14f},
     .strikes = {16.5f, {0, -0.7f}, 0.14f},
     .ends = {16.5f, {0, -0.7f}, 0.14f},
     .formation = {.apart = 1.7f, .deep = 0.2f, .isLed = true, .own = {0.3f, 0.5f}},
     .flight = {},
     .apart = 0.03,
     .gladdens = true,
     .giant = {{-440, 240}, 1.3f},
     .sky = {235, 150, Lines::Rays, 245},
     .finale = {.shot = {18.4f, {0, -0.74f}, 0.14f}},
     .inks = {"2a1c10", "b08c58", "fff4d8"}},
    // Himself, who stands firm.
    {.name = "Firm",
     .waits = "Generic_Endure",
     .begins = {12, {0.25f, -0.4f}, 0.1f},
     .strikes = {8.6f, {0.25f, -0.55f}, 0.08f},
     .ends = {9.5f, {0.25f, -0.55f}, 0.06f},
     .formation = {.apart = 2.7f, .deep = 0.2f},
     .flight = {},
     .apart = 0,
     .giant = {{-250, 100}, 1.2f},
     .sky = {235, 150, Lines::Rays, 245},
     .inks = {"3c200c", "e0a040", "fff0cc"}},
    // From the left, where there is room for who storms in.
    {.name = "Charge",
     .waits = nullptr,
     .begins = {18, {0.6f, -0.42f}, 0.12f},
     .strikes = {15, {0.34f, -0.45f}, 0.12f},
     .ends = {15, {0.3f, -0.45f}, 0.12f},
     .formation = {.apart = 1.9f, .deep = 0.9f, .turn = -50, .widest = 4.2f},
     .flight = {.way = {2.2f, 1.5f, 0}, .outwards = 1.2f, .spins = -1, .seconds = 0.4f},
     .apart = 0.05,
     .giant = {{-250, 90}, 1.22f},
     .sky = {165, 10, Lines::Streaks, 90}},
};

// Giants and flights are both chosen by name, so one template serves the two lists below and
// Replace can search either.
template <class T>
struct Named {
  // Must be spelled as in the column, and be the only one in its list, for the first match wins.
  const char* name;
  // Taken as a whole: what an entry leaves out becomes the struct's default, not what the staging
  // had. Pinned, which is empty, thus clears the way, the spins and the holder of the flight it
  // replaces.
  T value;
};

// Where else he looms, by the column "Head": his eyes should be seen beside what strikes.
constexpr Named<Staging::Giant> heads[] = {
    {"Above", {{50, 270}, 1.8f, {0, 0.7f}}},  // he looks down on them
    {"Beside", {{-385, 215}, 1.25f}},
    {"Beyond", {.eyes = {405, 230}, .size = 1.2f, .enters = {1, 0}, .looksBack = true}},  // facing the blow
    {"Loud", {{-330, 140}, 1.5f}},                                                        // his mouth is
    {"Hand", {{-170, 130}, 1.7f, {-1, 0.2f}, true}},  // what he strikes with
};

// How else they are thrown, by the column "Thrown".
constexpr Named<Staging::Flight> flights[] = {
    {"Aside", {.way = {1.6f, 2, 0}, .outwards = 1.4f, .spins = -1, .seconds = 0.6f}},
    {"Juggled", {.way = {0.5f, 2.4f, 0}, .outwards = 0.5f, .spins = -3, .seconds = 0.55f}},
    {"Felled", {.way = {0.9f, 1, 0}, .outwards = 0.8f, .spins = -1, .seconds = 0.5f}},
    {"Off", {.way = {7, 2, 0.8f}, .parts = 0.6f, .spins = -1, .seconds = 0.7f}},  // out of the picture
    {"Roared", {.way = {4.5f, 1.6f, 0.5f}, .spins = -1, .seconds = 0.6f, .holds = 0.3f}},  // at last
    // Until he is a star.
    {"Skywards", {.way = {24, 4, -80}, .spins = -4, .seconds = 0.52f, .holds = 0.05f, .stops = 0.5f}},
    {"Blown", {.way = {3.2f, 2.2f, 0.8f}, .outwards = 0.6f, .spins = -1, .seconds = 0.6f}},
    {"Back", {.way = {-5.4f, 3.4f, 0.8f}, .outwards = 0.6f, .spins = 1, .seconds = 0.7f}},  // whence the
                                                                                            // first blow came
    {"Outwards", {.way = {0, 1.8f, 0}, .outwards = 4.5f, .spins = 1, .seconds = 0.7f}},
    {"Flat", {.way = {0, 0, 0.8f}, .seconds = 0.35f, .isPressed = true}},
    {"Fountain", {.way = {0, 3, 0}, .outwards = 2.4f, .spins = 1, .seconds = 0.7f}},
    {"Near", {.way = {-0.6f, 0.1f, 6.5f}, .parts = -0.4f, .seconds = 0.6f}},  // at who watches
    {"Away", {.way = {1.5f, 2.2f, -9}, .outwards = 0.6f, .spins = -1, .seconds = 0.7f}},
    {"Pinned", {}},                                                  // he stays
    {"Flung", {.way = {3, 5, 0.4f}, .spins = -1, .seconds = 0.6f}},  // off what struck him
    {"Tossed", {.way = {0, 0.7f, 0}, .parts = 0.35f, .spins = -2, .seconds = 0.9f, .holder = "Tossed"}},
    {"Chewed", {.way = {0, 1, 0}, .parts = -0.45f, .seconds = 0.3f, .holder = "Chewed"}},
    {"Trapped", {.parts = -0.2f, .seconds = 0.2f, .moves = "Generic_Cower", .holder = "InTrap"}},
    {"Pent", {.way = {0, 1.4f, 0}, .spins = 1, .seconds = 0.84f}},                       // up, and back
    {"Frozen", {.way = {0, 0.4f, 0}, .spins = -0.16f, .seconds = 0.2f, .stops = 0.5f}},  // as he flies
    // Head first into what stands before them.
    {"Taken",
     {.way = {0, 3, 2.2f},
      .parts = -0.54f,
      .spins = 0.54f,
      .seconds = 0.42f,
      .stops = 0.93f,
      .moves = "Generic_Flee"}},
    {"Buried", {.way = {0, -0.6f, 0}, .seconds = 0.12f, .stops = 0.5f, .moves = "Generic_Flee"}},
    {"Kneeling",
     {.way = {0, 0.7f, 0}, .parts = 0.2f, .seconds = 0.24f, .turns = 70, .moves = "Generic_Kowtow"}},
    {"Swallowed",
     {.way = {0, -0.8f, 0}, .parts = -0.66f, .seconds = 0.16f, .stops = 0.5f, .holder = "Breach0"}},
    {"Nailed", {.holder = "Gate"}},
    {"Twirled", {.parts = -0.45f, .seconds = 0.3f, .holder = "Twirl"}},
    {"Launched", {.holder = "Liftoff"}},
    {"Plummeting", {.moves = "Generic_Flee", .holder = "Plummet"}},
    // Up, off the lances.
    {"Speared", {.way = {0, 0.8f, 0.5f}, .spins = -1, .seconds = 0.55f, .holds = 0.2f, .holder = "Lifts"}},
    {"Whirled", {.moves = "Generic_Flee", .holder = "Eddy"}},
    {"Skewered", {.holder = "Skewer"}},
    {"Draped", {.moves = "Generic_Fold", .holder = "OnChain"}},
    {"Floating", {.holder = "OnJet"}},
    {"Bitten", {.way = {0.8f, -1, 0}, .seconds = 0.2f, .stops = 0.5f, .holder = "JawsTake"}},
    // Their numbers stand above the flames on their hats.
    {"Dancing", {.way = {0, 7, 0}, .stops = 0, .moves = "Generic_Flee", .holder = "Hop"}},
    {"Jolted", {.way = {0, 0.45f, 0}, .seconds = 0.4f, .moves = "State_Wrath"}},  // by lightning
};

// The length is deduced from the array, so a list can grow without a change here.
template <class T, std::size_t Count>
void Replace(T& usual, const Named<T> (&others)[Count], const Text& name) {
  // An empty column keeps what the staging's own row says.
  if (name.IsEmpty()) return;
  auto other = std::ranges::find_if(others, [&](const Named<T>& one) { return name == one.name; });
  // An unknown name here is an error, while an unknown staging falls back to the first row. Throw
  // must not return, or the next line would read beyond the end of the list.
  if (other == std::end(others)) Throw("Nothing in a staging is called " + std::string(name.View()));
  usual = other->value;
}

// Even numbers get 1 and odd ones -1, so neighbours in a row go to opposite sides. Used along z, 1
// is nearer to who watches.
float SideOf(int number) {
  return number % 2 ? -1.f : 1.f;
}

// Nobody stands right before another.
float AngleOf(int number, int of) {
  // Without these degrees two in a ring would stand at 0 and 180, both at x = 0, and one would
  // hide the other. With them they stand at 20 and 200, about a third of the radius to the right
  // and to the left.
  constexpr float first = 20;
  // The circle is shared out evenly: four stand at 20, 110, 200 and 290. The division needs at
  // least one hero.
  return first + 360 * static_cast<float>(number) / static_cast<float>(of);
}

// A step of length 1 on the ground: 0 degrees leads to who watches, 90 to the right, 180 away from
// him. The ring's places, its turns and its throws share this measure, so they all point outwards
// from the same middle.
Vec3 WayAt(float degrees) {
  float angle = degrees * std::numbers::pi_v<float> / 180;
  return {std::sin(angle), 0, std::cos(angle)};
}

}  // namespace

Staging Staging::Of(const Text& model) {
  auto own = CutInMap::Of(model);
  auto named = std::ranges::find_if(stagings, [&](const Staging& one) { return own.staging == one.name; });
  // A copy, as the table is constant and shared by all heroes, while the lines below change it for
  // this one.
  Staging staging = named == std::end(stagings) ? stagings[0] : *named;
  // Giant and flight are replaced independently, so a hero may keep his staging's flight and yet
  // loom elsewhere. The shots and the formation stay as the row has them.
  Replace(staging.giant, heads, own.head);
  Replace(staging.flight, flights, own.thrown);
  // Starts at 0, as no row sets it, and the remainder keeps it small enough to be added to a
  // hero's number. The order of the letters counts: AB gives 65, then 65 * 31 + 66 = 2081, so 81,
  // while BA gives 111.
  for (char letter : model.View()) staging.variety = (staging.variety * 31 + letter) % 1000;
  return staging;
}

// There are three cases: one alone stands in the middle, a ring ignores depth, wedge and helper,
// and a row is centred first and then opened for who helps.
Vec3 Staging::PlaceOf(int number, int of) const {
  // Must come first: the row divides by the number of gaps, which is 0 for one hero. It also means
  // that a helper who is alone gets no room of his own and stays in the middle.
  if (of == 1) return {};
  constexpr float usual = 4;  // more stand in a larger ring
  // Up to four stand at the formation's distance from the middle, and beyond that the radius grows
  // with their number: six in a ring of 1.7 stand 1.7 * 6 / 4 = 2.55 away.
  if (formation.isRing)
    return WayAt(AngleOf(number, of)) * (formation.apart * std::max(1.f, static_cast<float>(of) / usual));
  // How much each step from the middle lowers him in a wedge. It counts steps and not distance, so
  // the outermost of five, two steps away, are 0.8 lower even if the row is pressed together.
  constexpr float lower = 0.4f;
  // The row is never wider than widest, before room is made for a helper. Charge has 1.9 and 4.2:
  // four heroes have three gaps, so they stand 4.2 / 3 = 1.4 apart, while three keep their 1.9.
  float last = static_cast<float>(of - 1), apart = std::min(formation.apart, formation.widest / last);
  // Steps from the middle, the same to both sides: four heroes get -1.5, -0.5, 0.5 and 1.5.
  float x = static_cast<float>(number) - last / 2;
  Vec3 place = {x * apart, formation.isWedge ? -lower * std::abs(x) : 0, SideOf(number) * formation.deep};
  if (!gladdens) return place;
  // Who helps the others has room for it.
  int helper = HelperOf(of);
  // Replaces the depth that his even or odd number gave him, so he stands as near whatever the
  // number of heroes.
  if (number == helper) place.z = formation.own.y;
  // All others move away from him, each to the side where he already is, so their order holds. Of
  // five in Swing the third helps, and his neighbours go from 1.45 to 3.3 away. If he is led, he
  // is the last, and the rest all move left.
  if (number != helper) place.x += number < helper ? -formation.own.x : formation.own.x;
  return place;
}

// Who runs from it shows it his back.
float Staging::TurnOf(int number, int of) const {
  constexpr float away = 130, apart = 14;
  // Leaves before the small differences and the ring's angle are added: in Sweep those who flee
  // all look to -45 + 130 = 85 degrees.
  if (Flees(number)) return formation.turn + away;
  // -14, 0 or 14 degrees, so three in a row never look the same way.
  float own = apart * static_cast<float>((number + variety) % 3 - 1);
  // In a ring each one's own angle is added, so they stand back to back; one alone has no ring to
  // turn from.
  return formation.turn + own + (formation.isRing && of > 1 ? AngleOf(number, of) : 0);
}

bool Staging::Flees(int number) const {
  // Every other one, and the hero's variety decides whether it is the even or the odd ones.
  return isFled && (number + variety) % 2;
}

// The staging's common movement goes before all, then flight, then a choice by number. Six in a
// row differ before the list begins again.
const char* Staging::WaitOf(int number) const {
  constexpr const char* ways[] = {"Generic_Gape",  "Generic_Duck",   "Generic_Point",
                                  "Generic_Cower", "Generic_Totter", "Generic_Brace"};
  constexpr const char* flights[] = {"Generic_Flee", "Generic_Rush"};
  if (waits) return waits;
  // Those who flee are all even or all odd, so the number itself would give them one and the same
  // movement. Halved first, 1, 3 and 5 become 0, 1 and 0, and they take turns.
  if (Flees(number)) return flights[number / 2 % 2];
  return ways[(number + variety) % std::size(ways)];
}

const char* Staging::ThrowOf(int number) const {
  constexpr const char* ways[] = {"Generic_Sprawl", "Generic_Fold", "Generic_Tumble", "Generic_Plunge"};
  constexpr const char* joys[] = {"Generic_Exult", "Generic_Salute", "Generic_Cheer", "Generic_Swagger",
                                  "Generic_Proud"};
  // Joy goes first, so a flight that names a movement changes nothing for those who are helped.
  if (gladdens) return joys[(number + variety) % std::size(joys)];
  if (flight.moves) return flight.moves;
  // Who is pressed flat ducks, as the other movements are for those who fly.
  return flight.isPressed ? "Generic_Duck" : ways[(number + variety) % std::size(ways)];
}

// He ends on his back, or on his face.
float Staging::SpinsOf(int number) const {
  // In turns: each is a quarter away from a whole one, so with spins of 1 or -1 nobody ends
  // upright.
  constexpr float turns[] = {0.75f, -0.75f, 1.25f, -1.25f};
  // The variety is halved here but not in ThrowOf, so the same movement isn't tied to the same
  // spin for each hero.
  return flight.spins * turns[(number + variety / 2) % std::size(turns)];
}

// Who is struck alone isn't thrown over what strikes him.
Vec3 Staging::WayOf(int number, int of) const {
  constexpr float highs[] = {1, 0.65f, 1.25f, 0.85f}, ofOne = 0.35f;
  // In a row the own way is only nearer or farther. The variety is added here but not in PlaceOf,
  // so for some heroes those who stand in front are thrown to the back.
  Vec3 own = formation.isRing ? WayAt(AngleOf(number, of)) : Vec3{0, 0, SideOf(number + variety)};
  Vec3 way = flight.way + own * flight.outwards + PlaceOf(number, of) * flight.parts;
  // Who neither spins nor goes his whole way isn't seen to fall: he is held, pressed or stopped in
  // the air, and keeps his usual height even when he is alone.
  bool falls = flight.spins != 0 && flight.stops == 1;
  // One alone in Ride rises 2.6 * 0.35 = 0.91. Several take the four heights in turn, beginning at
  // a place that depends on the variety, so neighbours don't fly level.
  way.y *= of == 1 && falls ? ofOne : highs[(number + variety) % std::size(highs)];
  return way;
}
