/*
 * Shows the farm as a scene: it moves the camera between the places, passes touches on to
 * IFarmSysCallback, sets models on the plots and lets pets walk about. OnCreated finds the parts
 * by name and must run first; until Init brings the callback, touches are ignored. CurScene, set
 * by both ways of moving the camera, decides what a touch means: a plot at the land, a place or a
 * pet in the default view, and nothing elsewhere. Crop models are borrowed from m_cropPool and go
 * back before others take their plot.
 */
#include "game/minigames/farm/FarmSysScene.h"

#include "engine/input/Input.h"
#include "engine/motion/Path.h"
#include "engine/motion/TweenPath.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/stage/Renderer.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmSys.h"
#include "game/minigames/farm/MoveAlongPath.h"
#include "game/minigames/fishing/FishingSys.h"
#include "game/minigames/garden/PoundSys.h"
#include "game/minigames/wishtree/WishTreeSys.h"
#include "game/pets/figures/PetCharacter.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/scene/camera/CameraTween.h"
#include "game/scene/figures/FacesViewer.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"

COMPONENT(FarmSysScene);

namespace {

// The values of FarmSceneType run from 0 to 4 and serve as indices of the camera locations and
// colliders.
constexpr int places = 5;
// Stands on plots that are not in the list of lands.
constexpr const char* sign = "Scene_HomeFarm_PaiZi";

float ViewOf(FarmSceneType place) {
  return place == FarmSceneType::Land ? 45 : 60;
}

// Whoever fishes stands close.
float DetailOf(FarmSceneType place) {
  return place == FarmSceneType::Fishing ? 4 : 1;
}

// Joins name and index, so "Land" and 3 find "Land3". A missing group gives null, which lets a
// scene lack some of its parts.
Ref<GameObject> Part(const Ref<GameObject>& group, const char* name, int index) {
  return group ? group->Find(Str(name, index).View()) : nullptr;
}

}  // namespace

void FarmSysScene::OnCreated() {
  m_camera = Owner()->Get<Camera>();
  m_tween = Owner()->Get<CameraTween>();
  auto locations = World::FindAny("CameraLocation"), colliders = World::FindAny("Colliders");
  for (int i = 0; i < places; ++i) {
    auto collider = Part(colliders, "Collider", i);
    // A part that isn't found is still added as null, so that index i goes on meaning place i.
    m_cameraLocation.Add(Part(locations, "CameraLocation_", i));
    m_sceneColliders.Add(collider ? collider->Get<Collider>() : nullptr);
  }
  auto lands = World::FindAny("LandList");
  for (int i = 0; lands && i < lands->ChildCount(); ++i) {
    // Names count from 0 and plots from 1: "Land0" is plot 1. A missing child leaves the numbers
    // of the others unchanged.
    auto land = Part(lands, "Land", i);
    if (land)
      m_plots.push_back(
          {i + 1, land->Find("Crop"), land->Find("UILocation"), land->Find("Collider"), {}, {}});
  }
  m_poundNPC = World::FindAny("Npc_Pound");
  m_wishTreeFxu = World::FindAny("FX_S_UpGrade");
  m_wishingFxu = World::FindAny("FX_S_TreeEffect");
  Widgets::SetActive(m_wishTreeFxu, false);
  Widgets::SetActive(m_wishingFxu, false);
}

void FarmSysScene::DropReferences() {
  // Without the callback OnFrame ignores touches, and without plots the crop methods have nothing
  // to go through.
  m_callback = nullptr;
  m_marks = nullptr;
  m_plots.clear();
}

void FarmSysScene::Init(List<Ref<GameObject>> marks, Back<IFarmSysCallback> callback) {
  m_marks = marks;
  m_callback = callback;
  // CurScene is read when the move ends, so the callback hears of the place last headed for.
  if (m_tween) m_tween->AddFinished({this, [this] { m_callback->OnShowScene(CurScene); }});
}

// --- Touches.

void FarmSysScene::OnFrame() {
  // CurScene already names the destination while the camera moves, so a touch on the way would be
  // taken for one made there.
  bool isOnTheWay = m_tween && m_tween->IsEnabled();
  if (!m_callback || !m_camera || isOnTheWay || !Input::PrimaryDown()) return;
  if (auto hit = VNCommonFunc::GetCameraHitInfo(m_camera)) Touch(hit->object);
}

