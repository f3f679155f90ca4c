/*
 * Fades signs, texts and bodies out where something on the screen would cut them, and in again
 * once there is room. Enabled covers stand in one shared list and keep the rectangles of their
 * parts, against which the static questions test a rectangle. FadesWhenCovered asks them on a
 * timer, keeps the answer in m_isCovered and moves its alpha towards that on late frames. So the
 * costly measuring is spread out while the fade stays smooth.
 */
#include "game/scene/plates/CoversSigns.h"

#include <algorithm>
#include <utility>

#include "engine/stage/Camera.h"
#include "engine/stage/Renderer.h"
#include "engine/stage/TextMesh.h"
#include "engine/stage/View.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/UICamera.h"
#include "game/scene/plates/BodyOnScreen.h"
#include "game/scene/plates/GivesWay.h"
#include "game/scene/plates/PlateOverScene.h"

FIELDS_OF(CoversSigns).Field("isSpeaker", &CoversSigns::m_isSpeaker).Field("isSign", &CoversSigns::m_isSign);
FIELDS_OF(FadesWhenCovered)
    .Field("stepsUp", &FadesWhenCovered::m_stepsUp)
    .Field("onlyInTalks", &FadesWhenCovered::m_onlyInTalks);

namespace {

constexpr double kSecondsBetween = 0.1;

// The largest of the four overhangs decides, and up to 1 unit is let pass: with the screen's left
// edge at -480, a sign that begins at -480.5 is whole, one at -482 is cut off.
bool IsCutOff(const Rect& sign) {
  constexpr float least = 1;
  Rect screen = ScreenInUI();
  return std::max({screen.x - sign.x, sign.Right() - screen.Right(), screen.y - sign.y,
                   sign.Top() - screen.Top()}) > least;
}

Rect AreaOf(const Ref<GameObject>& object) {
  return Widget::BoundsOf(object).Area();
}

std::vector<Rect> AreasOf(const Ref<GameObject>& object) {
  std::vector<Rect> areas;
  auto own = object->Get<Widget>();
  if (own && own->IsEnabled()) {
    auto corners = own->GetWorldCorners();
    Bounds box = {corners[0], corners[0]};
    for (Vec3 corner : corners) box.Include(corner);
    areas.push_back(box.Area());
  }
  for (const Ref<GameObject>& part : object->Children()) {
    if (part->IsActive()) areas.push_back(AreaOf(part));
  }
  return areas;
}

void ShowBody(const Ref<GameObject>& body, float alpha) {
  for (const Ref<Renderer>& part : body->All<Renderer>(true)) part->alpha = alpha;
}

// The list holds plain pointers and owns nothing, so a cover has to take itself out in OnDisabled
// or a dangling one would stay behind.
std::vector<const CoversSigns*>& Running() {
  static std::vector<const CoversSigns*> running;
  return running;
}

}  // namespace

// Neither changes fast: it is enough to look at them from time to time.
void CoversSigns::OnEnabled() {
  Running().push_back(this);
  Look();
  Every(0, kSecondsBetween, {this, &CoversSigns::Look});
}

void CoversSigns::Look() {
  // Areas and position belong together: ReachesOver shifts the areas by the way gone since, so a
  // cover that slides between two looks is still tested where it is now.
  m_areas = AreasOf(Owner());
  m_seenAt = Owner()->Position().XY();
}

void CoversSigns::OnDisabled() {
  CancelCalls();
  std::erase(Running(), this);
}

bool CoversSigns::LeaveWhole(const Rect& sign, bool isInScene) {
  return !IsCutOff(sign) && std::ranges::none_of(Running(), [&](const auto* cover) {
    // A cover that is itself a sign counts only for what stands in the scene; otherwise signs on
    // the screen would make each other fade.
    return (isInScene || !cover->m_isSign) && cover->ReachesOver(sign);
  });
}

bool CoversSigns::HasSpeaker() {
  return std::ranges::any_of(Running(), &CoversSigns::m_isSpeaker);
}

