// PlayerDailyDiscountStatus: what the player may still buy today of the daily discounts.
#pragma once

#include "engine/base/Ref.h"

struct PlayerDailyDiscountStatus : Shared {
  void SetData(int sys_on, std::int64_t end_second, int day_index, int normal_buy_limit, int normal_buy_count,
               int vip_buy_limit, int vip_buy_count) {
    m_open = sys_on != 0;
    m_recordEndTime = end_second;
    m_day = day_index;
    m_normalLimit = normal_buy_limit;
    m_normalCount = normal_buy_count;
    m_vipLimit = vip_buy_limit;
    m_vipCount = vip_buy_count;
  }

  bool m_open = false;
  std::int64_t m_recordEndTime = 0;  // seconds that were left when it was told
  int m_day = 0;
  int m_normalLimit = 0, m_normalCount = 0;
  int m_vipLimit = 0, m_vipCount = 0;
};
