// The table "FieldWarnningDataMap": the warnings that a battle can show.
#pragma once

#include "game/config/LocalDataMapBase.h"

// All but None have a banner; None has only the button with its tip.
ENUM(EFieldWarnningShowType, std::uint8_t, BossComing = 0, Confusion = 1, ForbidCure = 2, GodWrath = 3,
     Upgrade = 4, Seal = 5, Bleed = 6, Burning = 7, None = 8)

struct FieldWarnningData : Shared {
  Text idStr;  // by which a battle asks for it
  EFieldWarnningShowType showType = EFieldWarnningShowType::None;
  bool showBtn = false;  // a button with the tip stays
  Text warnningText, tipsText;
};

class FieldWarnningDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<FieldWarnningData> GetDataById(Text id) const;  // none when there is no such row

 private:
  List<Ref<FieldWarnningData>> m_dataList = List<Ref<FieldWarnningData>>::New();
};
