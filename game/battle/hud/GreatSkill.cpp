/*
 * Directs the scene of a great skill: the caster's picture, the name struck beside it, the staging
 * on the field and the sum of the damage. Show clears the last run with End, fills in pictures and
 * colours, and then hands the rest to timed calls on m_clock; End cancels them and puts back what
 * they would have. A caster without a drawing gets the name alone, and the scene a picture with
 * that name written on it. Damage is added up separately, by AddDamage, while the scene is shown.
 */
#include "game/battle/hud/GreatSkill.h"

#include <algorithm>

#include "abi/BattleEnums.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Font.h"
#include "engine/draw/Reader.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/CutIn.h"
#include "game/battle/hud/Undoing.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/BrushWords.h"

using namespace GameClient;

namespace {

// Whose missing eye, or whose writing, mustn't change sides.
const List<Text> notMirrored = {"Xiahoudun", "Player_Girl02"};

// The skill's name as large as the screen, in place of who isn't drawn.
Ref<Picture> Write(const Text& name) {
  constexpr float sharpness = 0.5f, largest = 600, apart = 0.92f;
  constexpr Color pale = {0.62f, 0.62f, 0.62f, 1}, dim = {0.3f, 0.3f, 0.3f, 1};
  Canvas canvas({UIRoot::Width, UIRoot::Height}, sharpness);
  auto letters = Font::CodesOf(name.View());
  bool isBrush = Font::PenFor(name.View(), Font::Pen::Brush) == Font::Pen::Brush;
  // As high as the width allows, up to 600: on a width of 1280, four letters get 1280 / (4 *
  // 0.92), about 348.
  float height = std::min(largest, UIRoot::Width / (static_cast<float>(letters.size()) * apart));
  Vec2 at = {(UIRoot::Width - height * apart * static_cast<float>(letters.size() - 1)) / 2,
             UIRoot::Height * 0.56f};
  for (char32_t letter : letters) {
    canvas.Write(letter, at, height, pale, dim, 0, isBrush);
    at.x += height * apart;
  }
  return canvas.GetPicture();
}

}  // namespace

GreatSkill::GreatSkill(Ref<VNCameraMgr> camera)
    : m_root(PubMethod::OnScreen("FieldSys/GreatSkill")),
      m_field(camera ? camera->GetCamera() : nullptr),
      m_clock(m_root->Get<Panel>()),
      m_scene(camera, m_root->FindComponent<Undoing>("End"), m_root->FindComponent<CutIn>("Striker"),
              m_root->Find("Gaze")) {
  auto shaken = m_root->FindComponent<ClipPlayer>("Shaken");
  // Stopped first, so that each letter shakes the screen from the beginning even if the last shake
  // still runs.
  m_root->FindComponent<BrushWords>("Words")->strikes.Add(
      Callback<>(shaken.Get(), [=] { shaken->Stop(), shaken->Play(); }));
}

void GreatSkill::Destroy() {
  // Needs the root's parts, so it comes before the root is destroyed.
  End();
  m_scene.End();
  ::Destroy(m_root);
}

bool GreatSkill::IsThereOf(const Text& model) {
  return !Assets::File("pictures", Str("CutIns/", model), ".webp").IsNone();
}

bool GreatSkill::MayBeMirrored(const Text& model) {
  return !notMirrored.Contains(model);
}