bool CoversSigns::SpeakerLeavesWhole(const Rect& body) {
  return std::ranges::none_of(
      Running(), [&](const auto* cover) { return cover->m_isSpeaker && cover->ReachesOver(body); });
}

bool CoversSigns::ReachesOver(const Rect& sign) const {
  constexpr float touching = 2;  // hides nothing yet
  if (!Owner()) return false;
  Vec2 moved = Owner()->Position().XY() - m_seenAt;
  auto covers = [&](Rect area) {
    area.x += moved.x, area.y += moved.y;
    // Overlap on each axis, negative where there is a gap. Both must exceed 2: a part from 0 to
    // 100 and a sign from 97 on share 3 across, which counts if they share as much along; from 99
    // on they share 1, which doesn't.
    float across = std::min(sign.Right(), area.Right()) - std::max(sign.x, area.x);
    float along = std::min(sign.Top(), area.Top()) - std::max(sign.y, area.y);
    return std::min(across, along) > touching;
  };
  if (std::ranges::none_of(m_areas, covers)) return false;
  // A panel that ShowsAlone hides covers nothing, though it still runs and has its areas.
  Ref<Panel> own = Panel::Above(Owner());
  return !own || !ShowsAlone::Hides(*own);
}

void FadesWhenCovered::OnEnabled() {
  m_foot = Owner()->LocalPosition();
  Every(0, kSecondsBetween, {this, [this] { m_isCovered = !HasRoom(); }});
  Settle();
}

void FadesWhenCovered::Settle() {
  m_settling.Begin();
  // With this set, OnLateFrame goes by real time instead of m_settling's step, so a fade under way
  // isn't cut short when a talk begins.
  m_hasLeft = m_alpha > 0 && m_alpha < 1;  // who is fading goes on so
}

void FadesWhenCovered::OnDisabled() {
  // Undoes StepUp's lift; otherwise the next OnEnabled would take the raised place for m_foot and
  // lifts would add up.
  if (m_stepsUp > 0) Owner()->SetLocalPosition(m_foot);
  CancelCalls();
}

bool FadesWhenCovered::HasRoom() {
  // The order matters: the first two cases answer alone and leave the rest unasked. With
  // m_onlyInTalks just a speaker counts, and with KeepInSight just the speaker's covers.
  if (m_onlyInTalks) return !ShowsAlone::Speaker();
  if (m_isAlwaysSeen) return !CoversSigns::HasSpeaker() || IsWhole();
  if (IsBody() && ShowsAlone::Hides(Owner())) return false;
  // The sign is asked by IsFree, which leaves out whom it goes with. If the two are tied to each
  // other, reading the sign's m_isCovered here would let each keep the other hidden for good.
  bool lacksSign = m_sign && m_sign->IsRunning() && !ShowsAlone::IsAny() && !m_sign->IsFree();
  return !lacksSign && (!m_whose || !m_whose->m_isCovered) && IsFree();
}

bool FadesWhenCovered::IsFree() {
  auto polite = Owner()->Get<GivesWay>();
  return m_hasRoom && (!polite || polite->FindsRoom()) && IsWhole();
}

// Who breathes and sways at the edge of something doesn't come and go with it; whoever has room comes back.
bool FadesWhenCovered::IsWhole() {
  constexpr float sway = 6;
  Rect area = GetArea();
  // A body that was whole is measured 6 units smaller on each side. A cover that reaches 7 into it
  // from one side then counts as 1 and is let pass; once the body has gone, the full rectangle has
  // to be free before it returns.
  float less = IsBody() && m_isWhole ? sway : 0;
  area = {area.x + less, area.y + less, area.width - 2 * less, area.height - 2 * less};
  bool isInScene = static_cast<bool>(Owner()->Get<TextMesh>());
  m_isWhole =
      m_isAlwaysSeen ? CoversSigns::SpeakerLeavesWhole(area) : CoversSigns::LeaveWhole(area, isInScene);
  return m_isWhole;
}

