/*
 * Builds a plate from a template and keeps its name, title, fight sign and camp marks up to date
 * for one player. Both public constructors go through the private one, which looks up the parts;
 * then they fill in the text and place the plate over the scene. A missing template leaves the
 * part references empty, and the setters then do nothing.
 */
#include "game/lobby/scene/LobbyPlayerHeadUI.h"

#include "abi/CompetitionEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/pubmethod/Templates.h"

LobbyPlayerHeadUI::LobbyPlayerHeadUI(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera)
    : LobbyPlayerHeadUI(VornCore::GetInstance()->GetUICameraGO(), sceneCamera) {
  // Refresh doesn't take the id over, so it has to be kept here; ChangeTitleName compares later
  // calls with it.
  m_playerId = info->m_playerID;
  Refresh(info);
  SetHeadUIPos(info->RoleInitPos());
}

LobbyPlayerHeadUI::LobbyPlayerHeadUI(Text name, Vec3 position, Ref<Camera> sceneCamera)
    : LobbyPlayerHeadUI(Ref<GameObject>(), sceneCamera) {
  // No id is set on this way, so m_playerId stays 0 and a title for a player with another id is
  // ignored.
  SetLabelInfo(name);
  SetHeadUIPos(position);
}

LobbyPlayerHeadUI::LobbyPlayerHeadUI(const Ref<GameObject>& parent, const Ref<Camera>& sceneCamera)
    : m_panelObj(PubMethod::GetInstanceGObyPath("LobbySys/LobbyCharLabel", parent)), m_camera(sceneCamera) {
  if (!m_panelObj) return;
  m_uiLable = m_panelObj->First<Label>();
  m_titleLabel = m_panelObj->FindComponent<Label>("TitleName");
  m_forceType = m_panelObj->Find("ForceType");
  // Hidden until SetForceType names a camp.
  if (m_forceType) m_forceType->SetActive(false);
}

void LobbyPlayerHeadUI::Refresh(const Ref<LobbyPlayerInfo>& info) {
  constexpr int mineFontSize = 22;
  SetLabelInfo(TextLayout::Literal(info->m_playerName));
  if (TeamMatchPveSys::IsOpponent(info->m_dbPlayerID)) SetLabelColor(Color::FromHex("ff9a80"));
  bool inMine = m_camera && m_camera->Owner()->Name() == "Mine3DCamera";
  if (m_uiLable && inMine) m_uiLable->SetFontSize(mineFontSize);
  // Passes its own id, so the check in ChangeTitleName lets the title through.
  ChangeTitleName(m_playerId, info->titleName);
  IsFighting(info->m_isFight);
}

void LobbyPlayerHeadUI::SetLabelInfo(Text text) {
  if (m_uiLable) m_uiLable->SetText(text);
}

void LobbyPlayerHeadUI::SetLabelColor(Color color) {
  if (m_uiLable) m_uiLable->SetColor(color);
}

void LobbyPlayerHeadUI::ChangeTitleName(int playerId, Text title) {
  if (!m_titleLabel || playerId != m_playerId) return;
  m_titleLabel->SetText(title);
  m_titleLabel->Owner()->SetActive(!title.IsEmpty());  // or it takes room below the name
}

void LobbyPlayerHeadUI::IsFighting(bool fighting) {
  if (!m_panelObj) return;
  // The sign is made with the first fight and then only switched on and off, so a player who never
  // fights costs no instance.
  if (fighting && !m_attackGo) {
    constexpr Vec3 belowNames = {0, -70, 0};
    m_attackGo = PubMethod::GetInstanceGObyPath("LobbySys/AttackPic", m_panelObj);
    if (m_attackGo) m_attackGo->SetLocalPosition(belowNames);
  }
  if (m_attackGo) m_attackGo->SetActive(fighting);
}

void LobbyPlayerHeadUI::SetForceType(int camp) {
  if (!m_forceType) return;
  m_forceType->SetActive(true);
  auto show = [&](const char* name, int wanted) {
    // Both marks are set each time, so a change of camp hides the former one; a value that is
    // neither camp leaves both off.
    if (auto mark = m_forceType->Find(name)) mark->SetActive(camp == wanted);
  };
  show("Sprite_Qun", GameClient::EHuLaoCamp_Qun);
  show("Sprite_Lv", GameClient::EHuLaoCamp_Lv);
}

void LobbyPlayerHeadUI::SetActive(bool active) {
  if (m_panelObj) m_panelObj->SetActive(active);
}

// From the feet down.
Vec2 LobbyPlayerHeadUI::GetSize() const {
  if (!m_panelObj) return {};
  Bounds box = Widget::BoundsOf(m_panelObj, m_panelObj);
  // The height counts from the plate's origin down to its lowest edge, so what rises above the
  // origin is left out: with y from -80 to 10 it is 80, not 90.
  return {box.Size().x, -box.min.y};
}

void LobbyPlayerHeadUI::SetHeadUIPos(Vec3 position) {
  PlaceOverScene(m_panelObj, m_camera, position);
}

void LobbyPlayerHeadUI::SetHasRoom(bool hasRoom) {
  if (auto plate = m_panelObj ? m_panelObj->Get<FadesWhenCovered>() : nullptr) plate->SetHasRoom(hasRoom);
}

void LobbyPlayerHeadUI::GoWith(const Ref<FadesWhenCovered>& player) {
  auto plate = m_panelObj ? m_panelObj->Get<FadesWhenCovered>() : nullptr;
  // The link goes both ways: the plate follows the player, and the player learns which sign hangs
  // on him. The player must not be null once the plate has this component.
  if (plate) plate->GoWith(player), player->NeedSign(plate);
}

void LobbyPlayerHeadUI::DestroyHeadUI() {
  Destroy(m_panelObj);
}