void FarmSysScene::Touch(const Ref<GameObject>& touched) {
  if (CurScene == FarmSceneType::Land) {
    for (const Plot& plot : m_plots) {
      if (plot.touched != touched) continue;
      PubMethod::PlaySound(AudioType::BtnClick);
      return m_callback->OnClickLand(plot.number);
    }
  }
  // A touch at the land that met no plot ends here too; places and pets answer only in the default
  // view.
  if (CurScene != FarmSceneType::Default) return;
  int place = m_sceneColliders.FindIndex([&](auto& one) { return one && one->Owner() == touched; });
  if (place >= 0) SetTween(place, true);
  for (auto pet : m_petCharacters) {
    if (pet->GetPetGo() != touched) continue;
    // Noted before the pet acts, so that afterwards it goes back to standing or running as before.
    bool stood = pet->GetPetState() == EPetState::Idle;
    if (auto way = touched->Get<TweenPath>()) way->SetEnabled(false);
    pet->Acting({pet.Get(), [pet = pet.Get(), stood] {
                   stood ? pet->ChangeFarmPetStateIdle() : pet->ChangeFarmPetStateRun();
                 }});
  }
}

// --- The camera.

Text FarmSysScene::Refusal(FarmSceneType place) const {
  // An empty text means that nothing stands in the way.
  if (place == FarmSceneType::Fishing) return FishingSys::GetInstance()->CheckFishingOpen();
  if (place == FarmSceneType::WishTree) return WishTreeSys::GetInstance()->GetWishTreeStatue();
  return "";
}

// Nobody tells why the garden of pets can't be entered.
bool FarmSysScene::IsOpen(FarmSceneType place) const {
  if (place != FarmSceneType::Pound) return true;
  auto farm = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<FarmSys>();
  // The garden needs both: no objection from PoundSys, and the player at home rather than at a
  // friend's.
  return PoundSys::GetInstance()->GetFarmPetStatue().IsEmpty() && !farm->GetInFriendFarm();
}

void FarmSysScene::EnableColliders(bool enable) {
  for (auto collider : m_sceneColliders) {
    if (collider) collider->SetEnabled(enable);
  }
}

void FarmSysScene::SetTween(int index, bool bCheckOpen) {
  auto place = static_cast<FarmSceneType>(index);
  // A place without a camera location can't be moved to, and the call then changes nothing.
  auto there = index < m_cameraLocation.Count() ? m_cameraLocation[index] : nullptr;
  if (!there || !m_tween) return;
  if (bCheckOpen) {
    Text refusal = Refusal(place);
    if (!refusal.IsEmpty()) return Toast(refusal);
    if (!IsOpen(place)) return;
  }
  // Set only after the checks, so a refused place leaves the current one in force.
  CurScene = place;
  auto view = [this](const Ref<GameObject>& from, float angle) {
    auto data = New<CameraTween::CameraData>();
    data->Position = from->LocalPosition();
    data->Quaternion = from->LocalRotation();
    data->FieldOfView = angle;
    return data;
  };
  // The move starts from where the camera is now, with its present angle, so it doesn't jump even
  // from an odd position. Both ends use local values.
  m_tween->from = view(Owner(), m_camera->fieldOfView);
  m_tween->to = view(there, ViewOf(place));
  m_tween->ResetToBeginning();
  m_tween->PlayForward();
  // The detail changes at once, while position and angle glide.
  m_camera->detail = DetailOf(place);
  if (m_callback) m_callback->OnPlayCameraTween();
  // The colliders of the places serve the default view only; SetCameraPos turns them on again
  // there.
  EnableColliders(false);
}

void FarmSysScene::SetCameraPos(FarmSceneType place) {
  CurScene = place;
  // A move under way is switched off first, or it would go on shifting the camera away from the
  // place set here.
  if (m_tween) m_tween->SetEnabled(false);
  // OnCreated adds an entry for each of the five places, null where there is none, so the index
  // fits once it has run.
  if (auto there = m_cameraLocation[ToInt(place)]) {
    Owner()->SetPosition(there->Position());
    Owner()->SetRotation(there->Rotation());
  }
  if (m_camera) {
    m_camera->fieldOfView = ViewOf(place);
    m_camera->detail = DetailOf(place);
  }
  EnableColliders(place == FarmSceneType::Default);
}

// --- Plots.

void FarmSysScene::TakeAway(Plot& plot) {
  // The plot forgets its objects as they go back, so a later call can't return the same one twice.
  m_cropPool->ReCycle(std::exchange(plot.model, nullptr));
  m_cropPool->ReCycle(std::exchange(plot.particle, nullptr));
}

// The plot must have been emptied by TakeAway, or its old objects would be overwritten and never
// return to the pool. Null for the land means the plot isn't open and gets the sign.
void FarmSysScene::Put(Plot& plot, const Ref<FarmLandData>& land) {
  Text model = sign, particle = "";
  if (land) land->GetCropModelName(model, particle);
  auto put = [&](const Text& path) {
    auto object = path.IsEmpty() || !plot.crop ? nullptr : m_cropPool->GetCrop(path);
    if (!object) return object;
    object->SetParent(plot.crop, false);
    // An object from the pool may still have the position of its last use.
    object->SetLocalPosition({});
    return object;
  };
  plot.model = put(model);
  plot.particle = put(particle);
  if (!land && plot.model) PubMethod::ChangeMaterialForModel(plot.model, sign);
}

