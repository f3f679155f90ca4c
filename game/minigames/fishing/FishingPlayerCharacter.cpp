/*
 * Builds the player's model with the fishing clips, swaps its weapon for a rod, and plays matching
 * movements on both. The model is delivered through a callback; until then m_player and the rod
 * are null and Play skips them. Casting, winning and losing go through PlayFor, which starts a
 * pair of clips, waits on the screen's timer, changes to a resting pair and then calls back.
 * OnDestroy releases the model and empties the references.
 */
#include "game/minigames/fishing/FishingPlayerCharacter.h"

#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/World.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/native/Client.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// The values are indices into clips, so both lists must keep the same order. The seventh clip,
// WinShow, is loaded with the model but has no value here.
enum Movement { Stands, Waits, Casts, Wins, Loses, StandsWithoutRod };
constexpr const char* clips[] = {
    "FishingSys/Scene_HomeFarm_DiaoYu_Player_Idle",     "FishingSys/Scene_HomeFarm_DiaoYu_Player_Idle02",
    "FishingSys/Scene_HomeFarm_DiaoYu_Player_ShuaiGan", "FishingSys/Scene_HomeFarm_DiaoYu_Player_Win",
    "FishingSys/Scene_HomeFarm_DiaoYu_Player_Lost",     "Idle",
    "FishingSys/Scene_HomeFarm_DiaoYu_Player_WinShow"};
constexpr const char *rodTree = "Scene_HomeFarm_YuGan", *rodWaits = "Scene_HomeFarm_DiaoYu_YuGan_Idle02",
                     *rodCasts = "Scene_HomeFarm_DiaoYu_YuGan_ShuaiGan",
                     *rodWins = "Scene_HomeFarm_DiaoYu_YuGan_Win",
                     *rodLoses = "Scene_HomeFarm_DiaoYu_YuGan_Lost";

// By profession; she has one in each hand.
const std::vector<const char*> weapons[] = {{},
                                            {"Player_Boy01_Weapon01"},
                                            {"Player_Girl01_Weapon01_L", "Player_Girl01_Weapon01_R"},
                                            {"Player_Boy02_Weapon01"},
                                            {"Player_Girl02_Weapon01"}};

}  // namespace

void FishingPlayerCharacter::Show(std::map<int, const char*> catches) {
  // Kept for PlayFishingWin, which looks up the model of the fish by its item.
  m_showFishingOkFish = std::move(catches);
  auto model = New<PlayerModelInfoData>();
  model->ProfId = GameClient::game_client_->player_->player_pro_id_;
  model->PlayerRes = PubMethod::GetPlayerResByProfession(model->ProfId);
  for (const char* clip : clips) model->AnimationPathList.Add(clip);
  model->PlayerFashionData = PubMethod::GetLocalPlayerFashionData();
  model->WingId = PubMethod::GetLocalPlayerWingId();
  model->ShowFashion = GameClient::game_client_->player_->show_appearace_ == 1;
  model->UseDefautController = false;
  model->artifactLv = -1;
  auto made = [this, profession = model->ProfId](Values answer) {
    m_player = answer[0].As<Ref<CharacterAnimPlayer>>();
    InitPLayerModel(profession);
  };
  New<CharacterAnimPlayer>(model, Text("TemplateController"), CharacterAnimPlayer::ParaDelegate{this, made});
}

void FishingPlayerCharacter::InitPLayerModel(int profession) {
  auto stand = World::FindAny("Scene_HomeFarm_Player");
  if (!stand) EngineLog(LogLevel::Error, "主君の作成Ptが見つかりません  playerPos");
  m_player->SetAvatarPos({}, {}, stand);
  Ref<GameObject> hand;
  // Entry 0 has no weapons, and a profession outside the table is skipped. In both cases no rod is
  // held by this object, and the rod's clips are left out.
  if (profession > 0 && profession < std::ssize(weapons)) {
    for (const char* name : weapons[profession]) {
      auto weapon = m_player->GetAvatar()->Find(name);
      if (!weapon) continue;
      // The hand must be read before the weapon is destroyed. With two weapons the last one found
      // decides: profession 2 loses both, and the rod goes where the right one was.
      hand = weapon->Parent();
      weapon->Destroy();
    }
    if (auto rod = PubMethod::GetInstanceGObyPath(rodTree, hand)) {
      m_rodAnim = rod->First<ClipPlayer>();
      m_rodFishPoint = rod->Find("Point_Fish");
    }
  }
  // HoldRod may have been called before the model was there; its wish was kept in m_holdsRod and
  // is applied now.
  HoldRod(m_holdsRod);
}

void FishingPlayerCharacter::HoldRod(bool hold) {
  m_holdsRod = hold;
  if (m_rodAnim) m_rodAnim->Owner()->SetActive(hold);
  Play(hold ? Stands : StandsWithoutRod, rodWaits);
}

void FishingPlayerCharacter::Play(int clip, const char* rodClip) {
  // Clips are loaded by their path but played by the bare file name.
  if (m_player) m_player->Play(Files::Name(clips[clip]));
  if (m_rodAnim) m_rodAnim->Play(rodClip);
}

void FishingPlayerCharacter::PlayFor(double seconds, int clip, const char* rodClip, int nextClip,
                                     Callback<> then) {
  Play(clip, rodClip);
  auto next = [=, this] {
    // The resting clips start before the callback, so a movement begun by the callback isn't
    // overwritten by them.
    Play(nextClip, rodWaits);
    then();
  };
  // The timer belongs to the screen, not to this object. If OnDestroy has run meanwhile, Play
  // finds null and does nothing.
  m_screen->After(seconds, {this, next});
}

void FishingPlayerCharacter::StartFishing(Callback<> fishingOver) {
  PlayFor(ANI_SHUAIGAN_DURATION, Casts, rodCasts, Waits, fishingOver);
}

void FishingPlayerCharacter::PlayFishingWin(Callback<> fishingOver, int fishID) {
  auto model = m_showFishingOkFish.find(fishID);
  Ref<GameObject> fish;
  // An item without a model, or a player without a rod, still gets the winning movement, just with
  // no fish on the line.
  if (model != m_showFishingOkFish.end() && m_rodFishPoint)
    fish = PubMethod::GetInstanceGObyPath(model->second, m_rodFishPoint);
  // Runs after the 3.15 seconds of the movement and removes the fish before the screen goes on to
  // its result.
  auto landed = [=] {
    ::Destroy(fish);
    fishingOver();
  };
  PlayFor(ANI_FISHINGWIN_DURATION, Wins, rodWins, Stands, {this, landed});
}

void FishingPlayerCharacter::PlayFishingLose(Callback<> fishingOver) {
  PlayFor(ANI_FISHINGLOST_DURATION, Loses, rodLoses, Stands, fishingOver);
}

void FishingPlayerCharacter::OnDestroy() {
  // Emptying the member first makes a second call harmless: the model is released once.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  // The rod hangs on the hand of the model just released, so these references must not outlive it.
  m_rodAnim = nullptr;
  m_rodFishPoint = nullptr;
}
