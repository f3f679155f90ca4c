/*
 * Stages a hero's arrival in a dialog. The constructor dresses the tree for his look, realm and
 * stars; the caller then starts AskWhoItIs, Come or Stand, and waits for the seconds it answers.
 * Whatever belongs to a moment within a clip is queued through After and held in m_moments. Strike
 * and StrikeName are such moments, and lead on to RidePast and StampStars. m_isGreat and the
 * companion's two flags are settled during construction, and choose the branches later.
 */
#include "game/heroes/preview/HeroEntrance.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Reader.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/effects/BlowPicture.h"
#include "game/battle/hud/CutIn.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/Companion.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/BrushWords.h"

namespace {

// When he is seen whole, strikes, and is named, in seconds.
struct Way {
  const char* clip;
  float seen, strikes, named;
};
const Way& WayOf(int stars) {
  static constexpr Way painted = {"FXU_StepsIn", 0.59f, 0.73f, 0.71f},
                       rare = {"FXU_BurstsOut", 0.4f, 0.54f, 0.52f},
                       great = {"FXU_GreatComes", 0.28f, 0.94f, 1.14f};
  // Tested from the highest down, since four stars also pass the test for Rare.
  return stars >= HeroEntrance::Great ? great : stars >= HeroEntrance::Rare ? rare : painted;
}

// Dark lines on paper, with washes of grey.
Ref<Picture> DrawnInInk(const Ref<Picture>& hero) {
  return New<Picture>(hero->GetWidth(), hero->GetHeight(), [hero] {
    constexpr int black = 45, steep = 3, darkest = 26, lightest = 244;
    std::vector<Pixel> rows = hero->Rows();
    for (Pixel& pixel : rows) {
      // The weights add up to 10, so white stays 255.
      int light = (3 * pixel.r + 6 * pixel.g + pixel.b) / 10;
      // A light of 100 gives (100 - 45) * 3 = 165. From 53 down it is held at 26, and from 127 up
      // at 244, so neither pure black nor pure white is left.
      int wash = std::clamp((light - black) * steep, darkest, lightest);
      // A little less blue gives the grey a warm tone: 244 becomes 244, 244, 229. Alpha is kept,
      // and with it his outline.
      pixel = Pixel(wash, wash, wash - wash / 16, pixel.a);
    }
    return rows;
  });
}

// Most are beasts of prey, or dragons.
const char* CryOfCompanion(const Text& look) {
  static const Map<Text, const char*> others = {{"Caocao", "Battle_Fire"}, {"Lubu", "Battle_Hoofs"}};
  return others.Find(look, "Battle_Roar");
}

}  // namespace

HeroEntrance::HeroEntrance(const Ref<GameObject>& dialog, const Hero& hero)
    : m_dialog(dialog), m_hero(hero), m_isGreat(hero.stars >= Great) {
  Reader::ReadAhead(*hero.cutIn);
  PaintPlace();
  // Only one of the two happens: a great one never gets m_blow, and whatever uses it later tests
  // for that.
  m_isGreat ? Mirror() : PrepareBlow();
  BringCompanion();
}

void HeroEntrance::PaintPlace() {
  PubMethod::Inks inks = PubMethod::GetInks(m_hero.realm);
  // Taken before the colour is replaced for a great one, so that his cape still shows his realm.
  Color cape = inks.colour;
  if (m_isGreat) inks.colour = PubMethod::GetCardColor(Great), inks.light = Color::FromHex("fff0b8");
  m_ink = inks.colour;
  auto places = CutInMap::Of(m_hero.look);
  for (const char* part : {"Texture_Hero", "Texture_Shadow"})
    m_dialog->FindComponent<CutIn>(part)->Show(m_hero.cutIn, places, inks.light);
  auto eyes = m_dialog->FindComponent<Glare>("Eyes");
  eyes->Show(m_hero.cutIn, places, inks.colour, inks.light);
  if (m_isGreat) eyes->ShowFiner(Assets::ReadPicture(Str("Eyes/", m_hero.look)));
  auto paint = [this](std::initializer_list<const char*> parts, Color color) {
    for (const char* part : parts) m_dialog->FindComponent<Widget>(part)->SetColor(color);
  };
  paint({"Ground"}, inks.ink);
  paint({"Cape"}, cape);
  paint({"Colour", "Sprite_Glow"}, inks.colour);
  paint({"Light", "Texture_Moon", "Burst"}, inks.light);
  if (m_hero.stars >= Rare) return;
  auto drawing = m_dialog->FindComponent<CutIn>("Texture_Shadow");
  // This must follow the loop that shows the cut-in in both parts, as it replaces the coloured
  // picture in the shadow alone. White then lets the drawing appear in its own greys.
  drawing->SetMainTexture(DrawnInInk(m_hero.cutIn));
  drawing->SetColor({1, 1, 1, 1});
}

