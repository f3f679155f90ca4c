// FashionStones: the stones that clothes and outfits take. Each is made of lower ones, or of fragments, in a
// dialog that any screen of them opens:
//
//   m_stones = New<FashionStones>(m_root);
//   if (!m_stones->Offer(stone, missing)) PublicDialogSys::GetInstance()->ShowGetPathDialog(stone);
#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Atlas;
class FashionFuseStoneDialog;

struct FashionStoneData : Shared {
  explicit FashionStoneData(int id);

  int Id;
  Ref<::Atlas> Atlas;
  Text Icon, Name;
  int Quality = 0;
  Ref<FashionStoneData> PreItem;  // of which it is made; none for the lowest
  int ComposeCost = 0;            // and of how many
};

class FashionStones : public Shared {
 public:
  explicit FashionStones(Ref<GameObject> parent);
  // Asks whether missing stones are to be made, and leads to where that is done. False when they can't be: of
  // stones that are fused it may be enough that there can be one more.
  bool Offer(int id, int missing, bool evenOne = false);
  bool CanMake(int id, int missing) const;
  void ShowCompositeDialogData(int fragment);
  void Destroy();

  // --- Answers.
  void HandleFuseAppearaceStoneCmd(int id, int count);
  void HandleSynthEquip(int item, int effect);  // made of fragments

  // --- The dialog.
  void OnSelectStone(int index);
  void OnFuseStone();
  void OnFuseStoneFragment();

  // --- Of what is owned now.
  static List<Ref<FashionStoneData>> GetStone();  // all that can be made, from the lowest up
  struct Plan {
    std::vector<Text> commands;  // the first one last; none when lower stones are missing
    Ref<FashionStoneData> from;  // the lowest that it takes
    std::int64_t taken = 0;
  };
  static Plan PlanFor(Ref<FashionStoneData> stone, int count);
  static bool IsRefineStoneEnough(int id, int need);

 private:
  void Make(const Plan& plan);
  void SendNext();
  void Refresh();

  Ref<GameObject> m_parent;
  List<Ref<FashionStoneData>> m_stones = GetStone();
  int m_stoneIndex = 0;
  int m_count = 0;                   // to be made of fragments
  std::vector<Text> m_fuseStoneCmd;  // still to be sent, the next one last
  Ref<FashionFuseStoneDialog> m_dialog;
};

int OwnedOf(int item);
