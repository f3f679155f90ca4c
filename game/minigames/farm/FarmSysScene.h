// FarmSysScene: the farm's scene, on its camera. It leads the camera from place to place, shows what grows,
// lets pets walk along the paths, and tells the farm what the player touches. The fishing contest has one as
// well, only to look at the pond.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/Chosen.h"
#include "game/minigames/farm/FarmCropPool.h"
#include "game/minigames/farm/IFarmSysCallback.h"

class Camera;
class CameraTween;
class Collider;
class PetCharacter;
struct PetItemData;

class FarmSysScene : public Component {
 public:
  Chosen<FarmSceneType> CurScene{"place", FarmSceneType::Default};  // where the camera is, or goes

  // The marks are those of the panel, one for each plot that was ever shown.
  void Init(List<Ref<GameObject>> marks, Back<IFarmSysCallback> callback);

  // --- The camera.
  void SetTween(int index, bool bCheckOpen);  // goes there; with the check it may be refused
  void SetCameraPos(FarmSceneType place);     // is there
  void SetCameraPosToFishing() { SetTween(ToInt(FarmSceneType::Fishing), false); }
  void ResetCamera() { SetCameraPos(FarmSceneType::Default); }

  // --- Plots.
  void RefreshCropModel(List<Ref<FarmLandData>> lands);  // none: nobody's farm
  void RefreshCropModel(const Ref<FarmLandData>& land);
  void SetUiPosition(List<Ref<FarmLandData>> lands);

  // --- The tree and the garden.
  void ShowWishTreeFxu();
  void ShowWishingFxu(bool show);
  void ShowPoundNpc(bool show);
  void AddPets(List<Ref<PetItemData>> pets);  // the n-th takes the n-th path
  void AddPets(List<int> kinds);              // of a friend, up to the first 0
  void ClearAllPets();

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override { ClearAllPets(); }

 protected:
  void DropReferences() override;

 private:
  struct Plot {
    int number = 0;
    Ref<GameObject> crop, mark, touched;  // where its model and its mark stand, and what one touches
    Ref<GameObject> model, particle;      // now
  };

  Text Refusal(FarmSceneType place) const;
  bool IsOpen(FarmSceneType place) const;
  void EnableColliders(bool enable);
  void Touch(const Ref<GameObject>& touched);
  void Put(Plot& plot, const Ref<FarmLandData>& land);
  void TakeAway(Plot& plot);
  void AddPet(const Text& model, int index);
  void Walk(PetCharacter& pet, int index) const;

  Back<IFarmSysCallback> m_callback;
  List<Ref<GameObject>> m_marks;
  Ref<Camera> m_camera;
  Ref<CameraTween> m_tween;
  List<Ref<GameObject>> m_cameraLocation = m_cameraLocation.New();
  List<Ref<Collider>> m_sceneColliders = m_sceneColliders.New();
  std::vector<Plot> m_plots;
  Ref<FarmCropPool> m_cropPool = New<FarmCropPool>();
  Ref<GameObject> m_poundNPC, m_wishTreeFxu, m_wishingFxu;
  List<Ref<PetCharacter>> m_petCharacters = m_petCharacters.New();
};
