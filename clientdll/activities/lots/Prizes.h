// Tables of what a lottery can give, each thing with its chance:
//
//   static Prizes prizes("roulette");
//   int index = prizes.Pick();   Give(game, {prizes[index]});
#pragma once

#include "abi/CommonRecords.h"
#include "clientdll/Tables.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/Prizes.inc"

class Prizes {
 public:
  explicit Prizes(const char* table);
  int Count() { return m_rows.GetAll().Count(); }
  Ref<GameClient::PlayerReward> operator[](int index);
  int Pick();
  Address At(int id);  // of the reward, for the client; 0 for an unknown one

 private:
  Table<PrizeRow> m_rows;
};