void GreatSkill::Show(const BattleHeroEntity& caster, const Text& name, bool toRight) {
  constexpr double nameBegins = 0.13, landed = 1.1;  // seconds
  constexpr float besideName = 300;  // all are drawn in the right part of their pictures
  // Calls left from the skill before would otherwise strike or hide things in this one.
  End();
  auto hero = caster.m_isDrawn ? PubMethod::GetCutIn(caster.m_prefabName) : nullptr;
  const PubMethod::Inks& inks =
      PubMethod::GetInks(hero ? caster.m_country : EForceType_None);  // as what is behind a figure
  if (hero) Paint(caster.m_prefabName, hero, inks);
  double leaves = hero ? 0.65 : 0.52;  // he hides how the scene begins
  auto places = CutInMap::Of(caster.m_prefabName);
  if (hero && places.isFromOtherSide) toRight = !toRight;
  // "Caster" is turned over as a whole when it faces right. For these few, "Hero" and "Eyes" are
  // turned over once more, which undoes it, and the picture is moved aside to make room for the
  // name.
  bool isTurnedBack = toRight && !MayBeMirrored(caster.m_prefabName);
  auto picture = m_root->Find("Hero");
  picture->SetLocalScale({isTurnedBack ? -1.f : 1.f, 1, 1});
  picture->SetLocalPosition({isTurnedBack ? besideName : 0, 0, 0});
  m_root->Find("Eyes")->SetLocalScale({isTurnedBack ? -1.f : 1.f, 1, 1});
  Vec3 side = {toRight ? -1.f : 1.f, 1, 1};
  auto shown = m_root->Find("Caster");
  shown->SetLocalScale(side);
  m_root->Find("Painted")->SetActive(static_cast<bool>(hero));
  shown->SetActive(true);
  m_scene.Prepare({hero ? hero : Write(name), places, !!hero, hero && toRight && !isTurnedBack, toRight},
                  inks, Staging::Of(caster.m_prefabName));
  PubMethod::PlaySound("Sound_Skill_Begins");
  // These run after Show has returned, so they hold copies of name and colours. Name at 0.13; at
  // 0.65 it goes aside if he is drawn, otherwise it fades at 0.52.
  m_clock->After(nameBegins, {this, [=, this, colour = inks.colour] { StrikeName(name, colour, toRight); }});
  m_clock->After(leaves, {this, [=, this] { hero ? SetNameAside(inks, toRight) : FadeName(); }});
  m_clock->After(landed, {this, &GreatSkill::FadeName});
  m_clock->After(shown->Get<ClipPlayer>()->GetClip()->GetLength(), {this, &GreatSkill::HideCaster});
}

// Whoever stands on the field holds his breath meanwhile.
void GreatSkill::Paint(const Text& model, const Ref<Picture>& hero, const PubMethod::Inks& inks) {
  constexpr double darkness = 0.13, leaves = 0.68;  // seconds
  Reader::ReadAhead(*hero);                         // before he comes into sight
  auto paint = [this](std::initializer_list<const char*> parts, Color color) {
    for (const char* part : parts) m_root->FindComponent<Widget>(part)->SetColor(color);
  };
  paint({"Veil", "Ink", "InkEnd"}, inks.ink);
  paint({"Colour", "ColourEnd"}, inks.colour);
  paint({"Light", "LightEnd", "Flash"}, inks.light);
  auto places = CutInMap::Of(model);
  m_root->FindComponent<CutIn>("Hero")->Show(hero, places, inks.light);
  m_root->FindComponent<Glare>("Eyes")->Show(hero, places, inks.colour, inks.light);
  m_clock->After(darkness, {this, [this] { m_field->Hold(true); }});
  // End cancels this call, which is why HideCaster lets the field go on as well.
  m_clock->After(leaves, {this, [this] { m_field->Hold(false); }});
}

