/*
 * Fills the rows that show a player and makes the objects of the team's screens from their
 * templates. The icon and the picture digits are skipped where a row has no such component, so
 * rows of different make can share ShowPlayer.
 */
#include "game/pve/team/TeamPlayer.h"

#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

void ShowPlayer(const Ref<GameObject>& row, const TeamPlayer& player) {
  if (auto icon = row->FindComponent<TextureWidget>("icon")) {
    icon->SetMainTexture(nullptr);
    icon->SetMaterial(PubMethod::GetPlayerIconMaterialById(player.head, false));
  }
  Widgets::SetName(row, "nameLabel", player.name);
  Widgets::SetText(row, "levelLabel", Str(player.level));
  SetDigits(row, "vipLabel", player.vip);
}

void SetDigits(const Ref<GameObject>& row, const char* name, int number) {
  if (auto digits = row->FindComponent<UISpriteLabel>(name)) digits->SetText(Str(number));
}

Ref<GameObject> MakeTeamObject(const char* name, Ref<GameObject> parent) {
  return PubMethod::GetInstanceGObyPath(Str("TeamSys/", name),
                                        parent ? parent : VornCore::GetInstance()->GetUICameraGO());
}

// An empty name is refused too, as it would leave a gap in the command: "Old Fox" and "" fail,
// "OldFox" passes.
bool CanBeNamed(const Text& player) {
  return !player.IsEmpty() && player.String().find_first_of(" \t\r\n") == std::string::npos;
}
