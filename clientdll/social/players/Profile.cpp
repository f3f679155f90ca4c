/*
 * Fills the many differently named records that tell of a player from one common description. The
 * ProfileOf functions gather a Profile, either of the player from the game's state or of another
 * person, much of it worked out from that person's level. Describe then goes through the fields of
 * a record's type, looks each name up in the table that Names builds, and sets the field from the
 * text which the matching function returns. A new record needs no code here as long as its fields
 * bear names that the table knows.
 */
#include "clientdll/social/players/Profile.h"

#include <unordered_map>

#include "clientdll/appearance/artifact/Artifact.h"
#include "clientdll/appearance/titles/Titles.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"

namespace {

using Tell = Text (*)(const Profile& profile);

// What the fields of all these records hold, by their names.
const std::unordered_map<std::string_view, Tell>& Names() {
  // One piece of a profile, and the field names under which records hold it. The lambdas below
  // capture nothing, which lets them turn into plain Tell pointers.
  struct Meaning {
    Tell tell;
    std::vector<std::string_view> names;
  };
  static const Meaning meanings[] = {
      {[](const Profile& one) { return Str(one.id); },
       {"id_", "db_id_", "p_id_", "src_id_", "player_id_", "db_player_id", "db_player_id_", "player_db_id_",
        "friend_db_id_", "PlayerId"}},
      {[](const Profile& one) { return one.name; },
       {"name_", "Name_", "playerName_", "src_name_", "m_pName", "PlayerName"}},
      {[](const Profile& one) { return Str(one.profession); },
       {"prof_", "pro_id_", "prof_id_", "player_pro_", "player_pro_id", "player_pro_id_"}},
      {[](const Profile& one) { return Str(one.head); },
       {"head_id_", "head_icon_", "head_icon_id", "head_icon_id_", "headIcon_", "headIcon_id_",
        "src_head_icon_", "m_nHeadIcon", "HeadId"}},
      {[](const Profile& one) { return Str(one.level); },
       {"lev_", "level_", "src_level_", "player_level", "player_level_", "m_nPlayerLv", "Level"}},
      {[](const Profile& one) { return Str(one.vip); },
       {"vip_", "vip_level_", "src_vip_level_", "player_vip_level", "player_vip_level_", "m_nVip", "Vip"}},
      {[](const Profile& one) { return Str(one.power); },
       {"fight_", "fability_", "fightability_", "fight_ability_", "player_fight_", "com_fight_ability_",
        "m_fight", "Fight"}},
      {[](const Profile& one) { return Str(one.family); }, {"family_id", "family_id_"}},
      {[](const Profile& one) { return one.familyName; },
       {"familyName_", "FamilyName_", "family_name_", "unionName_"}},
      {[](const Profile& one) { return Str(one.attire.clothes); }, {"fashion_id_", "fashioId_"}},
      {[](const Profile& one) { return Str(one.attire.wings); }, {"wing_id_", "wingId_"}},
      {[](const Profile& one) { return Str(one.attire.hairPlan); }, {"hair_id_", "hair_plant_id_"}},
      {[](const Profile& one) { return Str(one.attire.hairColor); }, {"hair_color_", "custom_hair_color_"}},
      {[](const Profile& one) { return Str(one.attire.bodyPlan); }, {"body_id_", "body_plant_id_"}},
      {[](const Profile& one) { return Str(one.attire.bodyColor); }, {"body_color_", "custom_body_color_"}},
      {[](const Profile&) { return Text("1"); }, {"show_appearace_"}},
      {[](const Profile& one) { return Str(one.artifact); }, {"weapon_level_"}},
      {[](const Profile& one) { return Str(one.title); }, {"title_id_"}},
      {[](const Profile& one) { return Text(one.title ? "2" : "0"); }, {"show_title_"}},
      {[](const Profile& one) { return Str(one.pet.kind); }, {"pet_sid_"}},
      {[](const Profile& one) { return Str(one.pet.awakenings); }, {"pet_awaken_rank_"}},
  };
  // Built at the first call and kept until the program ends. The keys are views of string
  // literals, so they stay valid without being copied.
  static const auto* names = [] {
    auto* all = new std::unordered_map<std::string_view, Tell>;
    for (const Meaning& meaning : meanings) {
      // emplace keeps the first entry for a name, so a name listed under two meanings would keep
      // the earlier one.
      for (std::string_view name : meaning.names) all->emplace(name, meaning.tell);
    }
    return all;
  }();
  return *names;
}

}  // namespace

// The values follow the order of Profile's members, so a member added there needs its value at the
// same place in both lists. Without a family the id is 0, and the family's name is left empty.
Profile ProfileOf(Game& game) {
  auto player = game.Player();
  auto home = HomeOf(game);
  return {player->playerID_,
          player->playerName_,
          player->player_pro_id_,
          player->headIcon_id_,
          player->player_level_,
          player->player_vip_level_,
          PowerOfTeam(game),
          home->id,
          home->id ? home->name : Text(""),
          AttireOf(game),
          TitleOf(game),
          ArtifactOf(game),
          FollowerOf(game)};
}

// The level is worked out once, and attire, title, artifact and pet all follow from it. The pet
// also depends on the last three digits of the id: 12345 gives 345.
Profile ProfileOf(Game& game, const Person& person) {
  int level = LevelOf(game, person);
  return {person.id,
          person.name,
          person.profession,
          HeadOf(game, person),
          level,
          person.vip,
          PowerOf(game, person),
          FamilyOf(game, person),
          FamilyNameOf(game, person),
          AttireOf(person, level),
          TitleAt(level),
          ArtifactAt(level),
          FollowerAt(level, static_cast<int>(person.id % 1000))};
}

// An id that belongs to none of the other people is taken for the player's own.
Profile ProfileOf(Game& game, std::int64_t id) {
  Ref<Person> person = PersonOf(id);
  return person ? ProfileOf(game, *person) : ProfileOf(game);
}

// Fields whose names have no meaning here keep what they held, so callers can set those before or
// after.
void Describe(const Profile& profile, const RecordType& type, void* record) {
  for (const Field& field : type.Fields()) {
    auto meaning = Names().find(field.name);
    if (meaning != Names().end()) SetField(field, record, meaning->second(profile));
  }
}
