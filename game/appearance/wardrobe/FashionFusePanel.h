// FashionFusePanel: two garments of a quality become one, or many at once. A hint stands below their places
// until one of these is touched; then the player chooses.
#pragma once

#include "game/appearance/wardrobe/FashionDetails.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/ui/CellPool.h"

class FashionFusePanel : public Shared {
 public:
  FashionFusePanel(Ref<GameObject> panel, Ref<IPlayerFashionSysCallback> callback);
  void Open(PlayerFashionType type);

  // --- Answers.
  void HandleFusedTwo(int quality, int id);
  void HandleFused(List<int> succeeded, List<int> failed);

 private:
  void Refresh();
  void ShowTips(bool show);
  void RefreshPicks();
  void ShowIn(std::string_view place, const Ref<FashionItemData>& item);
  void ShowManyIn(std::string_view place, int number);
  bool IsReady() const { return m_picks.Count() >= 2; }
  void Select(int index);
  void OnPick(int index);
  void OnPickQuality(int quality);
  void OnFuse();
  void Fuse();

  Ref<GameObject> m_panel;
  Ref<FashionDetails> m_details;
  CellPool<PlayerFashionBagItem> m_cells;
  PlayerFashionType m_type = PlayerFashionType::Clothes;
  List<Ref<FashionItemData>> m_items = List<Ref<FashionItemData>>::New();
  List<int> m_picks = List<int>::New();
  Chosen<int> m_pickQuality{"fused quality", -1};  // of which many are fused at once; -1: two are
  Chosen<bool> m_isPicking{"fusing"};
  Chosen<List<int>> m_pickedIds{"fused"};
  Chosen<int> m_detailedId{"detailed"};  // of whom the details are shown
  Timer m_timer;
};
