// The screen of the heroes' outfits: one of them, worn by its hero, with what it gives and what its next
// awakening takes. Of the list of all heroes the player sees nothing; it decides with whom the screen opens.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/appearance/outfits/FashionStones.h"
#include "game/core/TimerHelper.h"
#include "game/ui/UIBase.h"

class CharacterAnimPlayer;
class FashionBuyFragDialog;
class FashionStatuInfoItem;
class FashionSys;
class ItemNormalUI;
class NormalCardHeadUI;

class FashionSysUI : public UIBase {
 public:
  explicit FashionSysUI(Back<FashionSys> sys);
  void Destroy() override;

  // --- All heroes, and what they have.
  void InitCardInfos();  // and chooses one
  void InitFashInfos(int cardId);
  void InitFashionAtt();

  // --- The chosen hero's outfits.
  void InitLeftScroll();
  void ResetToggle();
  void OnEnterFashionInfo();  // shows the one that was left, or the first

  // --- The chosen outfit.
  void ShowFashionInfoUI();
  void InitFahsionInfoUI(bool playPanelShow);
  void RefreshTgValue();
  void RefreshOpenStatu();

  // --- What it takes.
  void ShowBuyFrag();
  void HideBuyFragDialog();
  Ref<FashionStones> Stones() const { return m_stones; }

  // --- What each awakening gives.
  void InitPreviewAwake();
  void ClearPreviewDragTable();
  void ShowRevertBtn();

 private:
  using Properties = List<Ref<GameClient::GeneralFashionProp>>;
  using Skills = List<Ref<GameClient::SSkillData>>;

  void Bind();
  void Fill();
  Skills SkillsOf(const Map<int, int>& bySlot) const;
  void ShowSkills(const Ref<GameObject>& panel, const Map<int, int>& bySlot);
  void SetWakeLevel();
  static Text GetDesByLv(int level);
  void ShowModel(bool playPanelShow);
  Ref<GameObject> ShowArrival(const Text& look);
  void ClearModel();

  void SetWakeCost();
  void AddCost(const Ref<GameClient::PlayerReward>& cost);
  void RefreshAwakeCostCount();
  void OnPressCost(int item, int need);
  void SetDebris();

  Ref<GameObject> AddBlock(const char* tree, int level);
  void AddProperties(int level);
  void AddSkills(int level);
  void AddTalent(int level);

  Back<FashionSys> m_sys;
  Ref<FashionStones> m_stones;
  Ref<FashionBuyFragDialog> m_buyFragDialog;
  Map<int, Ref<ItemNormalUI>> m_currentItems = m_currentItems.New();  // that the next awakening takes
  List<Ref<NormalCardHeadUI>> m_fashionHeads = m_fashionHeads.New();
  List<Ref<FashionStatuInfoItem>> m_cells = m_cells.New();
  int m_cellsOf = -1;  // the hero whose outfits they show

  Ref<GameObject> m_camera;
  Ref<CharacterAnimPlayer> m_player;
  Timer m_timer, m_speaks;
};
