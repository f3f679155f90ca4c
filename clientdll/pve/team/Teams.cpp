// Teams: other players lead some, join the player's, ask and invite, and sometimes leave.
#include "clientdll/pve/team/Teams.h"

#include <algorithm>
#include <functional>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Rows.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pve/dungeon/Dungeons.h"
#include "clientdll/pve/team/ReadyCheck.h"
#include "clientdll/raise/Team.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/team/Teams.inc"

using namespace GameClient;

namespace {

// The first word of "team_auto_match": a player looking for a team, or a team looking for players.
enum Side { Alone = 0, Together = 1 };

constexpr int highestLevel = 60;
constexpr int stepsUntilMood = 60;
// Chances from 0 to 1. Leaving and inviting are drawn once in stepsUntilMood steps, applying once
// in five.
constexpr double leaves = 0.2, applies = 0.5, invites = 0.2;

Table<TeamGoal> goals("team-goals", {"id_"});

struct OtherTeam {
  int id = 0;
  std::vector<std::int64_t> members;  // the leader first
};

// A team of others has the number of who leads it, by which an old call still finds it.
int NumberOf(std::int64_t leader) {
  return static_cast<int>(leader);
}

// What happens now, which nobody keeps.
struct TeamLife : Shared {
  // Seconds until the next step, counted down by the elapsed time at every tick.
  double untilStep = secondsOfTeamStep;
  int steps = 0;
  std::vector<std::int64_t> invited;  // by the player; they answer one after the other
  bool callsAll = false;
  int joining = 0;  // another team, which has been asked
  bool looksAlone = false;
  std::vector<std::int64_t> inviting;  // the player, each of them once
  std::vector<OtherTeam> others;
  int alone = 0;  // of those around who stand in none of them
  Text look;      // of the player, as the team knows it
};

// The client whose teams are meant by the calls that carry only a team's number, such as
// getTeamPartner. It is 0 until SetGameWithTeams has been called.
int& Asker() {
  static int client = 0;
  return client;
}

// An id that belongs to none of the other players is taken for the player's own.
int LevelOf(Game& game, std::int64_t id) {
  Ref<Person> person = PersonOf(id);
  return person ? LevelOf(game, *person) : game.Player()->player_level_;
}

// Without a row for the teams in the table there is no limit.
bool IsOpen(Game& game) {
  Ref<SLimitSystemData> system = systems.Get(static_cast<int>(ELimitSystemType_Team));
  return !system || game.Player()->player_level_ >= system->limit_level_;
}

Ref<TeamGoal> FirstGoal() {
  return goals.GetAll()[0];
}

bool Has(const List<std::int64_t>& ids, std::int64_t id) {
  return ids.Contains(id);
}
bool Has(const std::vector<std::int64_t>& ids, std::int64_t id) {
  return std::ranges::find(ids, id) != ids.end();
}

// --- What the client is told.

Ref<KTeamInfo_Pack> Describe(Game& game, int id, std::int64_t leader, int members) {
  auto team = game.Of<Team>();
  auto info = New<KTeamInfo_Pack>();
  auto first = DescribeMember(game, leader, id);
  // The own number alone isn't enough, as the goal and levels of a team that was left stay in the
  // record. Other teams are shown with the first goal and its least level.
  bool isOwn = id == ownTeam && IsInTeam(game);
  info->id_ = id;
  info->scene_id_ = isOwn ? team->scene : FirstGoal()->id_;
  info->scene_type_ = ESceneType_Dungeon;
  info->leader_id_ = leader;
  info->leader_head_icon_ = first->head_icon_;
  info->leader_lev_ = first->lev_;
  info->leader_vip_ = first->vip_;
  info->leaderName_ = first->playerName_;
  info->partner_count_ = static_cast<std::uint8_t>(members);
  info->auto_match_ = isOwn && team->searches;
  info->min_lev_ = static_cast<std::uint8_t>(isOwn ? team->leastLevel : FirstGoal()->min_lev_);
  info->max_lev_ = static_cast<std::uint8_t>(isOwn ? team->mostLevel : highestLevel);
  return info;
}
Ref<KTeamInfo_Pack> DescribeTeam(Game& game) {
  auto team = game.Of<Team>();
  return Describe(game, ownTeam, team->leader, team->members.Count());
}

std::vector<Ref<KTeamPartner_Pack>> DescribeMembers(Game& game, const List<std::int64_t>& ids, int team) {
  std::vector<Ref<KTeamPartner_Pack>> all;
  for (std::int64_t id : ids) all.push_back(DescribeMember(game, id, team));
  return all;
}

void TellApplicants(Game& game) {
  // Applicants are described with team 0, so they get neither a leader's mark nor an answer to the
  // ready check.
  auto all = DescribeMembers(game, game.Of<Team>()->applicants, 0);
  Raise::handleTeamAppliersRsp(game.Client(), TeamResult::Done, static_cast<int>(all.size()), all);
}

// --- Coming and going.

void MakeTeam(Game& game, std::int64_t leader, const std::vector<std::int64_t>& members) {
  auto team = game.Of<Team>();
  team->id = ownTeam;
  team->scene = FirstGoal()->id_;
  team->leastLevel = FirstGoal()->min_lev_;
  team->mostLevel = highestLevel;
  team->searches = false;
  team->leader = leader;
  team->members.Clear(), team->applicants.Clear(), team->turnedAway.Clear();
  for (std::int64_t member : members) team->members.Add(member);
  // An open request to another team, or the search for one, ends here; otherwise it would still be
  // pending after this team is left.
  game.Of<TeamLife>()->joining = 0;
  game.Of<TeamLife>()->looksAlone = false;
  ForgetReadyCheck(game);
}

void Join(Game& game, std::int64_t who) {
  auto team = game.Of<Team>();
  // Somebody who was invited may have come in as an applicant meanwhile, or the last place may be
  // gone. Then nothing happens and the client hears nothing.
  if (team->members.Count() == membersOfTeam || Has(team->members, who)) return;
  team->members.Add(who);
  team->applicants.Remove(who);
  // Whoever is let in after all is no longer kept out of later searches.
  team->turnedAway.Remove(who);
  TellTeam(game, who);
  Greet(game, *PersonOf(who));
}

// For the other members; the player himself leaves by "team_leave". As he stays behind, the list
// isn't empty when a new leader is taken from its front.
void Remove(Game& game, std::int64_t who) {
  auto team = game.Of<Team>();
  // Called off while the one who goes is still a member, so the last word about the ready check
  // describes the whole team.
  CallOff(game, who);
  team->members.Remove(who);
  if (team->leader == who) team->leader = team->members[0];
  TellTeam(game, who, false);
}

void JoinOther(Game& game, const OtherTeam& other) {
  // The player goes to the end, since the first of the list is the leader.
  std::vector<std::int64_t> members = other.members;
  members.push_back(OwnId(game));
  MakeTeam(game, members[0], members);
  TellTeam(game, OwnId(game));
  Greet(game, *PersonOf(members[0]));
}

// Somebody who has no team yet and whom it suits: one of the player's companions, else anybody who is there.
// 0 for nobody.
std::int64_t FindFree(Game& game, const std::function<bool(const Person&)>& suits) {
  auto team = game.Of<Team>();
  std::vector<std::int64_t> free;
  auto all = People();
  // All of the companions are looked through, but those behind them only until one is found. So
  // the choice is by chance among the free companions, and if there are none it is the first other
  // who suits.
  for (int i = 0; i < all.Count() && (i < companions || free.empty()); ++i) {
    const Person& person = *all[i];
    bool isFree = !Has(team->members, person.id) && !Has(team->applicants, person.id);
    if (!HoursAway(game, person) && isFree && suits(person)) free.push_back(person.id);
  }
  return AnyOf(free);
}
std::int64_t FreeCompanion(Game& game) {
  return FindFree(game, [](const Person&) { return true; });
}
// Of a level that the team looks for, and nobody whom it didn't want.
std::int64_t FindMember(Game& game) {
  auto team = game.Of<Team>();
  return FindFree(game, [&](const Person& person) {
    int level = LevelOf(game, person);
    // Without this, somebody just rejected or kicked could come back with the next step.
    return level >= team->leastLevel && level <= team->mostLevel && !Has(team->turnedAway, person.id);
  });
}

// --- Teams of others: companions and whoever is about as strong.

void LookRound(Game& game) {
  constexpr int most = 8, farApart = 6;
  auto life = game.Of<TeamLife>();
  auto own = game.Of<Team>();
  life->others.clear();
  std::vector<std::int64_t> near;
  for (const Ref<Person>& person : People()) {
    int apart = std::abs(LevelOf(game, *person) - game.Player()->player_level_);
    bool isFree = !IsInTeam(game) || !Has(own->members, person->id);
    if (apart <= farApart && isFree && !HoursAway(game, *person)) near.push_back(person->id);
  }
  std::size_t i = 0;
  while (i < near.size() && life->others.size() < most) {
    OtherTeam team{NumberOf(near[i]), {near[i]}};
    ++i;
    // Teams have one and two members in turn: 20 suitable players fill the 8 teams with 12 of them
    // and leave 8 alone, while 7 give five teams and nobody is left.
    if (i < near.size() && life->others.size() % 2 != 0) team.members.push_back(near[i++]);
    life->others.push_back(team);
  }
  life->alone = static_cast<int>(near.size() - i);
}

// Looks only in the list of the last LookRound. The pointer goes into that list and must not be
// kept beyond the next one.
const OtherTeam* FindOther(Game& game, int id) {
  auto& others = game.Of<TeamLife>()->others;
  auto found = std::ranges::find(others, id, &OtherTeam::id);
  return found == others.end() ? nullptr : &*found;
}

Verb browse("team_browse_teams", [](Game& game, Words&) {
  LookRound(game);
  std::vector<Ref<KTeamInfo_Pack>> all;
  for (const OtherTeam& team : game.Of<TeamLife>()->others)
    all.push_back(Describe(game, team.id, team.members[0], static_cast<int>(team.members.size())));
  Raise::handleTeamBrowseTeamsRsp(game.Client(), TeamResult::Done, static_cast<int>(all.size()), all);
});

Verb join("team_join", [](Game& game, Words& words) {
  auto life = game.Of<TeamLife>();
  const OtherTeam* other = FindOther(game, words.Int());
  auto result = !other           ? TeamResult::NotFound
                : IsInTeam(game) ? TeamResult::Full
                : !IsOpen(game)  ? TeamResult::WrongLevel
                : life->joining  ? TeamResult::AskedBefore
                                 : TeamResult::Done;
  // Just noted here. The other team takes the player in at the next step of LiveAlone, and until
  // then a further request is answered with AskedBefore.
  if (result == TeamResult::Done) life->joining = other->id;
  Raise::handleTeamJoinRsp(game.Client(), result);
});

Verb acceptInvitation("team_accept_invite", [](Game& game, Words& words) {
  std::int64_t leader = words.Long();
  auto result = IsInTeam(game)                       ? TeamResult::Full
                : !PersonOf(leader) || !IsOpen(game) ? TeamResult::NotFound
                                                     : TeamResult::Done;
  // The 0 has no effect, as JoinOther reads only the members.
  if (result == TeamResult::Done) JoinOther(game, {0, {leader}});
  Raise::handleTeamAcceptInviteRsp(game.Client(), result);
});

Verb count(
    "team_fresh_matchinfo",
    [](Game& game, Words&) {
      auto life = game.Of<TeamLife>();
      // Counts what the last look found, so the numbers fit the list that the client may have
      // open; a new look is taken only if there is nothing to count.
      if (life->others.empty()) LookRound(game);
      Raise::handleTeamFreshMatchInfoRsp(game.Client(), TeamResult::Done,
                                         static_cast<int>(life->others.size()), life->alone);
    },
    false);

// --- The player's own.

// Who comes back to the game finds those who wait for an answer.
Verb tell("team_teaminfo", [](Game& game, Words&) {
  if (IsInTeam(game)) TellTeam(game);
  if (Leads(game) && game.Of<Team>()->applicants.Count()) TellApplicants(game);
});

Verb create("team_create", [](Game& game, Words&) {
  // Without the needed level the command is refused outright, whereas a player already in a team
  // gets an ordinary answer.
  if (!IsOpen(game)) Refuse();
  auto result = IsInTeam(game) ? TeamResult::InTeam : TeamResult::Done;
  if (result == TeamResult::Done) {
    MakeTeam(game, OwnId(game), {OwnId(game)});
    TellTeam(game, OwnId(game));
  }
  Raise::handleTeamCreateRsp(game.Client(), result);
});

Verb leave("team_leave", [](Game& game, Words&) {
  if (!IsInTeam(game)) return Raise::handleTeamLeaveRsp(game.Client(), TeamResult::NotFound);
  // Comes before the id is set to 0, since telling the client of a broken-off ready check still
  // needs the team.
  CallOff(game, OwnId(game));
  LeaveDungeon(game);
  game.Of<Team>()->id = 0;
  // Otherwise those invited into this team would join the next one that the player is in.
  game.Of<TeamLife>()->invited.clear();
  game.Of<TeamLife>()->callsAll = false;
  Raise::handleTeamLeaveRsp(game.Client(), TeamResult::Done);
});

// "team_auto_match SIDE ON SCENE LEAST MOST": the team's also sets its goal.
Verb match("team_auto_match", [](Game& game, Words& words) {
  // The words are read from left to right, so the order of these variables is the order of the
  // command.
  int side = words.Int(), on = words.Int(), scene = words.Int(), least = words.Int(), most = words.Int();
  auto team = game.Of<Team>();
  if (side == Alone) {
    // Turning the search on has no effect for somebody who already has a team or lacks the level.
    game.Of<TeamLife>()->looksAlone = on && !IsInTeam(game) && IsOpen(game);
  } else if (Leads(game) && goals.Get(scene)) {
    team->searches = on;
    team->scene = scene;
    team->leastLevel = std::clamp(least, 0, highestLevel);
    // The lower bound is the level just limited above, so the range can't be turned round: 20 and
    // 10 become 20 and 20, and 70 and 10 become 60 and 60.
    team->mostLevel = std::clamp(most, team->leastLevel, highestLevel);
    Raise::handleTeamMsg(game.Client(), TeamNews::Goal, TeamResult::Done, ownTeam, 0, 0, 0);
  }
  Raise::handleTeamAutoMatchRsp(game.Client(), TeamResult::Done, side, 0);
});

Verb invite("team_invite", [](Game& game, Words& words) {
  // The first word isn't used; all that follows names the person, which leaves room for spaces in
  // a name.
  words.Int();
  Ref<Person> person = PersonOf(words.Rest());
  if (person && HoursAway(game, *person)) Refuse(Str(person->name, "さんはいま不在です"));
  constexpr int tooFarAhead = 10;
  // Counts only upwards: at level 20 a player of 30 is refused and one of 29 is not, while a much
  // weaker one can be invited.
  if (person && LevelOf(game, person->id) - game.Player()->player_level_ >= tooFarAhead)
    Refuse(Str(person->name, "さんとはレベルが離れすぎています"));
  auto life = game.Of<TeamLife>();
  auto team = game.Of<Team>();
  auto result = !Leads(game) || !person                  ? TeamResult::NotFound
                : team->members.Count() == membersOfTeam ? TeamResult::Full
                : Has(team->members, person->id)         ? TeamResult::InTeam
                : Has(life->invited, person->id)         ? TeamResult::InvitedBefore
                                                         : TeamResult::Done;
  // The invited don't answer here; FillTeam takes them from the front of the list, one at a step.
  if (result == TeamResult::Done) life->invited.push_back(person->id);
  Raise::handleTeamInviteRsp(game.Client(), result);
});
Verb inviteAll("team_broadcast_invite", [](Game& game, Words&) {
  if (!Leads(game)) Refuse();
  // Stays on until LiveTogether finds the team full; meanwhile FillTeam brings somebody at each
  // step in which one suits.
  game.Of<TeamLife>()->callsAll = true;
  Raise::handleTeamBroadcastInviteRsp(game.Client(), TeamResult::Done);
});

Verb accept("team_join_accept", [](Game& game, Words& words) {
  std::int64_t who = words.Long();
  auto team = game.Of<Team>();
  // Whoever is no longer on the list of applicants can't be accepted, even if the client still
  // shows him.
  auto result = !Leads(game) || !Has(team->applicants, who) ? TeamResult::InTeam
                : team->members.Count() == membersOfTeam    ? TeamResult::Full
                                                            : TeamResult::Done;
  if (result == TeamResult::Done) Join(game, who);
  Raise::handleTeamJoinAcceptRsp(game.Client(), result, who);
});
Verb reject("team_reject_applier", [](Game& game, Words& words) {
  std::int64_t who = words.Long();
  // Only a real applicant is noted as turned away, but the client gets the same answer in either
  // case.
  if (game.Of<Team>()->applicants.Remove(who)) game.Of<Team>()->turnedAway.Add(who);
  Raise::handleTeamRejectApplierRsp(game.Client(), TeamResult::Done, who);
});
Verb rejectAll("team_clearApplies", [](Game& game, Words&) {
  auto team = game.Of<Team>();
  // Has to be copied over before the list is cleared, or the rejected would apply again.
  team->turnedAway.AddRange(team->applicants);
  team->applicants.Clear();
  Raise::handleTeamClearAppliesRsp(game.Client(), TeamResult::Done);
});

Verb changeLeader("team_change_leader", [](Game& game, Words& words) {
  std::int64_t who = words.Long();
  auto team = game.Of<Team>();
  auto result = Leads(game) && Has(team->members, who) ? TeamResult::Done : TeamResult::NotFound;
  if (result == TeamResult::Done) {
    // From here on Leads is false for the player if he gave the lead away, so the team fills by
    // itself and WaitForLeader decides when to ask for readiness.
    team->leader = who;
    team->searches = false;  // which the new one decides
    TellTeam(game);
  }
  Raise::handleTeamChangeLeaderRsp(game.Client(), result);
});
Verb kick("team_kick_partner", [](Game& game, Words& words) {
  std::int64_t who = words.Long();
  // The player can't kick himself, and nobody is sent away in the middle of a dungeon.
  bool may = Leads(game) && who != OwnId(game) && Has(game.Of<Team>()->members, who) && !IsInDungeon(game);
  if (may) {
    game.Of<Team>()->turnedAway.Add(who);
    Remove(game, who);
  }
  Raise::handleTeamKickPartnerRsp(game.Client(), may ? TeamResult::Done : TeamResult::NotFound);
});

// For setting a scene: "applicants 2" leads a team that so many want to join.
Verb lead("applicants", [](Game& game, Words& words) {
  MakeTeam(game, OwnId(game), {OwnId(game)});
  for (int i = words.Int(); i > 0; --i) {
    // FindMember passes over those already on the list, so nobody applies twice. If nobody suits,
    // there are fewer applicants than asked for.
    if (std::int64_t who = FindMember(game)) game.Of<Team>()->applicants.Add(who);
  }
  TellTeam(game, OwnId(game));
  TellApplicants(game);
});

// --- What the others do.

void LiveAlone(Game& game) {
  auto life = game.Of<TeamLife>();
  if (life->joining) {
    // The request is used up whether or not the team is still there. If a newer look no longer has
    // it, the player simply stays alone.
    const OtherTeam* other = FindOther(game, std::exchange(life->joining, 0));
    if (other) JoinOther(game, *other);
  } else if (life->looksAlone) {
    JoinOther(game, {0, {FreeCompanion(game)}});
  } else if (++life->steps % stepsUntilMood == 0 && RandomFloat(0, 1) < invites) {
    // Reached once in 60 steps and then with a chance of one in five, so about every 300 steps on
    // average. Those who invited before are left out.
    std::int64_t leader =
        FindFree(game, [&](const Person& person) { return !Has(life->inviting, person.id); });
    if (!leader) return;
    life->inviting.push_back(leader);
    Raise::handleTeamInvitePartner(game.Client(), Describe(game, NumberOf(leader), leader, 1));
  }
}

// At most one player comes or applies in a step. Invited ones go first; then the team takes
// members directly if it searches, calls all or is led by another. Only a leader who does none of
// this gets applicants to decide on.
void FillTeam(Game& game) {
  auto life = game.Of<TeamLife>();
  auto team = game.Of<Team>();
  if (!life->invited.empty()) {
    std::int64_t who = life->invited.front();
    // Taken off the list before joining, so someone whom Join doesn't let in doesn't hold up those
    // behind him.
    life->invited.erase(life->invited.begin());
    Join(game, who);
  } else if (team->searches || life->callsAll || !Leads(game)) {
    if (std::int64_t who = FindMember(game)) Join(game, who);
  } else if (life->steps % 5 == 0 && team->applicants.Count() < membersOfTeam &&
             RandomFloat(0, 1) < applies) {
    // Every fifth step with a chance of one half, and only while there are fewer applicants than a
    // team has members.
    std::int64_t who = FindMember(game);
    if (!who) return;
    team->applicants.Add(who);
    TellApplicants(game);
  }
}

std::int64_t AnyMate(Game& game) {
  // The player must be left out, because Remove is meant for the others.
  auto mates = game.Of<Team>()->members.FindAll([&](std::int64_t id) { return id != OwnId(game); });
  return AnyOf(mates);
}

void LiveTogether(Game& game) {
  auto life = game.Of<TeamLife>();
  auto team = game.Of<Team>();
  ++life->steps;
  // While a ready check or a search is under way nobody joins, applies or leaves of his own
  // accord, so the answers still fit the members.
  if (IsSettingOut(game)) return;
  if (team->members.Count() < membersOfTeam) {
    FillTeam(game);
  } else if (!Leads(game)) {
    WaitForLeader(game);
  } else if (life->steps % stepsUntilMood == 0 && RandomFloat(0, 1) < leaves) {
    // A member leaves only a full team that the player leads, and only while no ready check runs:
    // one chance in five every 60 steps.
    Remove(game, AnyMate(game));
  }
  // Looked at after the team was filled, so the call ends in the step that brings the last member.
  // A place that becomes free later isn't filled by the old call.
  if (team->members.Count() == membersOfTeam) life->callsAll = false;
}

During live(Moment::Tick, [](Game& game) {
  auto life = game.Of<TeamLife>();
  if ((life->untilStep -= game.Elapsed()) > 0) return;
  // Set anew rather than added to, so a long gap between two ticks leads to one step and not to
  // several at once.
  life->untilStep = secondsOfTeamStep;
  // In a dungeon the team's life stands still, and the steps aren't counted either.
  if (!game.IsOpen() || !IsOpen(game) || IsInDungeon(game)) return;
  IsInTeam(game) ? LiveTogether(game) : LiveAlone(game);
});

// What its members see of the player changes with him.
Text LookOf(Game& game) {
  // As text, all that the team sees of the player can be compared at once.
  return ToJson(Describe<KTeamPartner_Pack>(ProfileOf(game)));
}
Every compare(2, [](Game& game) {
  if (!IsInTeam(game)) return;
  Text look = LookOf(game);
  // The new look is stored even as it is compared, so a change is told once. TellTeam stores it
  // too, and what it has already sent isn't announced again here.
  if (!(std::exchange(game.Of<TeamLife>()->look, look) == look))
    Raise::handleTeamMsg(game.Client(), TeamNews::Members, TeamResult::Done, ownTeam, 0, 0, 0);
});

struct TeamView : Shared {
  // By team and index, so that showing one member doesn't touch the record of another.
  std::map<std::pair<int, int>, Place> members;
  Place info;
};

}  // namespace

