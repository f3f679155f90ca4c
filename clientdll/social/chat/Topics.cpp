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

// The longest word found, and how many there are.
std::pair<std::size_t, int> WordsFound(const Text& line, const TopicRow& topic) {
  std::pair<std::size_t, int> found = {0, 0};
  for (const Text& word : topic.words.Split(" / ")) {
    if (line.Contains(word)) found = {std::max(found.first, word.Size()), found.second + 1};
  }
  return found;
}

}  // namespace

std::optional<Reply> SpeakOfTopic(const Text& line, bool isAsked, std::set<Text>& said) {
  Ref<TopicRow> best;
  std::pair<std::size_t, int> most = {0, 0};
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    auto found = WordsFound(line, *topic);
    if (found <= most || said.contains(isAsked ? topic->asked : topic->polite)) continue;
    most = found;
    best = topic;
  }
  if (!best) return std::nullopt;
  Reply reply = isAsked ? Say(best->asked, best->askedPlain) : Say(best->polite, best->plain);
  said.insert(reply.thing);
  return reply;
}

std::optional<Reply> TellOfOneself(const Text& question) {
  auto clauses = ClausesOf(question);
  for (const Ref<LifeRow>& row : life.GetAll()) {
    if (HasSignIn(clauses, row->asked)) return Say(row->polite, row->plain);
  }
  return std::nullopt;
}

std::optional<Reply> RemarkAfter(const Text& question) {
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    if (question.EndsWith(topic->polite) || question.EndsWith(topic->plain)) return Say(topic->then, topic->thenPlain);
  }
  for (const Ref<RemarkRow>& row : remarks.GetAll()) {
    if (question.Contains(row->question)) return Say(row->polite, row->plain);
  }
  return std::nullopt;
}
