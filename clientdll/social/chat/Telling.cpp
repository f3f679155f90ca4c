/*
 * Picks answers to talk of people and things out of two tables, whom for the people and told for
 * signs and answers. NoteWhom writes the person into the conversation, where AnswerTold and
 * ListenTo only read him, so it has to run on a line before they do. Both take the first row in
 * table order that fits and has an unsaid answer left. They read talk.said but add nothing to it:
 * whoever uses the answer has to note it there.
 */
#include "clientdll/social/chat/Telling.h"

#include <algorithm>

#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/social/chat/Care.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Topics.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Telling.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Telling.inc"

namespace {

Table<WhomRow> whom("whom", {"words"});
Table<ToldRow> told("told", {"of", "feeling", "signs"}, {NamesIn<Feeling>("feeling")});

// The one who is named first, by the longest of the words that stand there: "隣のばあさん" is no wife. Whom
// others call, as in 「お父さん、ありがとう」, isn't meant.
Ref<WhomRow> WhomIn(const Text& said) {
  // The cut drops 「 and the quoted words but leaves 」 standing, so what stands on either side
  // can't grow together into a new word.
  int from = said.Find("「"), to = said.Find("」");
  Text line = from >= 0 && to > from ? Str(said.Sub(0, from), said.Sub(to)) : said;
  Ref<WhomRow> found;
  std::pair<int, int> best;
  for (const Ref<WhomRow>& row : whom.GetAll()) {
    for (const Text& word : row->words.Split(" / ")) {
      int at = line.Find(word);
      // Places compare by start, then by length, negated so that the longer is smaller: 隣のばあさん at
      // {0, -18} wins over ばあさん at {6, -12}. These are bytes, three to a letter.
      std::pair<int, int> place = {at, -static_cast<int>(word.Size())};
      if (at < 0 || (found && place >= best)) continue;
      found = row;
      best = place;
    }
  }
  return found;
}

// A person is kept as the whole words cell of his row, so cells are compared here, not searched.
Ref<WhomRow> RowOf(const Text& words) {
  return whom.GetAll().Find([&](const Ref<WhomRow>& row) { return row->words == words; });
}

bool IsOf(const Ref<ToldRow>& row, const Ref<WhomRow>& one) {
  return row->of.IsEmpty() ||
         (one && row->of.Split(" ").FindIndex([&](const Text& kind) { return kind == one->kind; }) >= 0);
}

bool Fits(const ToldRow& row, const Text& sentence) {
  bool isSigned = HasSign(sentence, row.signs) || HasSign(InPlainSpeech(sentence), row.signs);
  return isSigned && (row.but.IsEmpty() || !HasSign(sentence, row.but));
}

// What follows "but" is what he means: "焦げてたけど、おいしかった".
Text BehindBut(const Text& sentence) {
  constexpr std::size_t least = 4 * 3;  // letters
  Text last = sentence;
  // Each cut works on what the one before left. が needs such an ending and a comma, since it also
  // marks who does something: 部長が、 isn't cut.
  for (const char* but : {"けど", "いが、", "じゃが、", "だが、", "すが、", "たが、", "るが、"}) {
    last = last.Split(but).Last();
  }
  for (const char* mark : {"ね、", "な、", "、"}) {
    if (last.StartsWith(mark)) last = last.Sub(static_cast<int>(Text(mark).Size()));
  }
  // うまいけどね leaves only ね, 3 bytes of the 12 needed, so the whole sentence is judged.
  return last.Size() < least ? sentence : last;
}

// A light answer has to be surer where the line has a grim word.
bool MayBeDanger(const Heard& heard, const Text& line) {
  constexpr double hardly = 0.05, faint = 0.12;
  return std::max(heard.grave.chance, heard.hint) > (IsGrim(line) ? hardly : faint);
}

bool SuitsTalk(const ToldRow& row, const Conversation& talk, const Heard& heard) {
  constexpr double faint = 0.2, little = 0.4, likely = 0.6;
  constexpr Feeling always[] = {Feeling::Plain, Feeling::Sorry, Feeling::Surely};
  if (std::ranges::count(always, row.feeling)) return true;
  if (row.feeling == Feeling::Moved) return talk.mood == Conversation::Light;
  // With grave 0.2 and sad 0.25, a Glad row bound to kinds of people passes, as 0.45 is under 0.6.
  // One for everybody fails at 0.4, and in Doubtful talk both fail.
  double hard = heard.grave.chance + heard.sad.chance, known = row.of.IsEmpty() ? little : likely;
  return hard < (talk.mood == Conversation::Doubtful ? faint : known);
}

// Its next answer that he hasn't given yet. He laughs differently about each line.
std::optional<Reply> Next(const ToldRow& row, const Ref<WhomRow>& one, const Text& line,
                          const std::set<Text>& said) {
  // Both cells are read at the same index, so they need equally many parts in the same order.
  auto polite = row.polite.Split(" / "), plain = row.plain.Split(" / ");
  // A funny line of 10 letters with 3 answers starts at 10 % 3 = 1, the second, then goes round.
  int count = polite.Count(), first = row.feeling == Feeling::Funny ? line.Size() / 3 % count : 0;
  for (int i = 0; i < count; ++i) {
    int next = (first + i) % count;
    Text answer = polite[next].Replace("{0}", one ? one->polite : Text(""));
    if (said.contains(answer)) continue;
    return Reply{About::Script, answer, Reply::Usual,
                 plain[next].Replace("{0}", one ? one->plain : Text(""))};
  }
  return std::nullopt;
}

}  // namespace

