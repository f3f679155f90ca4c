/*
 * Ties plates in the UI's plane to points of the scene. PlaceOverScene projects a point and leaves
 * the last word to the plate's GivesWay, if it has one; IsPlateAt goes the other way and tests a
 * touch against the plate.
 */
#include "game/scene/plates/PlateOverScene.h"

#include "engine/stage/Camera.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/Widget.h"
#include "game/core/VornCore.h"
#include "game/scene/plates/GivesWay.h"
#include "game/ui/pubmethod/Templates.h"

Rect ScreenInUI() {
  auto screen = UICamera::Main();
  if (!screen) return {};
  Vec3 middle = screen->Owner()->Position();
  return {middle.x - UIRoot::Width / 2, middle.y - UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
}

void PlaceOverScene(const Ref<GameObject>& plate, const Ref<Camera>& sceneCamera, Vec3 point) {
  constexpr Vec3 outOfSight = {0, 10000, 0};
  Ref<GameObject> ui = VornCore::GetInstance()->GetUICameraGO();
  Ref<Camera> uiCamera = ui ? ui->Get<Camera>() : nullptr;
  if (!plate || !sceneCamera || !uiCamera) return;
  bool isBehind = sceneCamera->ToCamera(point).z <= 0;
  // A point behind the camera would be projected mirrored into the picture, so its plate is sent
  // far above the screen instead.
  Vec3 place = isBehind ? outOfSight : PubMethod::WorldPosToScreenPos(sceneCamera, uiCamera, point);
  auto polite = plate->Get<GivesWay>();
  polite ? polite->StandAt(place) : plate->SetPosition(place);
}

bool IsPlateAt(const Ref<GameObject>& plate, Vec3 point) {
  if (!plate || !plate->IsActiveInHierarchy()) return false;
  auto panel = plate->Get<Panel>();
  if (panel && panel->GetAlpha() <= 0) return false;
  // Bounds and point are both in the plate's own space, so its position and scale need no thought
  // here.
  return Widget::BoundsOf(plate, plate).Area().Contains(plate->ToLocal(point).XY());
}
