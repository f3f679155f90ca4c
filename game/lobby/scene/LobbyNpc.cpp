/*
 * Keeps an NPC's plate on the UI level with its head in the scene. Init makes the plate and looks
 * up its parts; the methods that change those parts leave alone what is missing. In each late
 * frame OnLateFrame takes the head's position, adds the room measured for a hat and has
 * PlaceOverScene put the plate there. NamedAt goes the other way, from a point to the NPC whose
 * plate lies on it.
 */
#include "game/lobby/scene/LobbyNpc.h"

#include <algorithm>

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/scene/plates/UprightOnScreen.h"
#include "game/ui/pubmethod/Templates.h"

COMPONENT(LobbyNpc);

namespace {

// How far feathers and tall hats reach above the point, as the camera sees them.
Vec3 RoomForHat(const Ref<GameObject>& person, const Ref<Camera>& camera, Vec3 point) {
  auto hat = person->Find("Hat");
  if (!hat || !camera) return {};
  Vec3 up = camera->Owner()->Rotation() * Vec3{0, 1, 0};
  constexpr float bearable = 0.1f;  // letters begin a little above their point
  float highest = 0;
  // Measured along the camera's own up, not the world's. The highest corner wins: one 0.5 above
  // the point asks for 0.4, and a hat that stays below it leaves 0.
  for (const Ref<MeshRenderer>& part : hat->All<MeshRenderer>(true)) {
    for (Vec3 corner : part->GetCorners()) highest = std::max(highest, Dot(corner - point, up) - bearable);
  }
  return up * highest;
}

}  // namespace

Ref<GameObject> LobbyNpc::NamedAt(Vec3 worldPoint) {
  for (const Ref<LobbyNpc>& npc : AllRunning()) {
    if (IsPlateAt(npc->m_uiGo, worldPoint)) return npc->Owner();
  }
  return nullptr;
}

void LobbyNpc::Init(Text spriteName, Ref<Camera> sceneCamera, Text info) {
  m_scenceCam = sceneCamera;
  // A later call takes over the camera but neither the name nor the info.
  if (m_uiGo) return m_uiGo->SetActive(true);
  m_uiGo = PubMethod::OnScreen("LobbySys/LobbyNpcNames");
  m_head = Owner()->Find("POSITION_BLOOD");
  m_upright = Owner()->First<UprightOnScreen>();
  if (m_head) m_roomForHat = RoomForHat(Owner(), sceneCamera, m_head->Position());
  if (!m_uiGo) return;
  m_uiGo->SetName(Str("LobbyNpcNames_", spriteName));
  auto plate = m_uiGo->Get<FadesWhenCovered>(), body = Owner()->First<FadesWhenCovered>();
  // Plate and body each learn of the other, so both must have the component.
  if (plate && body) plate->GoWith(body), body->NeedSign(plate);
  m_uiGo->SetLocalScale({1, 1, 1});
  m_nameSprite = m_uiGo->FindComponent<Sprite>("Sprite_Name");
  if (m_nameSprite) {
    m_nameSprite->SetSpriteName(spriteName);
    m_nameSprite->MakeNaturalSize();
  }
  m_markSprite = m_uiGo->Find("Sprite_Mark");
  ShowWarning(false, false);
  m_infoLabel = m_uiGo->FindComponent<Label>("Label_Info");
  if (m_infoLabel) m_infoLabel->SetText(info);
}

void LobbyNpc::ShowWarning(bool show, bool showAttack) {
  if (m_markSprite) m_markSprite->SetActive(show);
  if (showAttack && !m_uiAttack && m_uiGo)
    m_uiAttack = PubMethod::GetInstanceGObyPath("LobbySys/AttackPic", m_uiGo);
  if (m_uiAttack) m_uiAttack->SetActive(showAttack);
}

void LobbyNpc::SetWarningOffsetAndSize(Vec3 offset, Vec3 scale) {
  // Needs a fight shown by ShowWarning first, which makes the picture. The offset adds to where it
  // is, so two calls with 10 move it by 20.
  if (!m_uiAttack) return;
  m_uiAttack->SetLocalScale(scale.Length() == 0 ? Vec3{1, 1, 1} : scale);
  m_uiAttack->SetLocalPosition(m_uiAttack->LocalPosition() + offset);
}

void LobbyNpc::ShowBubble(bool show, Text text, float bubbleY, float labelY) {
  if (!m_uiGo || !m_uiGo->IsActiveInHierarchy()) return;
  // Both heights are applied when the bubble is made and not on later calls.
  if (show && !m_bubble) {
    m_bubble = PubMethod::GetInstanceGObyPath("SharePrefab/BubbleTips", m_uiGo);
    if (!m_bubble) return;
    m_bubble->SetLocalPosition({0, bubbleY, 0});
    m_bubble->SetLocalScale({1, 1, 1});
    if (auto label = m_bubble->Find("Label_Tips"))
      label->SetLocalPosition(label->LocalPosition() + Vec3{0, labelY, 0});
  }
  if (!m_bubble) return;
  auto label = m_bubble->FindComponent<Label>("Label_Tips");
  if (show && label && !text.IsEmpty()) label->SetText(text);
  m_bubble->SetActive(false);  // it pops up anew
  // Without any text in the label the bubble stays hidden.
  m_bubble->SetActive(show && label && !label->GetText().IsEmpty());
}

void LobbyNpc::ShowUiObj(bool show) {
  if (m_uiGo) m_uiGo->SetActive(show);
}

void LobbyNpc::SetLabelColor(Color color) {
  if (m_infoLabel) m_infoLabel->SetColor(color);
}

void LobbyNpc::OnLateFrame() {
  constexpr Vec3 headless = {0, 1000, 0};
  if (m_upright) m_upright->OnLateFrame();  // his head is where the camera will see it
  // An NPC without a head point has its plate sent 1000 up.
  SetPosition(m_head ? m_head->Position() + m_roomForHat : headless);
}

void LobbyNpc::SetPosition(Vec3 position) {
  PlaceOverScene(m_uiGo, m_scenceCam, position);
}

void LobbyNpc::DestroyAll() {
  Destroy(m_uiGo);
}

void LobbyNpc::DropReferences() {
  m_scenceCam = nullptr;
  m_upright = nullptr;
  m_head = m_uiGo = m_markSprite = m_uiAttack = m_bubble = nullptr;
  m_nameSprite = nullptr;
  m_infoLabel = nullptr;
}