void FarmSysScene::RefreshCropModel(List<Ref<FarmLandData>> lands) {
  // No list counts as an empty one: signs go up on all plots.
  if (!lands) lands = lands.New();
  // All plots are emptied before the first is filled, so what one gives back can serve another at
  // once.
  for (Plot& plot : m_plots) TakeAway(plot);
  for (Plot& plot : m_plots) Put(plot, lands.Find([&](auto& land) { return land->Number() == plot.number; }));
  SetUiPosition(lands);
}

void FarmSysScene::RefreshCropModel(const Ref<FarmLandData>& land) {
  for (Plot& plot : m_plots) {
    if (plot.number != land->Number()) continue;
    TakeAway(plot);
    Put(plot, land);
  }
}

void FarmSysScene::SetUiPosition(List<Ref<FarmLandData>> lands) {
  // Marks follow the order of the list, not the plot numbers: with plots 1, 2 and 4 the third mark
  // goes over plot 4. When the counts differ, the surplus is left alone.
  for (int i = 0; m_marks && i < std::min(lands.Count(), m_marks.Count()); ++i) {
    for (const Plot& plot : m_plots) {
      if (plot.number == lands[i]->Number() && plot.mark)
        PlaceOverScene(m_marks[i], m_camera, plot.mark->Position());
    }
  }
}

// --- The tree and the garden.

void FarmSysScene::ShowWishTreeFxu() {
  // In seconds. This effect ends by itself, while the one below stays until it is switched off.
  constexpr double length = 3;
  if (!m_wishTreeFxu) return;
  m_wishTreeFxu->SetActive(true);
  After(length, {this, [this] { Widgets::SetActive(m_wishTreeFxu, false); }});
}
void FarmSysScene::ShowWishingFxu(bool show) {
  Widgets::SetActive(m_wishingFxu, show);
}
void FarmSysScene::ShowPoundNpc(bool show) {
  Widgets::SetActive(m_poundNPC, show);
}

void FarmSysScene::AddPets(List<Ref<PetItemData>> pets) {
  // The place in the list also picks the path, so an empty entry is skipped without moving the
  // others up.
  for (int i = 0; i < pets.Count(); ++i) {
    if (pets[i]) AddPet(pets[i]->GetRes(), i);
  }
}
void FarmSysScene::AddPets(List<int> kinds) {
  constexpr int awake = 1;
  // The list ends at the first 0: of 12, 7, 0, 9 only the first two are shown.
  for (int i = 0; i < kinds.Count() && kinds[i]; ++i)
    AddPet(PetDataHelper::GetPetResBySidAndARank(kinds[i], awake), i);
}

// Painted, as one sees them elsewhere, but for their shadow.
static void ShowPainted(const Ref<GameObject>& pet) {
  auto toy = pet->Find("Toy"), painting = pet->Find("Painting");
  // A pet lacking either part keeps its usual look.
  if (!toy || !painting) return;
  for (const auto& part : toy->All<Renderer>()) part->SetEnabled(part->Owner()->Name() == "Shadow");
  painting->SetLayerTree(pet->Layer());
  painting->Add<FacesViewer>();
}

void FarmSysScene::AddPet(const Text& model, int index) {
  auto info = New<PetCharacterInfo>();
  info->resName = model;
  // The figure is handed over in a callback, which may come later and out of turn, so each carries
  // its own index.
  PetFactory::CreatePetGo(info, {this, [=, this](Ref<GameObject> object) {
                                   if (!object) return;
                                   object->GetOrAdd<FadesWhenCovered>();
                                   ShowPainted(object);
                                   auto pet = New<PetCharacter>(info, object);
                                   // Listed before it walks, so that Touch and ClearAllPets can
                                   // find it.
                                   m_petCharacters.Add(pet);
                                   Walk(*pet, index);
                                 }});
}

void FarmSysScene::Walk(PetCharacter& pet, int index) const {
  auto group = World::FindAny("Paths");
  auto paths = group ? group->All<Path>() : List<Ref<Path>>::New();
  // With four paths, the fifth pet gets none and stays where it was made.
  if (index >= paths.Count()) return;
  // The name of the path decides: on "IdlePath" a pet goes along once and then counts as standing,
  // on others it runs round and round.
  bool rests = paths[index]->Owner()->Name() == "IdlePath";
  auto way = pet.GetPetGo()->Add<MoveAlongPath>();
  way->path = paths[index];
  way->speed = 1;
  way->loop = rests ? TweenStyle::Once : TweenStyle::Loop;
  pet.ChangePetState(rests ? EPetState::Idle : EPetState::Run);
}

void FarmSysScene::ClearAllPets() {
  // AddPets adds to those already there, so this has to come first when other pets are to replace
  // them.
  for (auto pet : m_petCharacters) pet->Destroy();
  m_petCharacters.Clear();
}
