// Every record against the native library's memory: where fields lie, and that nothing is lost on the way
// there and back.
#include <gtest/gtest.h>

#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/NativeHeap.h"

namespace {

void* FieldOf(const Field& field, void* record) {
  return static_cast<char*>(record) + field.offset;
}

// Calls use(type, element, element of the other) for each element of each field that native memory has.
template <class Use>
void ForBoth(const RecordType& type, void* record, void* other, Use use) {
  // Elements are found in the record itself, not in native memory, so one walk can serve a single
  // record passed twice, as Fill does, or two to be compared, as ExpectSame does.
  for (const Field& field : type.Fields()) {
    // This rests on the order of FieldKind: kinds up to Embedded are visited wherever they lie,
    // those behind it only when they are in place. A new kind put on the wrong side of Embedded
    // would be skipped or visited by mistake.
    if (field.type->kind > FieldKind::Embedded && !field.type->inPlace) continue;
    // A field that is no array may have a count of 0, and it still has one element to visit.
    for (int i = 0; i < std::max(field.type->count, 1); ++i) {
      std::size_t offset = i * field.type->size;
      use(field, static_cast<char*>(FieldOf(field, record)) + offset,
          static_cast<char*>(FieldOf(field, other)) + offset);
    }
  }
}

// The counter goes by reference through nested records too, so neighbouring fields get different
// contents and two that changed places would be noticed.
void Fill(const RecordType& type, void* record, int& next) {
  ForBoth(type, record, record, [&](const Field& field, void* element, void*) {
    switch (field.type->kind) {
      case FieldKind::Text:
        *static_cast<Text*>(element) = Text("text " + std::to_string(++next));
        break;
      // Only 0 or 1 may be stored in a bool, so it takes the parity of the counter instead of its
      // raw byte.
      case FieldKind::Bool:
        *static_cast<bool*>(element) = ++next % 2;
        break;
      case FieldKind::Embedded:
        Fill(field.type->record(), element, next);
        break;
      case FieldKind::RecordRef:
        // The values go into the record that the reference holds, so a newly made record must
        // already hold one here.
        Fill(field.type->record(), field.type->held(element).Get(), next);
        break;
      default:
        // Starting from 0, a field of four bytes gets 1, 2, 3, 4. The counter is cut to a byte, so
        // the pattern repeats after 256 steps.
        for (std::size_t i = 0; i < field.type->size; ++i)
          static_cast<char*>(element)[i] = static_cast<char>(++next);
    }
  });
}

void ExpectSame(const RecordType& type, void* a, void* b) {
  ForBoth(type, a, b, [&](const Field& field, void* left, void* right) {
    // Traces pile up while ExpectSame calls itself, so a failure deep inside names each record and
    // field on the way to it.
    SCOPED_TRACE(std::string(type.Name()) + "." + field.name);
    switch (field.type->kind) {
      case FieldKind::Text:
        EXPECT_EQ(static_cast<Text*>(left)->View(), static_cast<Text*>(right)->View());
        break;
      case FieldKind::Embedded:
        ExpectSame(field.type->record(), left, right);
        break;
      case FieldKind::RecordRef:
        ExpectSame(field.type->record(), field.type->held(left).Get(), field.type->held(right).Get());
        break;
      default:
        // Bytes are compared rather than values: Fill may have made a floating-point pattern that
        // is not equal to itself as a number.
        EXPECT_EQ(std::memcmp(left, right, field.type->size), 0);
    }
  });
}

using Trip = void (*)();
// The list is made at its first use, so it exists when the static Registered objects add to it
// before main begins.
std::vector<Trip>& Trips() {
  static std::vector<Trip> trips;
  return trips;
}

template <class T>
void GoThereAndBack() {
  const RecordType& type = T::StaticType();
  T sent, received;
  int next = 0;
  Fill(type, &sent, next);
  // The heap has to stay until the record is read back: the native image is taken from it, and
  // WriteNative is handed it as well.
  NativeHeap heap;
  // One byte more than the record needs holds a mark. For a record of 32 bytes it is at index 32,
  // and a write that runs too far would change it.
  char* native = static_cast<char*>(heap.Take(type.NativeSize() + 1));
  native[type.NativeSize()] = 'x';
  WriteNative(type, &sent, native, heap);
  EXPECT_EQ(native[type.NativeSize()], 'x') << type.Name();
  ReadNative(type, &received, native);
  ExpectSame(type, &sent, &received);
}

struct Registered {
  explicit Registered(Trip trip) { Trips().push_back(trip); }
};

}  // namespace