// Blows come from the left: their pictures are turned for who strikes to the left. What moves in them stays
// outside, or it would turn the wrong way.
void HeroEntrance::PrepareBlow() {
  auto place = m_dialog->Find("Blow");
  m_blow = BlowPicture::Load(m_hero.look, place->Parent());
  if (!m_blow) return;
  // A negative width turns the picture round. One with writing is left as it is, or the writing
  // would read backwards.
  if (!BlowPicture::HasWriting(m_blow)) place->SetLocalScale({-1, 1, 1});
  for (const char* part : {"BlowRound", "BlowPast"}) m_dialog->FindComponent<BlowPicture>(part)->Show(m_blow);
}

// A long weapon would cross its face: then it stands before him.
void HeroEntrance::BringCompanion() {
  constexpr int flying = 690, standing = 710, nearer = 790, beforeHim = 6;
  constexpr float longWeapon = 500;
  // Who isn't great has no companion, and a great one may lack the picture: both flags then stay
  // false, and the widget is hidden.
  auto picture = m_isGreat ? Assets::ReadPicture(Str("Companions/", m_hero.look)) : nullptr;
  Widgets::Show(m_dialog, "Companion", static_cast<bool>(picture));
  if (!picture) return;
  m_companionStands = PubMethod::IsCutBelow(picture);
  auto places = CutInMap::Of(m_hero.look);
  // The tip must lie more than 500 to the left of his eyes: eyes at 150 and a tip at -400 make
  // 550, so the companion comes near. One that flies never does.
  m_companionIsNear = m_companionStands && places.eyes.x - places.tip.x > longWeapon;
  auto companion = m_dialog->FindComponent<Companion>("Texture_Companion");
  companion->Show(m_hero.look, picture);
  if (m_companionIsNear) companion->SetDepth(beforeHim);
  int width = !m_companionStands ? flying : m_companionIsNear ? nearer : standing;
  // The height follows the picture's own shape, multiplied before it is divided so that whole
  // numbers lose little: a picture of 1000 by 800 at a width of 710 becomes 568 high.
  companion->SetSize(width, width * picture->GetHeight() / picture->GetWidth());
}

// What stands does so on the screen's edge.
void HeroEntrance::ShowCompanion(Color color, float lower, float flying) {
  auto companion = m_dialog->FindComponent<TextureWidget>("Texture_Companion");
  // Positions count from the middle of the screen. On a screen 720 high, a companion of 568 with
  // lower = 6 gets (568 - 720) / 2 - 6 = -82. Its bottom is then at -366, six below the edge at
  // -360, so no gap shows.
  float stands = (static_cast<float>(companion->GetHeight()) - UIRoot::Height) / 2 - lower;
  companion->SetColor(color);
  companion->Owner()->SetLocalPosition({0, m_companionStands ? stands : flying, 0});
}

// But one can still read his sign.
void HeroEntrance::Mirror() {
  // The two parts of the sign are turned once more inside the turned Entrance, and -1 times -1
  // puts them right again.
  for (const char* part : {"Entrance", "SignInk", "SignLight"})
    m_dialog->Find(part)->SetLocalScale({-1, 1, 1});
}

float HeroEntrance::AskWhoItIs() {
  constexpr float sign = 0.25f, moves = 0.7f, eyes = 2, answer = 2.4f;
  Widgets::Show(m_dialog, "Sparks", true);
  // Black leaves only the outline of what stands there.
  ShowCompanion({0, 0, 0, m_companionIsNear ? 0.f : 1.f}, 232, 0);  // one wouldn't see what he holds
  m_dialog->Get<ClipPlayer>()->Play("FXU_WhoIsIt");
  PubMethod::PlaySound("Sound_Draw_Night");
  SoundAfter(sign, "Sound_Draw_Sign");
  After(moves, {this, &HeroEntrance::StirInTheDark});
  After(eyes, {this, [this] { Widgets::Show(m_dialog, "Eyes", true); }});
  // A fixed time, not the clip's length: the eyes appear at 2 seconds, which leaves 0.4 to look at
  // them.
  return answer;
}

void HeroEntrance::StirInTheDark() {
  constexpr float strikes = 0.75f, soft = 0.4f;
  m_dialog->FindComponent<CutIn>("Texture_Shadow")->Act(strikes);
  VornCore::GetInstance()->GetAudioMgr()->PlaySound("BattleSound/Battle_Wind", soft);
}

