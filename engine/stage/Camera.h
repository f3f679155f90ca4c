// Camera: sees the scene along its object's +z, and shows it on a part of the screen, or in a picture that
// widgets and materials can show. Cameras of higher depths show on top.
//
//   Vec3 pixels = camera->WorldToScreen(hero->Position());     z: how far in front; below 0 it lies behind
//   Ray ray = camera->RayThrough(pointer);
//
// Pixels count from the lower left corner of the screen, or of the picture. On a UICamera's object it shows
// the UI.
#pragma once

#include <span>

#include "engine/base/Enum.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Listed.h"

struct View;
class ScenePicture;

// What lies behind the scene: a sky, one colour, or what other cameras show.
ENUM(CameraClear, std::int32_t, Sky = 1, Color = 2, Nothing = 3)

class Camera : public Listed<Camera> {
 public:
  Camera();
  ~Camera() override;

  bool orthographic = false;
  float size = 5;          // orthographic: half the height that it sees
  float fieldOfView = 60;  // degrees from the lower to the upper edge
  float zoom = 1;  // shows the middle so much larger: seen from afar, what stands at the sides leans less
  float afar = 1;  // so many times as far above the ground, which looks as large: things on it lean less
  Vec2 shift;  // so many pictures beside the middle one sees what lies straight ahead, where nothing leans
  Vec2 shake;  // its picture lies so many UI units beside its place, up to 20: what stands over the scene
               // doesn't
  float near = 0.3f, far = 1000;
  float detail = 1;  // round things get as many sides as if they were so much larger
  float depth = 0;
  std::int32_t mask = -33;  // the layers that it sees, one bit each: all but the UI's
  CameraClear clear = CameraClear::Sky;
  Ref<DrawList> backdrop;  // in place of that: behind the scene, in UI units
  Color background = {0.19f, 0.3f, 0.47f, 1};
  Color skyAbove = {0.3f, 0.55f, 0.85f, 1}, skyBelow = {0.87f, 0.93f, 0.96f, 1};  // of a sky
  bool highRange = false;
  float dusk = 0;      // so much night lies over all of it, up to 1
  bool glows = false;  // light falls in from the side, and the edges are darker

  // The part of the screen that it fills, from 0 to 1, or in pixels.
  Rect GetViewport() const { return m_viewport; }
  void SetViewport(const Rect& part) { m_viewport = part; }
  Rect GetPixelRect() const;
  void SetPixelRect(const Rect& pixels);

  // None: the screen.
  Ref<Picture> GetTargetTexture() const { return m_target; }
  void SetTargetTexture(const Ref<Picture>& picture) { m_target = picture; }

  Bounds BoundsOnScreen(std::span<const Vec3> points) const;  // round them all
  Vec3 WorldToScreen(Vec3 point) const;
  Vec3 ScreenToWorld(Vec3 pixels) const;  // z: how far in front of it
  Vec3 WorldToViewport(Vec3 point) const;
  Ray RayThrough(Vec2 pixels) const;
  Vec3 ToCamera(Vec3 point) const;  // x to the right, y up, z in front

  View GetView() const;             // how it maps the world to its picture
  std::uint32_t GetLayers() const;  // those that it sees, one bit each
  // What it sees now: in UI units, or for a picture of its own in pixels from the middle. Always the same
  // list.
  const Ref<DrawList>& Draw();
  Ref<DrawList> Keep();  // the same as a list that stays as it is
  // While it holds, it shows the next picture on and on, whatever moves there, which costs next to nothing.
  void Hold(bool holds) { m_hold = holds ? Holding::Next : Holding::None; }

  // Everything but the place and the target.
  void CopySettings(const Camera& from);

  // The scene's own: the first running one of the lowest depth that shows on the screen and is not the UI's.
  static Ref<Camera> Main();
  static std::vector<Ref<Camera>> InOrder();  // all that run, as they show: the first lies lowest

 private:
  FIELDS(Camera);

  enum class Holding { None, Next, Last };  // the picture that is still to come, or the one that it has drawn

  bool ShowsUI() const;
  Vec2 GetTargetSize() const;

  Holding m_hold = Holding::None;
  Rect m_viewport = {0, 0, 1, 1};
  Ref<Picture> m_target;
  Ref<DrawList> m_list = New<DrawList>(), m_sceneList = New<DrawList>();
  std::unique_ptr<ScenePicture> m_scene;  // what it saw last
};