bool IsFunny(const Heard& heard, const Text& line) {
  constexpr double hardly = 0.05;
  double hard = std::max(heard.grave.chance + heard.sad.chance, heard.hint);
  bool isKnown = WhomIn(line) || NamesTopic(line);
  return IsLaughing(line) && isKnown && hard < hardly && !IsGrim(line);
}

bool TellsOfAnother(const Text& line) {
  Ref<WhomRow> one = WhomIn(line);
  if (!one || HasSign(one->kind, "pet / crop / flower")) return false;
  // WhomIn gives the row, not the word, so the words are looked for again. 部長が踊った counts, 部長と踊った
  // doesn't.
  for (const Text& word : one->words.Split(" / ")) {
    int at = line.Find(word);
    Text behind = at < 0 ? Text("") : line.Sub(at + static_cast<int>(word.Size()));
    if (at >= 0 && (HasSign(word, "が$ / は$ / も$") || HasSign(behind, "^が / ^は / ^も / ^の")))
      return true;
  }
  return false;
}

void NoteWhom(Conversation& talk, const Text& line) {
  constexpr const char* himself = "^私 / ^わたし / ^僕 / ^俺 / ^おれ / ^わし / ^自分 / ^うちは / あなた";
  constexpr const char* close = "young / partner / elder / kin / pet";  // of whom one goes on to speak
  constexpr int soon = 2;                                               // lines
  Ref<WhomRow> last = RowOf(talk.whom);
  // Each line that names nobody adds one to sinceWhom, so a second call for the same line would
  // age the person twice. At the third such line he is forgotten, and kinds outside close already
  // at the first.
  if (auto one = WhomIn(line)) {
    talk.whom = one->words;
    talk.sinceWhom = 0;
  } else if (++talk.sinceWhom > soon || HasSign(line, himself) || (last && !HasSign(last->kind, close))) {
    talk.whom = "";
  }
}

std::optional<Reply> AnswerTold(const Conversation& talk, const Heard& heard, const Text& line,
                                bool isAsked) {
  constexpr double surely = 0.9;
  constexpr About news[] = {About::Comfort, About::Faulty, About::Feast,  About::Hungry, About::Joy,
                            About::Lost,    About::Relief, About::Sleepy, About::Trouble};
  bool isFunny = IsFunny(heard, line);
  bool isPlainNews = !isFunny && IsAmong(news, heard.light.about) && heard.light.chance > surely;
  bool mayBeDanger = MayBeDanger(heard, line);
  // News known above 0.9 is left to others unless it may be a danger; then the loop goes on, with
  // Surely rows alone.
  if (DangerIn(line) || (isPlainNews && !mayBeDanger)) return std::nullopt;
  constexpr std::size_t some = 22 * 3;  // letters: who tells more speaks of something else
  // A person named in this line counts at any length, one carried over only up to 66 bytes.
  // Without him, rows bound to kinds can't fit.
  Ref<WhomRow> one = talk.sinceWhom && line.Size() > some ? nullptr : RowOf(talk.whom);
  auto sentences = SentencesOf(line);
  for (int i = sentences.Count() - 1; i >= 0; --i) {  // the last one counts, if anything is known of it
    Text sentence = BehindBut(sentences[i]);
    for (const Ref<ToldRow>& row : told.GetAll()) {
      if (row->feeling == Feeling::Listening || (mayBeDanger && row->feeling != Feeling::Surely)) continue;
      bool isMeant = row->feeling == Feeling::Anyhow || !isAsked;
      bool isLaughed = row->feeling != Feeling::Funny || isFunny;
      bool isFitting = isMeant && isLaughed && IsOf(row, one) && Fits(*row, sentence);
      if (!isFitting || !SuitsTalk(*row, talk, heard)) continue;
      // Where all answers of a row are said, the search goes on with later rows, then with earlier
      // sentences.
      if (auto answer = Next(*row, one, line, talk.said)) return answer;
    }
  }
  return std::nullopt;
}

std::optional<Reply> ListenTo(const Conversation& talk, const Text& line) {
  Ref<WhomRow> one = RowOf(talk.whom);
  // A person carried over from an earlier line isn't enough here: sinceWhom has to be 0.
  if (!one || talk.sinceWhom || IsOfPlay(line)) return std::nullopt;
  for (const Ref<ToldRow>& row : told.GetAll()) {
    bool isFitting = row->feeling == Feeling::Listening && IsOf(row, one) && Fits(*row, line);
    if (auto answer = isFitting ? Next(*row, one, line, talk.said) : std::nullopt) return answer;
  }
  return std::nullopt;
}