float HeroEntrance::Come() {
  constexpr float cries = 0.4f;
  const Way& way = WayOf(m_hero.stars);
  bool isPainted = m_hero.stars < Rare;
  // Before anything is queued below, or it would call off the arrival's own moments. What is left
  // of the question mustn't show the eyes or stir the shadow once he is here.
  Stop();
  for (const char* part : {"Sparks", "Eyes"}) Widgets::Show(m_dialog, part, false);
  Widgets::Show(m_dialog, "Paper", isPainted);
  Widgets::Show(m_dialog, "Cape", m_isGreat);
  // A painted one is seen from the start at his usual place; the others are first shown close to
  // what they hold, until Strike.
  ShowHeld(!isPainted);
  ShowCompanion({1, 1, 1, 1}, 6, 90);
  // Hero and shadow get the same moment, so that they move as one.
  for (const char* part : {"Texture_Hero", "Texture_Shadow"})
    m_dialog->FindComponent<CutIn>(part)->Act(way.strikes);
  auto player = m_dialog->Get<ClipPlayer>();
  player->Play(way.clip);
  PubMethod::PlaySound("Sound_Draw_Gleam");
  if (m_blow) BeginBlow(way.seen);
  if (m_isGreat) SoundAfter(way.seen + cries, Str("BattleSound/", CryOfCompanion(m_hero.look)));
  // Queued after the blow's start, whose moments are counted back from the same way.seen.
  After(way.seen, {this, &HeroEntrance::Strike});
  After(way.named, {this, &HeroEntrance::StrikeName});
  // The caller gets the length of the clip itself, whatever has been queued beside it.
  return player->GetLength(way.clip);
}

// The short form: no Strike is queued, so neither the blow nor the look at what he holds is
// repeated. Its sound is played at once, and the name follows after a tenth of a second. It
// doesn't call Stop, so moments queued earlier go on.
float HeroEntrance::Stand() {
  constexpr float strikes = 0.3f, named = 0.1f;
  const char* clip = m_isGreat ? "FXU_GreatStands" : "FXU_RareStands";
  ShowCompanion({1, 1, 1, 1}, 6, 90);
  m_dialog->FindComponent<CutIn>("Texture_Hero")->Act(strikes);
  auto player = m_dialog->Get<ClipPlayer>();
  player->Play(clip);
  PubMethod::PlaySound(m_isGreat ? "Sound_Draw_Great" : "Sound_Draw_Rare");
  After(named, {this, &HeroEntrance::StrikeName});
  return player->GetLength(clip);
}

// It is heard as it is seen.
void HeroEntrance::BeginBlow(float seen) {
  constexpr float before = 0.23f, soft = 0.4f;  // a great one is louder
  // The blow starts 0.23 seconds ahead, to be under way when he is seen: for a rare one at 0.4 -
  // 0.23 = 0.17.
  After(seen - before, {this, [this] { m_blow->SetActive(true); }});
  // Each sound keeps its place within the blow but is never heard before he is seen. For a rare
  // one, a sound 0.1 into the blow would fall at 0.27 and is held back to 0.4, while one at 0.5
  // stays at 0.67.
  for (const auto& sound : BlowPicture::SoundsOf(m_hero.look))
    SoundAfter(std::max(seen - before + sound.after, seen), Str("BattleSound/", sound.name), soft);
}

// One sees it from near, and then him. What is seen of his face has his eyes.
void HeroEntrance::ShowHeld(bool isNear) {
  constexpr float ofTip = 0.7f, highest = 110;
  auto places = CutInMap::Of(m_hero.look);
  Vec2 way = places.tip - places.eyes;
  // A point on the line from his eyes to the tip, 0.7 of the way along, but no more than 110 above
  // or below the eyes. A tip 100 higher gives 70; one 200 higher is cut to 0.55 of the way, which
  // is 110. The 1 keeps a level weapon from dividing by zero.
  Vec2 held = places.eyes + way * std::min(ofTip, highest / std::max(std::abs(way.y), 1.f));
  // Moving him by the opposite of that point brings it to the middle; without isNear he goes back
  // to his place.
  m_dialog->Find("Held")->SetLocalPosition(isNear ? Vec3{-held.x, -held.y, 0} : Vec3());
}

void HeroEntrance::Strike() {
  // This has to come before RidePast, which sets the same position and would otherwise be undone.
  ShowHeld(false);
  if (m_blow && BlowPicture::ShowsHimself(m_blow)) RidePast();
  PubMethod::PlaySound(m_hero.stars >= Great  ? "Sound_Draw_Great"
                       : m_hero.stars >= Rare ? "Sound_Draw_Rare"
                                              : "Sound_LotteryCard_Fall");
}

