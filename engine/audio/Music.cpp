#include "engine/audio/Music.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string_view>

// --- Melodies: eight bars of eight quavers.

enum class Mood { Town, Court, Road, Cave, Contest, Battle, Siege, Boss, War };

struct Theme {
  Mood mood;
  std::string_view chords;  // one a bar: steps of the major scale
  // 1 to 5 are the scale's five tones, 6 to 9 the same an octave higher; - holds, . is silent.
  std::string_view tones;
};
constexpr Theme themes[] = {
    {Mood::Town, "16451651", "4--34-5- 6-5-3--- 5--65-4- 4-3-2--- 3--45-4- 6-8-7-6- 4--52-3- 1-----.."},
    {Mood::Town, "45364511", "6--56-7- 7--64--- 8--78-9- 8-7-6--- 5-6-7-6- 4-5-7--- 8-7-6-5- 4-----.."},
    {Mood::Town, "13251651", "3--6--5- 4---3--- 2--5--4- 3---2--- 3--6--5- 6--56-8- 7--4--5- 6-----.."},
    {Mood::Town, "63414156", "3---5-6- 4---3--- 5-6-5-3- 4-----.. 5---6-7- 8--76-4- 7--64-3- 5-----.."},
    {Mood::Town, "16456451", "4-654-3- 5---3--- 5-765-4- 4---2--- 3-543-2- 1-3-5--- 4-567-5- 6-----.."},
    {Mood::Town, "12514151", "1-343--- 2-345-3- 4-5-7-5- 4-----.. 6-765-6- 4-343-1- 4-5-4-2- 1-----.."},
    {Mood::Town, "16251651", "3-4-6--- 5-6-5-4- 2--35--- 4-----.. 3-4-6-7- 8---6-5- 4-5-7-4- 6-----.."},
    {Mood::Town, "64156451", "5-5-6-5- 6---5-3- 4-3-4-5- 2-----.. 3-3-5-6- 5-3-5-6- 7-6-4-5- 6-----.."},
    {Mood::Town, "43254511", "6-5-6--- 4-3-4--- 2-3-5-3- 2-----.. 6-5-6-7- 9---7-6- 8-6-4-5- 4-----.."},
    {Mood::Town, "14154151", "6---4-3- 5-6-5--- 4-3-1-3- 2-----.. 5---6-8- 8-7-6-4- 4-5-7-8- 6-----.."},
    {Mood::Town, "25162511", "5--45--- 7--54--- 3--46--- 5-----.. 5--67--- 9--76-7- 8--64-3- 1-----.."},
    {Mood::Town, "11416251", "4-3-4-6- 4-3-1--- 5--65--- 4-----.. 5-5-3-5- 5-4-2--- 4---2-4- 3-----.."},
    {Mood::Court, "15634151", "4-----34 7-----6- 6---5-4- 3-----.. 5-----45 8-----6- 7---4-5- 6-----.."},
    {Mood::Court, "64156151", "8---9-8- 6-----5- 4---5-6- 7-----.. 8---7-8- 9---8-7- 7-6-5-4- 3-----.."},
    {Mood::Court, "14654151", "3---4-6- 5-----6- 8---6-5- 4-----.. 5---6-5- 4---3-1- 2---4-3- 1-----.."},
    {Mood::Court, "16251641", "4---3-4- 6-----5- 5---2-3- 4-----.. 4---6-7- 8---6-5- 6---5-3- 4-----.."},
    {Mood::Road, "25264152", "2--45-4- 4--57--- 7--65-4- 3-----.. 5--76-5- 4--31-3- 2--34-3- 2-----.."},
    {Mood::Road, "41524152", "6---5-6- 8---6--- 7-654--- 5-----.. 6---5-6- 9---8--- 7-654-3- 2-----.."},
    {Mood::Road, "24522652", "5---2-3- 5-6-5--- 7--64-2- 2-----.. 5---7-8- 8-6-5-6- 4-5-4-3- 2-----.."},
    {Mood::Road, "24152452", "2-3-5--- 6---5-3- 4--34--- 2-----.. 5-7-8--- 6-7-6-5- 4---2-3- 2-----.."},
    {Mood::Cave, "64364636", "4---6-5- 4---3--- 2---5--- 4-----.. 6---8-7- 6---4--- 5-4-2--- 4-----.."},
    {Mood::Cave, "46364633", "3-4-6--- 7---6--- 5---2--- 4-----.. 8--76--- 4-6-7--- 5--65-3- 2-----.."},
    {Mood::Cave, "63464366", "6---4-5- 7-----5- 6---3-4- 2-----.. 3-4-6-8- 7---5--- 6-5-4-2- 4-----.."},
    {Mood::Cave, "63464636", "7---6-5- 5-----3- 3---4-6- 4-----.. 6---8-6- 7---4--- 5-3-2-3- 4-----.."},
    {Mood::Contest, "66456156", "5-556-5- 3---2-3- 5-556-7- 7-----.. 8-876-5- 4---3-4- 4-567-4- 5-----.."},
    {Mood::Contest, "45664516", "5-656--- 7--87--- 8--76-5- 5---3--- 5-656-7- 7---9--- 8-7-6-4- 5-----.."},
    {Mood::Contest, "15641541", "4-446-4- 7---4-5- 6-5-3-5- 5-----.. 4-446-5- 7---9-7- 5-6-5-3- 4-----.."},
    {Mood::Contest, "61456156", "5--65--- 4--64--- 5-5-6-8- 7-----.. 8--98--- 6-8-6-4- 7-6-4-3- 5-----.."},
    {Mood::Battle, "64566456", "5--53-5- 6-----5- 4--57-5- 5-----3- 8--76-5- 6-765--- 7--64-5- 5-----.."},
    {Mood::Battle, "45364566", "6--5--7- 7-----4- 8--8--7- 6---5--- 6--5--7- 7---9--- 8------- ..5-5-5-"},
    {Mood::Battle, "25142366", "7--75-7- 7-654-2- 4--43-4- 5-656--- 7--75-7- 8-874-3- 5--56-8- 5-----.."},
    {Mood::Battle, "24152456", "2--25-7- 6-565--- 4--46-8- 7-----.. 7-787--- 6-676-5- 4-5-7-8- 8-----.."},
    {Mood::Battle, "66554456", "8-8-6-5- 5-----56 7-7-4-5- 4-----45 6-6-5-6- 5-676--- 7-8-9-8- 5-----.."},
    {Mood::Battle, "65456546", "5-5-8--- 7-6-4-5- 5-5-6--- 4-----.. 5-5-8--- 7-8-9--- 6-7-6-5- 5-----.."},
    {Mood::Battle, "62456256", "3-355--- 7-765--- 6-656-8- 7-----.. 8-865--- 7-752--- 4-457-9- 8-----.."},
    {Mood::Battle, "66554156", "5---6--- 8-----6- 7---4-5- 4-----.. 5---6-5- 4---6-8- 9---7-4- 5-----.."},
    {Mood::Siege, "65456546", "8-786--- 7-674--- 6-565-6- 7-----.. 8-786-8- 9--87--- 6-6-5-4- 5-----.."},
    {Mood::Siege, "64156456", "5-55--6- 6-65--4- 4-44--5- 7-----.. 8-88--7- 6-66--7- 7-74--4- 5-----.."},
    {Mood::Siege, "66456456", "5--6--5- 3--5--3- 5--6--7- 7-----.. 8--8--7- 6--6--5- 4-457--- 5-----.."},
    {Mood::Siege, "45664536", "6-6-5-6- 7-7-4--- 3-355-6- 5-----.. 6-6-5-6- 7-7-9--- 8-764--- 5-----.."},
    {Mood::Boss, "66436436", "4-456--- 8-7-6--- 3-346--- 5------- 7-786-5- 4-3-4-6- 5-4-2-5- 4-----.."},
    {Mood::Boss, "46434433", "8-86--5- 4-46--5- 4-43--4- 5-----.. 8-86--7- 8---9--- 7-75--3- 2-----.."},
    {Mood::Boss, "66436436", "4---7-6- 6-5-4-6- 4---3--- 2-----.. 6-6-7-6- 8---6-4- 5-5-7-5- 4-----.."},
    {Mood::Boss, "43664636", "8-876--- 5-564--- 4-456-7- 7-----.. 8-876--- 7-764--- 5-4-2-3- 4-----.."},
    {Mood::War, "61524156", "5---8--- 9--86--- 7---4-5- 5-----.. 6--56--- 8--76--- 4-5-7-6- 5-----.."},
    {Mood::War, "64154126", "5---3-5- 6---5--- 4---3-4- 2-----.. 5---6-7- 8---6--- 7--65-4- 5-----.."},
    {Mood::War, "65434566", "8--78--- 7--64--- 5--65--- 3-----.. 5--56-7- 9---7--- 8-6-5-3- 5-----.."},
    {Mood::War, "65456126", "5--35--- 7---6-4- 5--56--- 7-----.. 8--76--- 8---9-8- 7---5-4- 5-----.."},
};