// Before his enemies, above or below: where he leaves room, and as large as it is.
void GreatSkill::StrikeName(const Text& name, Color colour, bool toRight) {
  constexpr float edge = 40, overButtons = 70, largest = 168, smallest = 112, smaller = 0.9f, touched = 0.03f;
  auto words = m_root->FindComponent<BrushWords>("Words");
  auto hero = m_root->FindComponent<CutIn>("Hero");
  bool isDrawn = hero->GetMainTexture() != nullptr;
  float left = edge - UIRoot::Width / 2, low = (isDrawn ? edge / 3 : overButtons) - UIRoot::Height / 2;
  Vec2 size;
  float y = low, cover = 1;
  // Tries 168, 151, 136 and 122, and stops as soon as he covers no more than 0.03 of the words. If
  // no size fits, the last one stays, at the better of its two places.
  for (float letter = largest; letter > smallest && cover > touched; letter *= smaller) {
    words->SetLetterSize(letter);
    size = words->Measure(name);
    if (!isDrawn) break;
    // The same distance from the upper edge as `low` has from the lower one.
    float high = -low - size.y, below = hero->CoverOf({left, low, size.x, size.y}),
          above = hero->CoverOf({left, high, size.x, size.y});
    y = below < above ? low : high;
    cover = std::min(below, above);
  }
  // The room was measured for one who isn't turned over, so the place is mirrored: with left =
  // -600 and a width of 500, the words go from 100 to 600 instead of from -600 to -100.
  words->Owner()->SetLocalPosition({toRight ? -left - size.x : left, y, 0});
  m_root->Find("Strip")->SetActive(false);
  m_root->Find("Name")->SetActive(true);
  words->Strike(name, colour);
}

// Where nothing comes in, below what counts the blows.
void GreatSkill::SetNameAside(const PubMethod::Inks& inks, bool toRight) {
  constexpr float edge = 66, top = 228, high = 490;
  float aside = UIRoot::Width / 2 - edge;
  Vec2 place = {toRight ? aside : -aside, top};
  // The upright name tells its length, and the ink behind it is made as long.
  float length = m_root->FindComponent<BrushWords>("Words")->StandUpright(place, high);
  auto strip = m_root->FindComponent<InkStrip>("Strip");
  strip->Owner()->SetLocalPosition({place.x, place.y, 0});
  strip->Show(inks.ink, inks.colour, length);
}

void GreatSkill::FadeName() {
  constexpr float seconds = 0.12f;
  TweenAlpha::Begin(m_root->Find("Name"), seconds, 0);
}

void GreatSkill::AddDamage(int damage) {
  constexpr double untilItIsRead = 0.2;  // what each has taken
  if (damage <= 0 || !m_scene.IsShown()) return;
  m_sum += damage;
  // Only the first blow sets the clock; later ones just add to the sum, and rewrite it once it can
  // be seen.
  if (++m_summed == 1)
    m_clock->After(std::max<double>(m_scene.LeftUntilLastBlow(), untilItIsRead),
                   {this, &GreatSkill::WriteSum});
  if (m_root->Find("Sum")->IsActive()) WriteSum();
}

void GreatSkill::WriteSum() {
  // A single blow needs no sum, as it would only repeat its number.
  if (m_summed < 2) return;
  auto sum = m_root->Find("Sum");
  Widgets::SetText(sum, "Label_Sum", ToText(m_sum));
  sum->SetActive(true);
}

void GreatSkill::HideSumAfter(double seconds) {
  m_clock->After(seconds, {this, &GreatSkill::HideSum});
}

void GreatSkill::HideSum() {
  // With the count at 0, the next blow is a first one again and sets the clock.
  m_sum = m_summed = 0;
  m_root->Find("Sum")->SetActive(false);
}

void GreatSkill::HideCaster() {
  if (m_field) m_field->Hold(false);
  m_root->Find("Caster")->SetActive(false);
  // StrikeName takes a missing picture as the sign that the caster isn't drawn, so none may be
  // left for the next skill.
  for (const char* part : {"Hero", "Eyes"})
    m_root->FindComponent<TextureWidget>(part)->SetMainTexture(nullptr);
}

void GreatSkill::End() {
  if (!m_root) return;
  // Comes first, so that no call brings back what is hidden below.
  m_clock->CancelCalls();
  HideCaster();
  HideSum();
  auto name = m_root->Find("Name");
  name->SetActive(false);
  // FadeName leaves the name clear; the next one has to start opaque.
  TweenAlpha::Begin(name, 0, 1);
}