// He isn't there twice: only behind himself he comes near.
void HeroEntrance::RidePast() {
  constexpr float rides = 0.3f, comes = 0.1f, aside = 900;
  auto held = m_dialog->Find("Held");
  // He waits far out at the side while the blow shows him, then takes a tenth of a second to glide
  // back to the middle.
  held->SetLocalPosition({aside, 0, 0});
  After(rides, {this, [held] { TweenPosition::Begin(held, comes, {}); }});
}

// Where he leaves more room: above or below. What goes with a great one stays whole: it stands below, or
// flies above. On paper it stands within the border.
void HeroEntrance::StrikeName() {
  constexpr float toEdge = 36, border = 70, skip = 190, small = 136, forStars = 64;
  const float edge = m_hero.stars < Rare ? border : toEdge;
  auto words = m_dialog->FindComponent<BrushWords>("Words");
  auto hero = m_dialog->FindComponent<CutIn>("Texture_Hero");
  // The size of the letters is set before Measure, because all the places below are worked out
  // from the measured size.
  if (m_isGreat) words->SetLetterSize(small);
  Vec2 size = words->Measure(m_hero.name);
  // All three count from the middle, for the lower left corner of the words. On a screen 720 high
  // with an edge of 36, below is -324; words 136 high get above = 324 - 136 = 188, so their top is
  // 36 from the upper edge.
  float left = edge - UIRoot::Width / 2, below = edge - UIRoot::Height / 2, above = -below - size.y;
  // The place where the words hide less of him wins, and if both are equal it is the upper one.
  bool isBelow = hero->CoverOf({left, below, size.x, size.y}) < hero->CoverOf({left, above, size.x, size.y});
  if (m_isGreat) {
    isBelow = !m_companionStands;
    // Moves the words to the right edge: with left at -604 and a width of 300 they start at 304,
    // or at 114 when they stand above.
    left = -left - size.x - (isBelow ? 0 : skip);  // the button is there
    // Raises the name, as its stars are stamped underneath.
    if (isBelow) below += forStars;
  }
  words->Owner()->SetLocalPosition({left, isBelow ? below : above, 0});
  auto shaken = m_dialog->FindComponent<ClipPlayer>("Shaken");
  // Added before Strike, so that the first stroke is heard of too. Stop comes before Play so that
  // a stroke during the last jolt starts it afresh.
  words->strikes.Add(Callback<>(shaken.Get(), [=] { shaken->Stop(), shaken->Play(); }));
  words->Strike(m_hero.name, m_ink);
  // The stars are centred under the name, half of forStars below its lower edge.
  if (m_isGreat) StampStars({left + size.x / 2, (isBelow ? below : above) - forStars / 2});
}

// One after the other, each with a jolt; then his beast moves.
void HeroEntrance::StampStars(Vec2 middle) {
  constexpr float first = 0.45f, each = 0.15f, lands = 0.09f;
  auto stars = m_dialog->Find("Stamped");
  stars->SetLocalPosition({middle.x, middle.y, 0});
  float delay = first;
  for (int i = 0; i < stars->ChildCount(); ++i) {
    // The star is looked up now and kept by its own callback. Star i appears at 0.45 + 0.15 * i,
    // so the third comes at 0.75 and its jolt at 0.84.
    After(delay, {this, [star = stars->Child(i)] { star->SetActive(true); }});
    After(delay + lands, {this, [this, i] {
                            auto shaken = m_dialog->FindComponent<ClipPlayer>("Shaken");
                            shaken->Stop(), shaken->Play();
                            PubMethod::PlaySound(Str("Sound_Draw_Sign+", i));
                          }});
    delay += each;
  }
  auto companion = m_dialog->FindComponent<Companion>("Texture_Companion");
  // By now delay is one step past the last star: with four of them the companion moves at 1.05.
  After(delay, {this, [companion] { companion->Act(); }});
}

void HeroEntrance::After(float seconds, Callback<> call) {
  // The timer has to be kept, since emptying m_moments is how Stop calls it off. Those that have
  // run stay in the list until then.
  m_moments.emplace_back(TimerHelper::SetTimer(call, seconds));
}

void HeroEntrance::SoundAfter(float seconds, const Text& sound, float volume) {
  // Sound and volume are copied into the callback, as the caller's own are gone when it runs.
  After(seconds, {this, [=] { VornCore::GetInstance()->GetAudioMgr()->PlaySound(sound, volume); }});
}

void HeroEntrance::Stop() {
  m_moments.clear();
}
