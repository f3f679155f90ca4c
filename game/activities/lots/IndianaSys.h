// IndianaSys: treasures are snatched from a ring of fourteen, one by one or ten at once. Whoever has snatched
// often enough opens chests besides.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/SubSysBase.h"

class IndianaUI;

ENUM(IndianaEventType, std::int32_t, Close = 0, One = 1, Ten = 2, Help = 3)

class IndianaSys : public SubSysBase {
 public:
  using Reward = Ref<GameClient::PlayerReward>;

  IndianaSys();
  // The registered system; its first request asks the server for its state.
  static Ref<IndianaSys> GetInstance();
  static inline bool isShow = false;
  bool HotUpdate();  // true: it was open and asked anew

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void OnBtnClick(IndianaEventType eventType);
  void RefreshUIInfo(Ref<GameClient::SnatchAwardInfo> info);
  void SetLimitCountVisible();
  void BoxRespone(std::int32_t result, List<Reward> rewards);
  void SingleRespone(std::int32_t result, std::int32_t lucky, std::int32_t isFinal, Reward reward);
  void MultiRespone(std::int32_t result, std::int32_t lucky, std::int32_t isFinal, List<Reward> rewards);

  Ref<IndianaUI> m_IndianaUI;
  bool m_isAsked = false;
};