constexpr bool IsWhole(const Theme& theme) {
  bool isWhole = theme.chords.size() == 8 && theme.tones.size() == 71 && theme.tones[0] > '0';
  for (std::size_t i = 0; isWhole && i < theme.tones.size(); ++i)
    isWhole = i % 9 == 8 ? theme.tones[i] == ' ' : theme.tones[i] != ' ';
  return isWhole;
}
static_assert(std::all_of(std::begin(themes), std::end(themes), &IsWhole));

// --- Places.

// What accompanies, in quavers. Strings: 0 is the chord's ground, then its fifth, its octave, and its third
// and fifth in the middle. The drum: how loud.
struct Manner {
  const char* strings[4];  // the first where nobody sings, and where a phrase ends
  const char* drum;
  const char* drumAtEnd;  // in the last bar
};
constexpr Manner calm = {{"0-123-2-", "0---2-3-", "0-1-3-2-", "0-2-4-3-"}, "........", "........"};
constexpr Manner march = {{"0-123-2-", "0---2-3-", "0-1-3-2-", "0-2-4-3-"}, "8---4-2-", "8---4-44"};
constexpr Manner driving = {{"0-120121", "0-0120-1", "0-102-10", "00-200-1"}, "8-2-6-24", "8-4-6468"};

struct Place {
  std::string_view name;  // the first one counts whose name the music's contains
  Mood mood;
  int key;   // half tones from D
  int pace;  // beats a minute
  const Manner& manner;
  float volume;
};
constexpr Place places[] = {
    {"FightBG_Boss", Mood::Boss, -2, 126, driving, 0.78f},
    {"FightBG_Hard", Mood::Siege, 2, 138, driving, 0.75f},
    {"Fight", Mood::Battle, 0, 130, driving, 1.1f},
    {"WarBG_Battle", Mood::Siege, -2, 134, driving, 0.73f},
    {"WarBG_Idle", Mood::War, -5, 76, calm, 1.5f},
    {"WarBG_Prepare", Mood::War, 2, 106, march, 0.83f},
    {"WarBG", Mood::War, 0, 96, march, 0.85f},
    {"Mine", Mood::Cave, -2, 66, calm, 0.98f},
    {"Expedition", Mood::Road, 0, 92, march, 0.87f},
    {"PVPSystem", Mood::Contest, 2, 100, march, 0.84f},
    {"Peaked", Mood::Contest, -2, 108, march, 0.82f},
    {"WD", Mood::Contest, 0, 96, march, 0.84f},
    {"Lobby", Mood::Town, -2, 76, calm, 0.95f},
    {"RewardArmy", Mood::Road, 2, 80, calm, 0.95f},
    {"", Mood::Court, -5, 72, calm, 0.97f},
};

