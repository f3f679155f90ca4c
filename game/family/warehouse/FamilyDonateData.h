// FamilyDonateData: what the family's warehouse holds, and what the next donation costs and brings.
#pragma once

#include "abi/FamilyResults.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "game/family/buildings/FamilyBulidMgrData.h"

namespace FamilyWareHouseSysPredefine {
constexpr int DonateCountMax = 5;  // a day, all kinds together
}

struct FamilyDonateData : FamilyStock {
  FamilyDonateData();
  Text m_donateCount = "";
  bool isDonate = false;  // some are left today
};

struct FamilyDonateItemData : Shared {
  explicit FamilyDonateItemData(FamilyDonateItemType type);

  FamilyDonateItemType m_type;
  int m_time = 0;         // how many came before it today
  bool m_noTime = false;  // none is left; the last one's figures are shown
  int m_contr_count = 0, m_hufu_count = 0, m_coin_count = 0, m_feteCoin_count = 0;
  int m_cost_count = 0;
  Text m_cost = "0";
};