void CallToTeam(Game& game) {
  if (!IsOpen(game) || IsInTeam(game)) return;
  // Looks afresh, so the team in the link is one that FindOther knows and "team_join" can reach.
  LookRound(game);
  auto& others = game.Of<TeamLife>()->others;
  if (others.empty()) return;
  const OtherTeam& team = AnyOf(others);
  Announce(game, EChatType_World,
           Str(PersonOf(team.members[0])->name, "さんの隊が仲間を探しています。[url=JoinTeam#", team.id,
               "][9cd8ff]加わる[-][/url]"));
}

bool IsInTeam(Game& game) {
  return game.Of<Team>()->id != 0;
}
bool Leads(Game& game) {
  return IsInTeam(game) && game.Of<Team>()->leader == OwnId(game);
}
std::int64_t OwnId(Game& game) {
  return getPlayerDBId(game.Client());
}

// As many opponents as a team has members, if there are enough players. They come from the other
// teams first, in order, even if the last team is split for it. What is still lacking is filled
// with anybody outside the player's team, and there the level no longer matters.
List<std::int64_t> FindOpponents(Game& game) {
  LookRound(game);
  auto opponents = List<std::int64_t>::New();
  for (const OtherTeam& other : game.Of<TeamLife>()->others) {
    for (std::int64_t member : other.members) {
      if (opponents.Count() < membersOfTeam) opponents.Add(member);
    }
  }
  for (const Ref<Person>& person : People()) {
    bool isFree = !Has(game.Of<Team>()->members, person->id) && !Has(opponents, person->id);
    if (isFree && opponents.Count() < membersOfTeam) opponents.Add(person->id);
  }
  return opponents;
}