bool FadesWhenCovered::IsBody() const {
  return !Owner()->Get<Panel>() && !Owner()->Get<Widget>() && !Owner()->Get<TextMesh>();
}

void FadesWhenCovered::OnLateFrame() {
  constexpr float perSecond = 5;
  // Before the room is measured, so that HasRoom judges the sign where it has been lifted to.
  if (m_stepsUp > 0) StepUp();
  bool isTalk = ShowsAlone::IsAny();
  if (std::exchange(m_isTalk, isTalk) != isTalk) Settle();
  // While this is new the answer is renewed here on each frame, as the timer's may be a tenth of a
  // second old.
  if (m_settling.IsNew()) m_isCovered = !HasRoom();
  float step = m_settling.Step(perSecond);
  bool leaves = m_isCovered || (m_whose && m_whose->m_isCovered);
  // Remembered until the next Settle: whoever has been covered since then comes back at 5 per
  // second of unscaled time, which is 0.2 seconds from nothing to full.
  m_hasLeft |= leaves;
  // Who walks past something as he comes doesn't flicker behind it, nor in a fast battle.
  if (!leaves && m_hasLeft) step = perSecond * Clock::UnscaledDelta();
  float alpha = Clamp01(m_alpha + (leaves ? -step : step));
  bool changes = std::exchange(m_alpha, alpha) != alpha;
  if (IsBody()) {
    if (changes || alpha < 1) ShowBody(Owner(), alpha);  // also what he has put on since
    return;
  }
  if (!changes) return;
  if (auto panel = Owner()->Get<Panel>()) panel->SetAlpha(alpha);
  if (auto widget = Owner()->Get<Widget>()) widget->SetAlpha(alpha);
  if (auto text = Owner()->Get<TextMesh>()) text->color.a = alpha;
}

Rect FadesWhenCovered::GetArea() const {
  auto scene = Camera::Main();
  if (IsBody()) return BodyOnScreen(scene, Owner());
  auto text = Owner()->Get<TextMesh>();
  if (!text) return AreaOf(Owner());
  auto screen = UICamera::Main();
  if (!scene || !screen) return {};
  Vec3 pixels = scene->WorldToScreen(Owner()->Position());
  if (pixels.z <= 0) return {};
  // How far one pixel reaches in the world at this depth. If that is 0.01, a text 2 units wide has
  // a half of 2 * 0.5 / 0.01 = 100 pixels.
  Vec3 across = scene->ScreenToWorld(pixels + Vec3{1, 0, 0}) - scene->ScreenToWorld(pixels);
  Vec2 half = text->GetSize(scene->GetView()) * (0.5f / across.Length());  // in pixels
  Vec2 lower = screen->ToWorld(pixels.XY() - half).XY(), upper = screen->ToWorld(pixels.XY() + half).XY();
  return {lower.x, lower.y, upper.x - lower.x, upper.y - lower.y};
}

void FadesWhenCovered::StepUp() {
  constexpr float margin = 8;
  // Measured from the foot each time, so lifts don't pile up from frame to frame.
  Owner()->SetLocalPosition(m_foot);
  Rect area = GetArea();
  // With the screen's lower edge at -320 and the text's at -330, the way is -320 + 8 + 330 = 18.
  // If m_stepsUp is less than that, the text stays at its foot and isn't lifted part of the way.
  float way = ScreenInUI().y + margin - area.y;
  auto text = Owner()->Get<TextMesh>();
  if (!text || way <= 0 || way > m_stepsUp) return;
  auto scene = Camera::Main();
  // The same height in the scene's units and in the UI's gives the rate by which the way is turned
  // into a step along the camera's up.
  float stepsForEach = text->GetSize(scene->GetView()).y / area.height;
  Owner()->SetPosition(Owner()->Position() + scene->Owner()->Up() * (way * stepsForEach));
}
