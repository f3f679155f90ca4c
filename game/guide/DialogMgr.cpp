/*
 * Turns a dialogue into a queue of lines and one figure for each speaker, then works through the
 * queue. SetDialog builds both and shows the first line; each touch on the panel leads to
 * OnCurDialogFinished, which shows the next line or tells the owner that none is left. The figures
 * stand before a camera of their own, whose texture the panel shows, so switching a figure on puts
 * it in the picture. SetDialogUI must come before SetDialog.
 */
#include "game/guide/DialogMgr.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/stage/Camera.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogHero.h"
#include "game/guide/DialogMap.h"
#include "game/guide/DialogUIMgr.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

void DialogMgr::SetDialogUI(Ref<DialogUIMgr> dialogUIMgr, Ref<IDialogCallBack> callBack) {
  // Both are needed; if one is missing, the former pair stays in use.
  if (!dialogUIMgr || !callBack) return;
  m_dialogUIMgr = dialogUIMgr;
  m_dialogCallBack = callBack;
}

void DialogMgr::SetDialog(Text dialogID, const List<Text>& absent) {
  // What is left of a former dialogue goes first, so a new one can start in the middle of it. The
  // camera is kept and used again.
  for (auto actor : m_actors.Values()) actor->Destory();
  m_actors.Clear();
  m_dialogs.Clear();
  if (!m_actorCamera) {
    m_actorCamera = PubMethod::GetInstanceGObyPath("SharePrefab/HalfBodyRenderCamera", nullptr);
  }
  auto table = VNLocalDataManager::GetLocalDataMap<DialogMap>();
  auto lines = table ? table->GetDialog(dialogID) : nullptr;
  // For an unknown dialogue the owner isn't told and the panel isn't switched on.
  if (!lines) return;
  for (auto line : lines) {
    // Absence counts only for lines on the player's side; the same actor still speaks on the
    // other.
    bool isThere = !line->m_team || !absent.Contains(line->m_actor);
    if (!isThere || !CheckCharacterAvailable(line->m_actor)) continue;
    m_dialogs.Enqueue(line);
    if (m_actors.Contains(line->m_actor)) continue;
    if (auto actor = MakeActor(line->m_actor, lines)) m_actors.Add(line->m_actor, actor);
  }
  auto camera = m_actorCamera ? m_actorCamera->First<Camera>() : nullptr;
  if (camera) m_dialogUIMgr->FlashUITexture(camera->GetTargetTexture());
  auto first = NextDialog();
  // All lines may have been left out. The owner then hears of the end from within SetDialog,
  // before the panel was switched on.
  if (!first) return m_dialogCallBack->OnDialogFinish();
  m_dialogUIMgr->SetEnable(true);
  m_dialogUIMgr->SetDialogContent(first);
}

// Without a model the lines are shown all the same.
Ref<DialogHero> DialogMgr::MakeActor(const Text& actorName, const List<Ref<DialogContent>>& lines) {
  // The figure is given its animations when it is made, so they are gathered from all lines of
  // this actor beforehand, each once.
  auto animations = List<Text>::New();
  for (auto line : lines) {
    Text animation = GetRealAnimationName(line->m_animation, actorName);
    if (line->m_actor == actorName && !animations.Contains(animation)) animations.Add(animation);
  }
  auto player = game_client_->player_;
  // Null for other actors, or while there is no player. The figure is then made from the actor's
  // name, without fashion or wings.
  auto own = IsMainRole(actorName) && player ? getPlayerGameCard() : nullptr;
  Text model = PubMethod::GetRealModelRes(own ? own->card_data_->cardRes_ : actorName);
  auto figure = New<CharacterAnimPlayer>(
      model, animations, own ? PubMethod::GetLocalPlayerFashionData() : nullptr,
      own ? PubMethod::GetLocalPlayerWingId() : 0, own ? player->show_appearace_ : std::uint8_t{0},
      own ? player->player_pro_id_ : 0, "", "TemplateController", nullptr);
  if (!figure->GetAvatar()) return nullptr;
  figure->SetAvatarPos({}, {}, m_actorCamera);
  auto actor = New<DialogHero>(figure, model);
  // Hidden until NextDialog makes it the speaker.
  actor->Active(false);
  return actor;
}

void DialogMgr::OnCurDialogFinished() {
  if (auto line = NextDialog()) return m_dialogUIMgr->SetDialogContent(line);
  if (m_dialogCallBack) m_dialogCallBack->OnDialogFinish();
}

Ref<DialogContent> DialogMgr::NextDialog() {
  if (m_dialogs.Count() == 0) return nullptr;
  auto line = m_dialogs.Dequeue();
  // All are hidden before the speaker is shown, so the camera sees one figure at most, and none if
  // the speaker has no model.
  for (auto actor : m_actors.Values()) actor->Active(false);
  if (auto speaker = m_actors.Find(line->m_actor)) {
    speaker->Active(true);
    speaker->SetContent(line);
  }
  return line;
}

void DialogMgr::UpdateDialog(double time) {
  for (auto actor : m_actors.Values()) actor->UpdateEntity(time);
}

void DialogMgr::FinishDialog() {
  // The panel is only hidden and can serve another SetDialog, while the figures and the camera are
  // destroyed.
  if (m_dialogUIMgr) m_dialogUIMgr->SetEnable(false);
  Uninititate();
}

void DialogMgr::Uninititate() {
  m_dialogs.Clear();
  for (auto actor : m_actors.Values()) actor->Destory();
  m_actors.Clear();
  Destroy(m_actorCamera);
  m_actorCamera = nullptr;
}

// --- The player's own hero.

bool DialogMgr::IsMainRole(const Text& actorName) {
  static const List<Text> names = {"Player_Boy01", "Player_Boy02", "Player_Girl01", "Player_Girl02"};
  return names.Contains(actorName);
}

// For the player's own hero the card's model is appended: "idle" becomes "idle_x" if cardRes_ is
// "x". MakeActor and DialogHero::SetContent both ask here, so the names loaded and the names
// played agree.
Text DialogMgr::GetRealAnimationName(Text animation, Text actorName) {
  auto own = IsMainRole(actorName) ? getPlayerGameCard() : nullptr;
  return own ? Str(animation, "_", own->card_data_->cardRes_) : animation;
}

// Professions are men and women by turns.
bool DialogMgr::CheckCharacterAvailable(const Text& actorName) {
  auto player = game_client_->player_;
  int profession = player ? player->player_pro_id_ : 1;
  // Professions 1 and 3 leave out Player_Girl01, 2 and 4 leave out Player_Boy01; other actors
  // pass. Without a player, profession 1 is assumed.
  if (profession == 1 || profession == 3) return !(actorName == "Player_Girl01");
  if (profession == 2 || profession == 4) return !(actorName == "Player_Boy01");
  return true;
}
