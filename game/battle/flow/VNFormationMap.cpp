/*
 * Keeps three sets of places, each by side and seat. The usual set comes from the code or from the
 * table, and ResetSpawnPosition derives the other two from it, so it has to run after each new
 * filling. SetSpawnPosition then writes single places over all three.
 */
#include "game/battle/flow/VNFormationMap.h"

#include "game/battle/flow/NumberRow.h"
#include "game/core/VornCore.h"

CLIENT_TABLE(VNFormationMap);

namespace {

constexpr int seatsInRow = 6;

std::vector<POSITION_IDX> AllSeats() {
  std::vector<POSITION_IDX> seats;
  for (auto first : {POSITION_IDX::FRONT1, POSITION_IDX::MID1, POSITION_IDX::BACK1}) {
    for (int i = 0; i < seatsInRow; ++i) seats.push_back(static_cast<POSITION_IDX>(ToInt(first) + i));
  }
  return seats;
}

// Seats 4 to 6 of a row are the places of 1 to 3.
VNFormationMap::Places UsualPlaces() {
  constexpr float columns[] = {-0.4f, 0, 0.4f}, rows[] = {0.67f, 1.2f, 6.2f};
  VNFormationMap::Places places = {{0, Map<int, Vec3>::New()}, {1, Map<int, Vec3>::New()}};
  for (auto seat : AllSeats()) {
    // The tens of a seat's number give the row, the ones its column. 15 is row 1 and column (5 -
    // 1) % 3 = 1, so it stands at x 0 and z 1.2, or -1.2 on side 0.
    int row = ToInt(seat) / 10, column = (ToInt(seat) % 10 - 1) % 3;
    places[0].Set(ToInt(seat), {columns[column], 0, -rows[row]});
    places[1].Set(ToInt(seat), {columns[column], 0, rows[row]});
  }
  return places;
}

}  // namespace

VNFormationMap::VNFormationMap() : m_spawnPositions(UsualPlaces()), m_allPosition(AllSeats()) {
  ResetSpawnPosition();
}

void VNFormationMap::SetMapCsv(List<Text> rows) {
  // A table with nothing but its heading leaves the built-in places.
  if (rows.Count() > 1) m_spawnPositions = {{0, Map<int, Vec3>::New()}, {1, Map<int, Vec3>::New()}};
  for (int i = 1; i < rows.Count(); ++i) {
    auto cells = NumberRow(rows[i], 5);
    if (cells.empty()) continue;
    // Rows for a side other than 0 or 1 are dropped.
    auto side = m_spawnPositions.Find(static_cast<int>(cells[3]));
    if (side) side.Set(static_cast<int>(cells[4]), {cells[0], cells[1], cells[2]});
  }
  ResetSpawnPosition();
}

VNFormationMap::Places VNFormationMap::Copy(const Places& places) {
  // The inner maps are copied too, or moving a boss's place would move the usual one.
  return {{0, places[0].Copy()}, {1, places[1].Copy()}};
}

void VNFormationMap::ResetSpawnPosition() {
  m_spawnOddPositions = Copy(m_spawnPositions);
  m_bossPositions = Copy(m_spawnPositions);
  // Who leads from behind stands before his tents, where one sees him.
  constexpr float farthest = -4.2f, aside = -2.3f;
  // Only side 0 changes: a back seat at z -6.2 comes forward to -4.2, one at -1.2 stays, and the
  // first seat goes from x -0.4 to -2.7.
  for (auto [seat, place] : m_bossPositions[0].Copy()) {
    bool isFirst = seat == ToInt(POSITION_IDX::FRONT1);
    m_bossPositions[0].Set(seat, {place.x + (isFirst ? aside : 0), place.y, std::max(place.z, farthest)});
  }
}

void VNFormationMap::SetSpawnPosition(const Places& spawnPositions, const Places& oddSpawnPositions,
                                      const Places& bossSpawnPositions) {
  auto take = [](const Places& from, const Places& to) {
    for (int side : {0, 1}) {
      for (auto [seat, place] : from[side]) to[side].Set(seat, place);
    }
  };
  take(spawnPositions, m_spawnPositions);
  take(oddSpawnPositions, m_spawnOddPositions);
  take(bossSpawnPositions, m_bossPositions);
}

int VNFormationTools::GetTeamIdx(int team) {
  return VornCore::InverseTeamPosition ? (team + 1) % 2 : team;
}
