#include "clientdll/social/chat/Topics.h"

#include <algorithm>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Signs.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Topics.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Topics.inc"

namespace {

Table<TopicRow> topics("topics", {"words"});
Table<LifeRow> life("life", {"asked"});
Table<RemarkRow> remarks("remarks", {"question"});

Reply Say(const Text& polite, const Text& plain) {
  return {About::Script, polite, Reply::Usual, plain};
}

constexpr std::size_t faint = 1;

// "今日は部活なかった" and "部活休み" speak of what he did instead.
bool Has(const Text& line, const Text& word) {
  constexpr const char* missing[] = {"なかった", "がなかった", "はなかった", "休み",
                                     "が休み",   "は休み",     "お休み"};
  return line.Contains(word) &&
         std::ranges::none_of(missing, [&](auto after) { return line.Contains(Str(word, after)); });
}

// The longest word found, and how many there are. One that begins with ~ counts only where there is no other.
std::pair<std::size_t, int> WordsFound(const Text& line, const TopicRow& topic) {
  std::pair<std::size_t, int> found = {0, 0};
  for (const Text& word : topic.words.Split(" / ")) {
    bool isFaint = word.StartsWith("~");
    if (!Has(line, isFaint ? word.Sub(1) : word)) continue;
    found = {std::max(found.first, isFaint ? faint : word.Size()), found.second + 1};
  }
  return found;
}

Ref<TopicRow> TopicIn(const Text& line, bool isAsked, const std::set<Text>& said, std::size_t least) {
  Ref<TopicRow> best;
  std::pair<std::size_t, int> most = {0, 0};
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    auto found = WordsFound(line, *topic);
    bool isSaid = said.contains(isAsked ? topic->asked : topic->polite);
    if (found <= most || found.first < least || isSaid) continue;
    most = found;
    best = topic;
  }
  return best;
}

}  // namespace

std::optional<Reply> SpeakOfTopic(const Text& line, bool isAsked, std::set<Text>& said) {
  auto clauses = ClausesOf(line);
  Ref<TopicRow> topic = clauses.Count() ? TopicIn(clauses.Last(), isAsked, said, faint + 1) : nullptr;
  if (!topic) topic = TopicIn(line, isAsked, said, faint);
  if (!topic) return std::nullopt;
  Reply reply = isAsked ? Say(topic->asked, topic->askedPlain) : Say(topic->polite, topic->plain);
  said.insert(reply.thing);
  return reply;
}

std::optional<Reply> TellOfOneself(const Text& question) {
  auto clauses = ClausesOf(question);
  for (const Ref<LifeRow>& row : life.GetAll()) {
    if (HasSignIn(clauses, row->asked)) return Reply{About::Life, row->polite, Reply::Usual, row->plain};
  }
  return std::nullopt;
}

std::optional<Reply> RemarkAfter(const Text& said) {
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    if (said.EndsWith(topic->polite) || said.EndsWith(topic->plain))
      return Say(topic->then, topic->thenPlain);
  }
  if (!said.EndsWith("？")) return std::nullopt;
  for (const Ref<RemarkRow>& row : remarks.GetAll()) {
    if (said.Contains(row->question)) return Say(row->polite, row->plain);
  }
  return std::nullopt;
}

Text DetailAskedIn(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr const char* words[] = {"何", "なに", "なん", "どんな", "どの"};
  bool isMeant = IsAmong(ownLife, talk.reply.about) && IsAskedIn(heard, line) &&
                 heard.light.about != About::Why &&
                 std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
  return isMeant ? DetailOf(talk.answer, line) : Text("");
}
