// The family's log, and the board on which its members write.
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/raise/Common.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

// Counted down by each tick in talk, which calls WritePost and starts anew when it reaches zero.
struct BoardTimes : Shared {
  double untilPost = 150;  // seconds
};

Verb browseLog("familyBrowseLog", [](Game& game, Words& words) {
  constexpr int events = 1;
  // The first word is read and dropped, so that the next one is the kind of log. If that is
  // missing, the events are shown; any number but 1 asks for the gifts of today.
  words.Int();
  std::vector<Ref<SFamily_Log_Pack>> lines;
  bool isEvents = words.IntOr(events) == events;
  for (const Ref<FamilyNote>& note : isEvents ? HomeOf(game)->notes : GiftsOfToday(game)) {
    auto line = New<SFamily_Log_Pack>();
    line->save_time_ = note->time;
    line->template_ = note->kind;
    line->param1_ = NameNow(note->who);
    line->param2_ = note->what;
    line->param3_ = Str(note->howMuch);
    lines.push_back(line);
  }
  Raise::handleFamilyBrowseLogRsp(game.Client(), FamilyResult::Done, 1, static_cast<int>(lines.size()),
                                  lines);
});

// The client reads the board by its lines, without saying whose: it is always the one that it asked for last.
struct Line {
  // The post is shared with the family's list, but name, head, level and vip are those of the
  // moment when TellBoard ran. A post deleted since then keeps its line until the board is asked
  // for again, so indices do not shift in between.
  Ref<FamilyPost> post;
  Text name;
  int head = 0, level = 0, vip = 0;
};
std::vector<Line>& Lines() {
  static auto& lines = *new std::vector<Line>;
  return lines;
}
// The pointer leads into the list itself and holds until TellBoard next clears it, so it must not
// be stored.
const Line* LineAt(int index) {
  return index >= 0 && index < std::ssize(Lines()) ? &Lines()[index] : nullptr;
}

// The lines have to be complete before the client hears their number, because it then reads them
// by index from 0. A writer without a Person is taken to be the player.
void TellBoard(Game& game) {
  Lines().clear();
  auto player = game.Player();
  for (const Ref<FamilyPost>& post : HomeOf(game)->posts) {
    Ref<Person> writer = PersonOf(post->writer);
    Lines().push_back(
        writer ? Line{post, writer->name, HeadOf(game, *writer), LevelOf(game, *writer), writer->vip}
               : Line{post, player->playerName_, player->headIcon_id_, player->player_level_,
                      player->player_vip_level_});
  }
  Raise::handleRequestMsgBoardResp(game.Client(), static_cast<int>(Lines().size()));
}

// Appends, so the first post is the oldest, on which WritePost relies when it makes room. Numbers
// count up from lastGuid and are not used again after a deletion.
void Write(Game& game, std::int64_t writer, const Text& content) {
  auto home = HomeOf(game);
  auto post = New<FamilyPost>();
  post->guid = ++home->lastGuid;
  post->writer = writer;
  post->time = Seconds(game);
  post->content = content;
  home->posts.Add(post);
}

Verb messageBoardNews("familyRequestMsgBoardRed", [](Game& game, Words&) {
  Raise::handleRequestMsgBoardRedResp(game.Client(), HomeOf(game)->hasNews);
});
Verb messageBoard("familyRequestMsgBoard", [](Game& game, Words&) {
  HomeOf(game)->hasNews = false;
  TellBoard(game);
});

Verb addPost("familyAddMsgBoard", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  // Takes all remaining words, so a text may have spaces in it.
  Text content = words.Rest();
  // An id of 0 means no family, and a lower post number is a higher rank. A full board refuses the
  // player, whereas a mate's post in WritePost pushes out the first one.
  bool mayWrite = home->id && home->post <= getGlobalVar("GV_Family_MsgBoard_Auth") &&
                  home->posts.Count() < getGlobalVar("GV_Family_MsgBoard_Max");
  if (!mayWrite || content.IsEmpty()) Refuse();
  Write(game, game.Player()->playerID_, content);
  HaveFamilyReact(game, About::Noticed, "掲示板");
  Raise::handleAddMsgBoardResp(game.Client(), home->lastGuid);
});

