/*
 * Instantiates a camera prefab, moves it to the next of sixteen places in a row and gives its
 * camera a picture of its own.
 */
#include "game/scene/figures/FigureStage.h"

#include "engine/draw/Picture.h"
#include "engine/stage/Camera.h"
#include "game/ui/pubmethod/Templates.h"

Ref<GameObject> MakeFigureStage() {
  constexpr int places = 16;
  constexpr float first = 3500, distance = 100;
  static int place = 0;
  auto stage = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
  stage->SetPosition({first + distance * static_cast<float>(place), 0, 0});
  // Places run from x = 3500 to 5000, then start over, so a seventeenth stage stands where the
  // first was put.
  place = (place + 1) % places;
  auto camera = stage->First<Camera>();
  auto shared = camera->GetTargetTexture();
  // Takes only the size from the prefab's target; drawing into that one would mix the stages'
  // pictures.
  camera->SetTargetTexture(New<Picture>(shared->GetWidth(), shared->GetHeight()));
  return stage;
}