std::vector<Ref<KTeamPartner_Pack>> DescribeMembers(Game& game) {
  return DescribeMembers(game, game.Of<Team>()->members, ownTeam);
}

int GameWithTeams() {
  return Asker();
}
void SetGameWithTeams(Game& game) {
  Asker() = game.Client();
}

Ref<KTeamPartner_Pack> DescribeMember(Game& game, std::int64_t id, int team) {
  auto member = Describe<KTeamPartner_Pack>(ProfileOf(game, id));
  member->team_id_ = team;
  member->online_flag_ = member->fight_flag_ = 1;
  // Only the player's own team has a leader's mark and answers to the ready check; members of
  // other teams are described without either.
  member->leader_flag_ = team == ownTeam && game.Of<Team>()->leader == id;
  if (team == ownTeam) member->ready_flag_ = AnswerOf(game, id);
  return member;
}

void TellTeam(Game& game, std::int64_t member, bool joined) {
  // Set before the client is told, because the calls by which it then reads the team, such as
  // getTeamPartner, don't say which client asks.
  SetGameWithTeams(game);
  // Keeps the regular comparison from reporting the same look once more.
  game.Of<TeamLife>()->look = LookOf(game);
  auto members = DescribeMembers(game);
  Raise::handleTeamTeamInfo(game.Client(), TeamResult::Done, DescribeTeam(game),
                            static_cast<int>(members.size()), members, member, joined);
}