static const Place& PlaceOf(const Text& name) {
  return *std::find_if(std::begin(places), std::end(places),
                       [&](const Place& place) { return name.Contains(place.name); });
}

Music::Music(const Text& name, Random chance) : m_place(PlaceOf(name)), m_chance(std::move(chance)) {
  for (const Theme& theme : themes) {
    if (theme.mood == m_place.mood) m_themes.push_back(&theme);
  }
  m_part = 1 + 4 * m_chance.Int(0, 100);
  m_notes.reserve(32);
}

float Music::QuaverLength() const {
  return 30.f / m_place.pace;
}

const std::vector<Note>& Music::NextQuaver() {
  m_notes.clear();
  if (m_quaver == 0) BeginPart();
  if (m_quaver % 8 == 0) BeginBar(m_theme->chords[m_quaver / 8] - '1');
  Accompany(m_quaver);
  if (m_isSung) Sing(m_quaver);
  if (++m_quaver == (m_isSung ? 64 : 32)) {
    m_quaver = 0;
    ++m_part;
  }
  return m_notes;
}

// Three melodies, then half of the next one's chords alone. Each melody has another singer, and each round of
// them another key, so that one comes back as it was after six rounds or more.
void Music::BeginPart() {
  constexpr Note::Player singers[] = {Note::Zither, Note::Flute, Note::Fiddle};
  constexpr int keys[] = {0, 5, 0, -2};
  int melody = m_part * 3 / 4, count = m_themes.size(), round = melody / count;
  m_isSung = m_part % 4;
  m_theme = m_themes[melody % count];
  m_singer = singers[(melody + (count % 3 ? 0 : round)) % 3];
  m_key = 62 + m_place.key + keys[round % 4];
  m_swell = 1 + 0.1f * std::sin(m_part * 0.9f);
  m_pattern = m_isSung ? m_chance.Int(1, 4) : 0;
}

// --- Tones.

