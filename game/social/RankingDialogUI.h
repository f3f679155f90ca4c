// The ranking window that several features share.
#pragma once

#include "game/ui/UIBase.h"

struct PlayerModelInfoData;

class IRankingDialogCallback {
 public:
  virtual ~IRankingDialogCallback() = default;
  virtual void OnExit() = 0;
  virtual void OverBoundaryRankList(int direction) = 0;  // dragged past an end: 0 up, 1 down, 2 left, 3 right
};

struct RankingDialogItemData : Shared {
  bool isMyself = false;
  int rank = 0;  // below 1: none
  List<Text> otherInfoList = List<Text>::New();
};

class RankingDialogUI : public UIBase {
 public:
  RankingDialogUI(IRankingDialogCallback* /*callback*/, List<Text> /*btns*/, Callback<int> /*clickBtnCall*/) {
    NotBuilt("RankingDialogUI");
  }
  void SetTitle(Text /*spritename*/) { NotBuilt("RankingDialogUI::SetTitle"); }
  void SetRankingListTitle(List<Text> /*titleList*/) { NotBuilt("RankingDialogUI::SetRankingListTitle"); }
  void SetToggle(int /*index*/) { NotBuilt("RankingDialogUI::SetToggle"); }
  void SetRankingList(List<Ref<RankingDialogItemData>> /*rankingDataList*/) {
    NotBuilt("RankingDialogUI::SetRankingList");
  }
  void SetMyRankingInfo(Ref<RankingDialogItemData> /*myRankingInfo*/) {
    NotBuilt("RankingDialogUI::SetMyRankingInfo");
  }
  void SetModel(Ref<PlayerModelInfoData> /*modelData*/) {
    NotBuilt("RankingDialogUI::SetModel");
  }                                                       // none shows a picture in its place
  void Update() { NotBuilt("RankingDialogUI::Update"); }  // each frame
};