Verb deletePost("familyDeleteMsgBoard", [](Game& game, Words& words) {
  int guid = words.Int();
  auto home = HomeOf(game);
  auto post = home->posts.Find([=](const Ref<FamilyPost>& one) { return one->guid == guid; });
  // The rank that allows writing also allows deleting, whoever wrote the post.
  if (!post || home->post > getGlobalVar("GV_Family_MsgBoard_Auth")) Refuse();
  home->posts.Remove(post);
});

// --- By themselves.

// Their mottos, and a piece of advice on a day without any other news.
void WritePost(Game& game) {
  auto home = HomeOf(game);
  auto present = MatesOf(game).FindAll([&](const Ref<Person>& person) { return !HoursAway(game, *person); });
  if (!present.Count()) return;
  const Person& writer = *AnyOf(present);
  auto isNew = [&](const Text& content) {
    auto isSame = [&](const Ref<FamilyPost>& post) { return post->content == content; };
    return !content.IsEmpty() && !home->posts.Find(isSame);
  };
  auto isOfToday = [&](const Ref<FamilyPost>& post) { return game.DayOf(post->time) == game.Today(); };
  Text content = writer.motto;
  // A motto that is on the board already gives way to advice, but not if something was posted
  // today: then content stays the old motto and the next line ends it. Empty texts never count as
  // new, and neither does advice that is still on the board.
  if (!isNew(content) && !home->posts.Find(isOfToday)) content = AdviceOf(game, writer);
  if (!isNew(content)) return;
  if (home->posts.Count() >= getGlobalVar("GV_Family_MsgBoard_Max")) home->posts.RemoveAt(0);
  Write(game, writer.id, content);
  home->hasNews = true;
  Raise::handleRequestMsgBoardRedResp(game.Client(), true);
}

During talk(Moment::Tick, [](Game& game) {
  constexpr double between = 150;
  auto times = game.Of<BoardTimes>();
  if ((times->untilPost -= game.Elapsed()) > 0) return;
  // Starts anew even if WritePost finds nobody present or nothing new to say; the next attempt is
  // then 150 seconds away.
  times->untilPost = between;
  WritePost(game);
});

}  // namespace

void FillBoard(Game& game) {
  constexpr std::int64_t apart = 7 * 3600;  // seconds
  constexpr int most = 3;                   // the others write by and by
  auto writers = MatesOf(game).FindAll([](const Ref<Person>& person) { return !person->motto.IsEmpty(); });
  // Counts down so that the oldest is written first. With three writers, the third one's motto is
  // 21 hours old, the second's 14 and the first's 7, which leaves the list in order of time.
  for (int left = std::min(writers.Count(), most); left > 0; --left) {
    const Person& writer = *writers[left - 1];
    Write(game, writer.id, writer.motto);
    // Write stamps the present time and appends, so the last post is the one to date back.
    HomeOf(game)->posts.Last()->time -= left * apart;
  }
}

int getMsgBoard(int idx, int& id, std::int64_t& time, std::int64_t& playerid, int& headid, int& headFrame,
                int& level, int& vip) {
  const Line* line = LineAt(idx);
  if (!line) return false;
  id = line->post->guid;
  time = line->post->time;
  playerid = line->post->writer;
  headid = line->head;
  headFrame = 0;
  level = line->level;
  vip = line->vip;
  return true;
}
// An index out of range gives an empty text rather than a null pointer.
const char* getMsgBoardPlayerContent(int idx) {
  const Line* line = LineAt(idx);
  return line ? line->post->content.CStr() : "";
}
const char* getMsgBoardPlayerName(int idx) {
  const Line* line = LineAt(idx);
  return line ? line->name.CStr() : "";
}
