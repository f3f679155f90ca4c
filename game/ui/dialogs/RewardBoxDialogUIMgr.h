// The window that shows what the player has got.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/StillToCome.h"

struct ItemNormalData;
namespace GameClient {
struct PlayerReward;
}

class RewardBoxDialogUIMgr : public Shared {
 public:
  static Ref<RewardBoxDialogUIMgr> GetInstance() {
    static auto* instance = new Ref<RewardBoxDialogUIMgr>(New<RewardBoxDialogUIMgr>());
    return *instance;
  }
  void ShowDialog(List<Ref<ItemNormalData>>, bool /*showAnimation*/, Callback<> callBack) {
    NotBuilt("RewardBoxDialogUIMgr::ShowDialog");
    callBack();
  }
  void ShowDialog(List<Ref<GameClient::PlayerReward>>, bool /*showAnimation*/, Callback<> callBack,
                  Text /*plan*/, bool /*doubleReward*/ = false, bool /*showFinalReward*/ = false,
                  Text /*remarkText*/ = "", bool /*needCombine*/ = true) {
    NotBuilt("RewardBoxDialogUIMgr::ShowDialog");
    callBack();
  }
};