int Music::ToneOf(int step) const {
  constexpr int bright[] = {0, 2, 4, 7, 9}, dark[] = {0, 4, 5, 9, 11};
  bool isDark = m_place.mood == Mood::Cave || m_place.mood == Mood::Boss;
  int at = (step + 4) % 5, octave = (step + 4) / 5 - 1;
  return m_key + octave * 12 + (isDark ? dark[at] : bright[at]);
}

// Chords keep to the scale's five tones.
int Music::Nearest(int tone) const {
  auto isIn = [&](int tone) {
    for (int step = 1; step <= 5; ++step)
      if ((tone - ToneOf(step)) % 12 == 0) return true;
    return false;
  };
  int away = 0;
  while (!isIn(tone + away) && !isIn(tone - away)) ++away;
  return isIn(tone + away) ? tone + away : tone - away;
}

void Music::Add(Note::Player player, int tone, float wait, float quavers, float volume) {
  constexpr float latest = 0.012f, softest = 0.85f;  // nobody is exact
  m_notes.push_back({player, tone, wait * QuaverLength() + m_chance.Float(0, latest),
                     quavers * QuaverLength(),
                     volume * m_swell * m_place.volume * m_chance.Float(softest, 1)});
}

// --- Who accompanies.

void Music::BeginBar(int chord) {
  constexpr int major[] = {0, 2, 4, 5, 7, 9, 11};
  constexpr int lowest = 36, middle = 50, heldFrom = 54;
  int ground = m_key + major[chord];
  int third = Nearest(m_key + major[(chord + 2) % 7]), fifth = Nearest(m_key + major[(chord + 4) % 7]);
  auto above = [](int tone, int low) { return low + (tone - low + 120) % 12; };
  ground = above(ground, lowest);
  m_chord = {ground, above(fifth, ground), ground + 12, above(third, middle), above(fifth, middle)};
  // The chord's third or fifth is held, whichever is nearer to the one before.
  third = above(third, heldFrom), fifth = above(fifth, heldFrom);
  m_held = std::abs(third - m_held) < std::abs(fifth - m_held) ? third : fifth;
  bool isFlute = m_singer == Note::Fiddle;
  Add(isFlute ? Note::Flute : Note::Fiddle, m_held, 0, 8, isFlute ? 0.035f : 0.025f);
}

void Music::Accompany(int quaver) {
  const Manner& manner = m_place.manner;
  int at = quaver % 8, last = m_isSung ? 56 : 24;
  bool isPhraseOver = quaver / 8 % 4 == 3;
  if (char string = manner.strings[isPhraseOver ? 0 : m_pattern][at]; string != '-')
    Add(Note::Zither, m_chord[string - '0'], 0, 8 - at, (at ? 0.12f : 0.18f) * (m_isSung ? 1 : 1.6f));
  if (char loudness = (quaver < last ? manner.drum : manner.drumAtEnd)[at]; loudness > '0')
    Add(Note::Drum, 48 + m_key % 12 + (loudness < '6' ? 7 : 0), 0, 3, 0.025f * (loudness - '0'));
}

// --- Who sings.

void Music::Sing(int quaver) {
  auto written = [&](int quaver) { return quaver < 64 ? m_theme->tones[quaver + quaver / 8] : '.'; };
  if (written(quaver) == '-') return;
  int quavers = 1, step = written(quaver) - '0';
  while (written(quaver + quavers) == '-') ++quavers;
  bool isAdorned = m_chance.Int(0, 2);
  if (written(quaver) == '.') {
    // A phrase has ended: the zither runs down its strings.
    if (!isAdorned || written(quaver - 1) == '.') return;
    for (int i = 0; i < 6; ++i) Add(Note::Zither, ToneOf(10 - i), i * 0.3f, 2, 0.05f);
    return;
  }
  char next = written(quaver + quavers);
  int way = next - '0' - step;
  if (quavers < 4 || next == '.' || std::abs(way) == 1 || !isAdorned) return Sing(step, 0, quavers);
  // A long tone leads to the next one, or goes up and back where that is the same.
  Sing(step, 0, quavers - 1);
  Sing(step + (way < 0 ? -1 : 1), quavers - 1, 1);
}

void Music::Sing(int step, float wait, float quavers) {
  constexpr float volumes[] = {0.34f, 0.092f, 0.07f};
  Add(m_singer, ToneOf(step), wait, quavers, volumes[m_singer]);
  if (m_singer == Note::Zither && quavers >= 4) Add(Note::Zither, ToneOf(step) - 12, wait, quavers, 0.12f);
  bool isLoudest = m_swell > 1.06f;  // then the zither plays along
  if (isLoudest && m_singer != Note::Zither) Add(Note::Zither, ToneOf(step), wait, quavers, 0.12f);
}
