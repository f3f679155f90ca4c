// AppRateDialog: asks the player for one to five stars. PublicDialogSys owns the one.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/config/LocalDataMapBase.h"

// Its texts, and from how many stars on the player is asked to the store.
class AppRateDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Text title = "", content = "";
  int jumpStarCnt = 4;
};

class AppRateDialog : public Shared {
 public:
  AppRateDialog();
  void ShowUI(Callback<int> onClickOK, Callback<int> onClickStar);  // the number of stars; the star's index
  void HideUI();
  void SetupStartCnt(int cnt);

 private:
  void OnClickStar(Ref<GameObject> star);
  void OnClickOK(Ref<GameObject>);
  void OnClickClose(Ref<GameObject>) { HideUI(); }

  Ref<GameObject> m_root;
  List<Ref<GameObject>> m_stars = List<Ref<GameObject>>::New();
  int m_curSelectStarCnt = 0;
  Callback<int> m_onClickOK, m_onClickStar;
};
