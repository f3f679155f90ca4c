// Makes members of the family governors of its towns. Who took one's post away waits before the next time.
#pragma once

#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/Countdown.h"
#include "game/ui/UIBase.h"

class NormalPlayerHeadUI;

class GovernorAppointItem : public UIBase {
 public:
  explicit GovernorAppointItem(Ref<GameObject> go);
  void SetCallback(Ref<IFamilyBigWarSys> callback) { m_callback = callback; }
  void SetData(const Ref<FamBigWarPlayerAppointData>& playerAppointData);
  void RefreshCD(bool hasCD);

 private:
  void OnAppoint();
  void OnConge();
  void AskToChange(const Text& townName, std::function<void()> change);
  std::int64_t PlayerId() const;  // 0: nobody can be chosen

  Ref<IFamilyBigWarSys> m_callback;
  Ref<NormalPlayerHeadUI> m_playerHead;
  Ref<FamBigWarPlayerAppointData> m_appointData;
};

class GovernorAppointUI : public UIWarBase {
 public:
  GovernorAppointUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void SetData(const Ref<FamBigWarAppointData>& appointData);
  void Enable(bool enable) override;
  void UpdateSec() override;

 private:
  void RefreshItemsCD();

  Ref<IFamilyBigWarSys> m_callback;
  CellPool<GovernorAppointItem> m_governorItems;
  Countdown m_untilConge;
  std::int64_t m_congeLeftTime = 0;  // seconds, as shown
};
