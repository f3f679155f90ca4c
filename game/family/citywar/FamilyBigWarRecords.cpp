/*
 * Turns the server's player messages into the records the war's screens read; both constructors
 * read through their argument at once, so it must not be null.
 */
#include "game/family/citywar/FamilyBigWarRecords.h"

#include "abi/CityWarRecords.h"

FamBigWarPlayerSimpleData::FamBigWarPlayerSimpleData(const Ref<PBasePlayerInfo>& info)
    : playerId(info->PlayerId),
      playerName(info->PlayerName),
      playerHeadIcon(info->HeadId),
      playerLevel(info->Level),
      playerVipLevel(info->Vip),
      fightValue(info->Fight) {}

FamBigWarPlayerAppointData::FamBigWarPlayerAppointData(const Ref<PFamWarMeritPointDetail>& detail)
    : curMerit(detail->OldMerit), allMerit(detail->AllMerit) {
  // Without Base the empty default record from the header stays, so readers still find one.
  if (detail->Base) playerSimpleData = New<FamBigWarPlayerSimpleData>(detail->Base);
}