// One more reading of the lists: each record registers its trip.
#include "engine/base/RecordNames.h"
#undef RECORD
#undef DERIVED_RECORD
#undef VALUE_RECORD
// Naming GoThereAndBack<Name> here is what instantiates the test for a record. The name is pasted
// into the variable, so a record listed twice would not compile.
#define RECORD(Name) static Registered trip##Name(&GoThereAndBack<Name>);
#define DERIVED_RECORD(Name, Base) RECORD(Name)
#define VALUE_RECORD(Name) RECORD(Name)
#include "abi/records/activity.inc"
#include "abi/records/appearance.inc"
#include "abi/records/battle.inc"
#include "abi/records/common.inc"
#include "abi/records/competition.inc"
#include "abi/records/family.inc"
#include "abi/records/familywar.inc"
#include "abi/records/growth.inc"
#include "abi/records/hero.inc"
#include "abi/records/item.inc"
#include "abi/records/lottery.inc"
#include "abi/records/minigame.inc"
#include "abi/records/player.inc"
#include "abi/records/pve.inc"
#include "abi/records/recharge.inc"
#include "abi/records/social.inc"

TEST(RecordLayout, AllRecordsGoToNativeMemoryAndBack) {
  // Without a lower bound, lists that had become empty would let the loop below pass with nothing
  // tested.
  EXPECT_GT(Trips().size(), 300u);
  for (Trip trip : Trips()) trip();
}

TEST(RecordLayout, FieldsLieWhereTheNativeLibraryHasThem) {
  using namespace GameClient;
  struct Place {
    const RecordType& type;
    const char* field;
    std::size_t offset;
  };
  const Place places[] = {
      {SUserPlayer::StaticType(), "create_time_", 12},
      {SUserPlayer::StaticType(), "money_", 40},
      {SCardData::StaticType(), "cardShortDesc_", 76},
      {SSceneNode::StaticType(), "force_id_", 8},
      {SSceneNode::StaticType(), "field_sid_", 12},
      {SSceneNode::StaticType(), "adjoins_", 16},
      {SPrayLotsRankInfo::StaticType(), "m_PlayerName", 8},
      {SPrayLotsRankInfo::StaticType(), "m_RankValue", 16},
      {tuhaoCatInfoAttr::StaticType(), "currReward", 36},
      {tuhaoCatInfoAttr::StaticType(), "firstReward", 48},
      {tuhaoCatInfoAttr::StaticType(), "fifthReward", 96},
      {SFarmPetData_Adapter::StaticType(), "begin_time", 12},
      {CTravelChinaItems::StaticType(), "desc_", 92},
      {SFamilyWar_LivenessTreasureConf::StaticType(), "tpReward", 4},
      {SStarPropEntity::StaticType(), "attr_interpolation_", 12},
      {WeaponQualityAttr::StaticType(), "m_attr_mode", 36},
  };
  for (const Place& place : places) {
    const Field* field = place.type.Find(place.field);
    // The test has to stop at an unknown name, because the next line subtracts pointers.
    ASSERT_TRUE(field) << place.field;
    // Find gives a pointer into the array of fields, so its distance from the start is the index
    // that NativeOffset wants.
    int index = static_cast<int>(field - place.type.Fields().data());
    EXPECT_EQ(place.type.NativeOffset(index), place.offset) << place.type.Name() << "." << place.field;
  }
  // With adjoins_ at 16, half of the 32 bytes are left for it and what follows it.
  EXPECT_EQ(SSceneNode::StaticType().NativeSize(), 32u);
  EXPECT_EQ(SWelfareLotteryActivityBaseData::StaticType().NativeSize(), 16u);
  EXPECT_EQ(PlayerReward::StaticType().NativeSize(), 12u);
}

TEST(RecordLayout, ReadsWhatOnlyTheNativeSideWrites) {
  char image[128] = {};
  image[0] = 1;  // degraded flags and the like: any value but 0 is true
  std::int32_t two = 2;
  const RecordType& type = GameClient::FamilyPray_Active::StaticType();
  // The last four bytes of the record get a 2, so a reader that took only 1 for true would fail
  // here.
  std::memcpy(image + type.NativeSize() - 4, &two, 4);
  auto pray = CopyNative<GameClient::FamilyPray_Active>(reinterpret_cast<Address>(image));
  EXPECT_TRUE(pray->dirty_);

  // A text in place may fill its place to the end.
  std::memset(image, 'n', sizeof image);
  auto attribute = CopyNative<GameClient::WeaponQualityAttr>(reinterpret_cast<Address>(image));
  // No zero ends the text, so only the length of its place can stop the reading: 32 characters,
  // though the image goes on with the same letter.
  EXPECT_EQ(attribute->m_attr_name.Size(), 32u);

  EXPECT_FALSE(CopyNative<GameClient::PlayerReward>(0));
}
