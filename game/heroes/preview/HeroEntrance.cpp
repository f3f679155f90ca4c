#include "game/heroes/preview/HeroEntrance.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/draw/Reader.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/effects/BlowPicture.h"
#include "game/battle/hud/CutIn.h"
#include "game/core/VornCore.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/BrushWords.h"

HeroEntrance::HeroEntrance(const Ref<GameObject>& dialog, const Hero& hero)
    : m_dialog(dialog), m_hero(hero), m_isMirrored(hero.stars >= Great) {
  Reader::ReadAhead(*hero.cutIn);
  PaintPlace();
  PrepareBlow();
  BringCompanion();
  if (m_isMirrored) Mirror();
}

void HeroEntrance::PaintPlace() {
  PubMethod::Inks inks = PubMethod::GetInks(m_hero.realm);
  if (m_hero.stars >= Great)
    inks.colour = PubMethod::GetCardColor(Great), inks.light = Color::FromHex("fff0b8");
  m_ink = inks.colour;
  auto places = CutInMap::Of(m_hero.look);
  for (const char* part : {"Texture_Hero", "Texture_Shadow"})
    m_dialog->FindComponent<CutIn>(part)->Show(m_hero.cutIn, places, inks.light);
  m_dialog->FindComponent<Glare>("Eyes")->Show(m_hero.cutIn, places, inks.colour, inks.light);
  auto paint = [this](std::initializer_list<const char*> parts, Color color) {
    for (const char* part : parts) m_dialog->FindComponent<Widget>(part)->SetColor(color);
  };
  paint({"Ground"}, inks.ink);
  paint({"Colour", "Sprite_Glow"}, inks.colour);
  paint({"Light", "Texture_Moon", "Burst"}, inks.light);
}

// Blows come from the left: they are turned for who strikes to the left.
void HeroEntrance::PrepareBlow() {
  auto place = m_dialog->Find("Blow");
  m_blow = BlowPicture::Load(m_hero.look, place);
  if (!m_blow) return;
  if (m_isMirrored || !BlowPicture::HasWriting(m_blow)) place->SetLocalScale({-1, 1, 1});
  for (const char* part : {"BlowBehind", "BlowBefore", "BlowPast"})
    m_dialog->FindComponent<BlowPicture>(part)->Show(m_blow);
}

// It comes in place of what would run past before his face.
void HeroEntrance::BringCompanion() {
  constexpr int flying = 620, standing = 800;
  auto picture = Assets::ReadPicture(Str("Companions/", m_hero.look));
  Widgets::Show(m_dialog, "Companion", static_cast<bool>(picture));
  bool ridesHimself = m_blow && BlowPicture::ShowsHimself(m_blow);
  Widgets::Show(m_dialog, "BlowPast", !picture || ridesHimself);
  if (!picture) return;
  m_companionStands = PubMethod::IsCutBelow(picture);
  auto companion = m_dialog->FindComponent<TextureWidget>("Texture_Companion");
  companion->SetMainTexture(picture);
  int width = m_companionStands ? standing : flying;
  companion->SetSize(width, width * 3 / 4);
}

void HeroEntrance::ShowCompanion(Color color, float low) {
  auto companion = m_dialog->FindComponent<TextureWidget>("Texture_Companion");
  companion->SetColor(color);
  companion->Owner()->SetLocalPosition({0, m_companionStands ? low : 0, 0});
}

// But one can still read his sign.
void HeroEntrance::Mirror() {
  for (const char* part : {"Entrance", "SignInk", "SignLight"})
    m_dialog->Find(part)->SetLocalScale({-1, 1, 1});
}

float HeroEntrance::AskWhoItIs() {
  constexpr float sign = 0.25f, moves = 0.7f, eyes = 2, answer = 2.4f;
  Widgets::Show(m_dialog, "Sparks", true);
  ShowCompanion(Color::FromHex("120a04"), -205);
  m_dialog->Get<ClipPlayer>()->Play("FXU_WhoIsIt");
  PubMethod::PlaySound("Sound_Draw_Night");
  SoundAfter(sign, "Sound_Draw_Sign");
  After(moves, {this, &HeroEntrance::StirInTheDark});
  After(eyes, {this, [this] { Widgets::Show(m_dialog, "Eyes", true); }});
  return answer;
}