// Opponents are counted under a number of their own, and any other number gives 0, as does the own
// one without a team.
int getTeamPartnerCount(int id) {
  return Ask(GameWithTeams(), [=](Game& game) -> int {
    return id == ownTeam && IsInTeam(game) ? game.Of<Team>()->members.Count()
           : id == opponentsTeam           ? OpponentsOf(game).Count()
                                           : 0;
  });
}
Address getTeamPartner(int id, int index) {
  return Ask(GameWithTeams(), [=](Game& game) -> Address {
    auto ids = id == ownTeam ? game.Of<Team>()->members : OpponentsOf(game);
    // An index out of range gives 0 instead of a record, for instance when the client still counts
    // a member who has left.
    if (index < 0 || index >= ids.Count()) return 0;
    return game.Of<TeamView>()->members[{id, index}].Show(DescribeMember(game, ids[index], id));
  });
}
Address getTeamInfo(int id) {
  return Ask(GameWithTeams(), [=](Game& game) -> Address {
    // Only the player's own team is described here; the others reach the client with the answer to
    // "team_browse_teams".
    if (id != ownTeam || !IsInTeam(game)) return 0;
    return game.Of<TeamView>()->info.Show(DescribeTeam(game));
  });
}
Address getTeamMatchCell(int id) {
  return goals.At(id);
}
