/*
 * Decides once, in OnCreated, whether its tree looks like night, then tints meshes and skies and
 * switches `lights`. Nothing here asks the hour again later.
 */
#include "game/lobby/scene/Nightfall.h"

#include "engine/motion/Animator.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/native/Client.h"

COMPONENT(Nightfall).Field("lights", &Nightfall::lights).Field("lasts", &Nightfall::lasts);

bool Nightfall::HasCome() {
  int hour = GameClient::server_time().Hour();
  // Joined by "or" because night runs over midnight: 18 and 6 are night, 7 and 17 are day.
  return hour > 17 || hour <= 6;
}

void Nightfall::OnCreated() {
  bool isNight = lasts || HasCome();
  if (isNight) Darken();
  if (lights) lights->SetActive(isNight);
}

void Nightfall::Darken() const {
  constexpr Color moonlight = {0.35f, 0.43f, 0.6f, 1};
  for (const Ref<MeshRenderer>& body : Owner()->All<MeshRenderer>()) {
    auto object = body->Owner();
    bool isSomebodys = static_cast<bool>(object->InParents<Animator>());
    // What hangs below `lights` keeps its full colour too.
    if (!isSomebodys && !(lights && object->IsBelow(lights))) body->color = body->color * moonlight;
  }
  for (const Ref<Camera>& camera : Owner()->All<Camera>()) {
    // Tinted twice, so the sky gets darker than the things under it: red falls to 0.35 * 0.35,
    // about 0.12.
    camera->skyAbove = camera->skyAbove * moonlight * moonlight;
    camera->skyBelow = camera->skyBelow * moonlight * moonlight;
  }
}