void HeroEntrance::StirInTheDark() {
  constexpr float strikes = 0.75f, soft = 0.4f;
  m_dialog->FindComponent<CutIn>("Texture_Shadow")->Act(strikes);
  VornCore::GetInstance()->GetAudioMgr()->PlaySound("BattleSound/Battle_Wind", soft);
}

// He is heard as he is seen.
float HeroEntrance::Come() {
  constexpr float soonest = 0.34f, later = 0.4f, blow = -0.23f, lands = 0.14f, name = 0.12f;
  bool isRare = m_hero.stars >= Rare;
  float cut = isRare ? later : soonest;
  Stop();
  for (const char* part : {"Sparks", "Eyes"}) Widgets::Show(m_dialog, part, false);
  ShowHeld(true);
  ShowCompanion({1, 1, 1, 1}, -75);
  m_dialog->FindComponent<CutIn>("Texture_Hero")->Act(cut + lands);
  auto player = m_dialog->Get<ClipPlayer>();
  Text clip = isRare ? "FXU_BurstsOut" : "FXU_StepsIn";
  player->Play(clip);
  PubMethod::PlaySound("Sound_Draw_Gleam");
  if (m_blow) After(cut + blow, {this, [this] { m_blow->SetActive(true); }});
  for (const auto& sound : BlowPicture::SoundsOf(m_hero.look))
    SoundAfter(cut + std::max(blow + sound.after, 0.f), Str("BattleSound/", sound.name));
  After(cut, {this, &HeroEntrance::Strike});
  After(cut + name, {this, &HeroEntrance::StrikeName});
  return player->GetLength(clip);
}

// One sees it from near, and then him. What is seen of his face has his eyes.
void HeroEntrance::ShowHeld(bool isNear) {
  constexpr float ofTip = 0.7f, highest = 110;
  auto places = CutInMap::Of(m_hero.look);
  Vec2 way = places.tip - places.eyes;
  Vec2 held = places.eyes + way * std::min(ofTip, highest / std::max(std::abs(way.y), 1.f));
  m_dialog->Find("Held")->SetLocalPosition(isNear ? Vec3{-held.x, -held.y, 0} : Vec3());
}

void HeroEntrance::Strike() {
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
  held->SetLocalPosition({aside, 0, 0});
  After(rides, {this, [held] { TweenPosition::Begin(held, comes, {}); }});
}

// Where he leaves more room: above or below.
void HeroEntrance::StrikeName() {
  constexpr float edge = 36, skip = 60;
  auto words = m_dialog->FindComponent<BrushWords>("Words");
  auto hero = m_dialog->FindComponent<CutIn>("Texture_Hero");
  Vec2 size = words->Measure(m_hero.name);
  float left = edge - UIRoot::Width / 2, below = edge - UIRoot::Height / 2, above = -below - size.y;
  if (m_isMirrored) above -= skip;  // the button is there
  bool isBelow = hero->CoverOf({left, below, size.x, size.y}) < hero->CoverOf({left, above, size.x, size.y});
  if (m_isMirrored) left = -left - size.x;
  words->Owner()->SetLocalPosition({left, isBelow ? below : above, 0});
  auto shaken = m_dialog->FindComponent<ClipPlayer>("Shaken");
  words->strikes.Add(Callback<>(shaken.Get(), [=] { shaken->Stop(), shaken->Play(); }));
  words->Strike(m_hero.name, m_ink);
}

void HeroEntrance::After(float seconds, Callback<> call) {
  m_moments.emplace_back(TimerHelper::SetTimer(call, seconds));
}

void HeroEntrance::SoundAfter(float seconds, const Text& sound) {
  After(seconds, {this, [sound] { PubMethod::PlaySound(sound); }});
}

void HeroEntrance::Stop() {
  m_moments.clear();
}
