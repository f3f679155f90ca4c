/*
 * Puts up the splash from two templates: a dialog on the UI, and a stage whose camera for each
 * side renders into a texture that the dialog shows. Show clears what was up, fills both sides and
 * calls back once the first clip has run; Out runs the second clip, then removes everything and
 * calls back. The figures come through a callback and are held until DestroyRes.
 */
#include "game/pvp/liveduels/PlayerVSDialog.h"

#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

namespace {

// These are positions in the ClipPlayer's list, so the prefab has to hold the clips in this order.
enum ClipOrder { In, Away };

}  // namespace

void PlayerVSDialog::Show(Ref<PlayerVSDialogData> left, Ref<PlayerVSDialogData> right, Callback<> overCall) {
  DestroyRes();
  m_dialogGO = PubMethod::GetInstanceGObyPath("PVPHeroChooseSys/PlayerVSDialog", m_uiParent);
  m_dialogCamera = PubMethod::GetInstanceGObyPath("PVPHeroChooseSys/PlayerVSDialogCamera", nullptr);
  m_dialogCamera->KeepOverScenes();
  ShowSide(*left, "Left", "RenderTexture_PlayerL");
  ShowSide(*right, "Right", "RenderTexture_PlayerR");
  m_showTimerId = TimerHelper::SetTimer({this, [overCall] { overCall(); }}, Play(In));
}

void PlayerVSDialog::ShowSide(const PlayerVSDialogData& data, const char* side, const char* texture) {
  Widgets::SetText(m_dialogGO, Str("Label_", side, "Level"), data.level);
  Widgets::SetName(m_dialogGO, Str("Label_", side, "Name"), data.name);
  auto vip = m_dialogGO->Find(Str(side, "Vip"));
  // Level 0 still shows the badge; only a negative one hides it.
  vip->SetActive(data.vipLevel >= 0);
  if (data.vipLevel >= 0) vip->FindComponent<UISpriteLabel>("VipNum")->SetText(Str(data.vipLevel));

  auto place = m_dialogCamera->Find(Str("Pos", side));
  m_dialogGO->FindComponent<TextureWidget>(texture)->SetMainTexture(
      place->First<Camera>()->GetTargetTexture());
  Text model = PubMethod::GetRealModelRes(data.resName);
  auto arrive = [this, place, model](Ref<GameObject> player) {
    if (!player) return;
    // Listed before the checks below, so that a figure without an animator or a clip is destroyed
    // with the rest.
    m_players.Add(player);
    PubMethod::DefineChildPosition(player, place);
    Text idle = Str(model, "_Panel_Idle");
    auto clip = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle");
    auto animator = player->First<Animator>();
    if (!animator || !clip) return;
    auto controller = New<VNAnimatorController>(animator, List<Ref<Clip>>{clip}, "TemplateController");
    controller->play(idle);
    m_controlers.Add(controller);
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, model, data.fashion, data.wingId, data.proId, data.showFashion, data.artifactLv,
      true, true, {this, arrive});
}

// How long it takes. A timer needs a time above 0, also where there is no such clip.
float PlayerVSDialog::Play(int clip) {
  constexpr float atOnce = 0.01f;
  auto player = m_dialogGO->First<ClipPlayer>();
  auto clips = player ? player->GetClips() : List<Ref<Clip>>::New();
  // With a single clip in the prefab, In (0) plays it, while Away (1) finds none and Out ends
  // after 0.01 seconds.
  if (clip >= clips.Count()) return atOnce;
  player->Play(clips[clip]->GetName());
  return std::max(clips[clip]->GetLength(), atOnce);
}

void PlayerVSDialog::Out(Callback<> overCall) {
  if (!m_dialogGO) return overCall();
  // Otherwise a splash sent away while it plays in could still call back for Show.
  m_showTimerId.Stop();
  auto end = [this, overCall] {
    // Comes before the callback, so that overCall may Show a new splash without losing it here.
    DestroyRes();
    overCall();
  };
  m_outTimerId = TimerHelper::SetTimer({this, end}, Play(Away));
}

void PlayerVSDialog::DestroyRes() {
  for (Timer* timer : {&m_showTimerId, &m_outTimerId}) timer->Stop();
  // The controllers go before the figures whose animators they were made for.
  for (const auto& controller : m_controlers) controller->ReleaseAnimatorController();
  m_controlers.Clear();
  for (const auto& player : m_players)
    VornCore::GetInstance()->GetCharacterFactory()->DestroyGameObject(player);
  m_players.Clear();
  // The member is null from here on, by which Out knows that nothing is up.
  Destroy(std::exchange(m_dialogGO, nullptr));
  Destroy(std::exchange(m_dialogCamera, nullptr));
}
