// LuckyCatSys: the lucky cat: for diamonds it gives back more or less of them, a few times.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"

class LuckyCatUI;

ENUM(LuckyCatSysEventType, std::int32_t, Close = 0, BuyClick = 1, Tips = 2)

class LuckyCatSys : public SubSysBase {
 public:
  LuckyCatSys();
  // The registered system; its first request asks the server for its state.
  static Ref<LuckyCatSys> GetInstance();
  static inline bool isShow = false;

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnBtnClick(LuckyCatSysEventType eventType, int draw = 0);  // of its screen

 private:
  void DestroyDialog();
  void handleFortueCateDetailInfo(Ref<GameClient::FontuneCatInfo> info);
  void handleBuyFortueCate(std::int32_t result, std::int32_t, std::int32_t draw, std::int32_t diamonds);

  Ref<LuckyCatUI> m_luckyCatUI;
  bool m_isAsked = false;
};
