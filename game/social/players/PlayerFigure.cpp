/*
 * Turns what is known of somebody's looks into a model description and shows it as an animated
 * figure before a camera of its own, whose target texture goes onto a widget. Show builds the
 * camera on first use and keeps it, replacing just the figure when another model comes. Destroy
 * gives up both, after which Show can build them anew.
 */
#include "game/social/players/PlayerFigure.h"

#include "abi/PlayerRecords.h"
#include "engine/stage/Camera.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/TextureWidget.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/native/Client.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/Player.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/widgets/RotateViewPlayer.h"

Ref<PlayerModelInfoData> ModelOf(const PlayerLooks& looks) {
  auto model = New<PlayerModelInfoData>();
  model->PlayerRes = PubMethod::GetPlayerResByProfession(looks.profession);
  // The idle animation is named after the resource, with _Panel_Idle added; Show plays entry 0 of
  // this list.
  model->AnimationPathList.Add(Str(model->PlayerRes, "_Panel_Idle"));
  model->PlayerDBId = looks.player;
  model->ProfId = looks.profession;
  model->WingId = looks.wing;
  model->artifactLv = looks.weapon;
  auto fashion = model->PlayerFashionData = New<PlayerFashion>();
  fashion->id_ = fashion->guid_ = looks.fashion;
  fashion->hair_plant_id_ = static_cast<std::uint8_t>(looks.hairPlan);
  fashion->custom_hair_color_ = looks.hairColor;
  fashion->body_plant_id_ = static_cast<std::uint8_t>(looks.bodyPlan);
  fashion->custom_body_color_ = looks.bodyColor;
  return model;
}

Ref<PlayerModelInfoData> OwnModel(bool hasController) {
  auto player = GameClient::game_client_->player_;
  // Only the id and the profession go in here; what he wears at the moment replaces the defaults
  // of PlayerLooks below.
  auto model = ModelOf({GameClient::getPlayerDBId(), player ? player->player_pro_id_ : 0});
  model->PlayerFashionData = PubMethod::GetLocalPlayerFashionData();
  model->WingId = PubMethod::GetLocalPlayerWingId();
  model->artifactLv = ArtifactSys::GetMyArtifactLv();
  model->UseDefautController = hasController;
  return model;
}

void PlayerFigure::Show(const Ref<PlayerModelInfoData>& model) {
  // The member is emptied first, so no later call can UnInstantiate the same figure again.
  if (auto before = std::exchange(m_player, nullptr)) before->UnInstantiate();
  if (!m_camera) {
    constexpr float withWings = 31;
    m_camera = MakeFigureStage();
    m_camera->First<Camera>()->fieldOfView = withWings;
    // The camera outlives a change of scene, so a screen that is done with the figure has to call
    // Destroy.
    m_camera->KeepOverScenes();
    m_widget->SetMainTexture(m_camera->First<Camera>()->GetTargetTexture());
    // The widget stays when Destroy drops the camera, so a later Show passes here again; GetOrAdd
    // keeps it from adding a second collider.
    m_widget->Owner()->GetOrAdd<BoxCollider2D>();
    m_widget->Owner()->GetOrAdd<RotateTexture>()->OnDragAction = {this, &PlayerFigure::Turn};
  }
  m_player = New<CharacterAnimPlayer>(model, "TemplateController", nullptr);
  m_player->SetAvatarPos({}, {}, m_camera);
  if (model->AnimationPathList.Count()) m_player->Play(model->AnimationPathList[0]);
}

void PlayerFigure::Turn(float pixels) {
  // The sign is turned round: a drag of 10 pixels turns the figure by -10.
  if (m_player && m_player->GetAvatar()) m_player->GetAvatar()->Turn(-pixels);
}

void PlayerFigure::Destroy() {
  if (auto before = std::exchange(m_player, nullptr)) before->UnInstantiate();
  ::Destroy(std::exchange(m_camera, nullptr));
}
