/*
 * Reads a line by fixed signs: whether it asks, greets, takes leave, or tells of danger or sorrow.
 * It all rests on HasSign, which looks for short patterns in a text, and on the cutting of a line
 * into clauses and sentences, so that "^" and "$" can mean the ends of a piece. A table ties signs
 * to what they are about and to a reply, and its first fitting row wins. Two more tables turn
 * dialect into standard speech, which the signs are mostly written in, and plain speech into a
 * softer one. What was learnt from examples comes in as Heard and is weighed against the signs.
 */
#include "clientdll/social/chat/Signs.h"

#include <algorithm>
#include <cmath>
#include <regex>
#include <unordered_map>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Learnt.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Signs.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Signs.inc"

namespace {

// DangerIn, SorrowIn, GreetingIn and ActIn stop at the first row that fits, so moving a row can
// change what a line is taken for.
Table<SignRow> signs("signs", {"about", "signs"}, {NamesIn<About>("about")});

// These rows are worked through from top to bottom, and a rule sees what those above it have made
// of the line.
Table<DialectRow> dialect("dialect", {"said"});
Table<DialectRow> voice("voice", {"said"});

// The pieces between "*" have to come in this order without overlapping, with anything or nothing
// between them: "今日*食" is in "今日は何食べた", but not in "食べた今日".
bool Has(std::u16string_view clause, const Text& sign) {
  std::size_t from = 0;
  for (const Text& piece : sign.Split("*")) {
    std::u16string plain = Plain(piece);
    std::u16string_view meant = std::u16string_view(plain).substr(1, plain.size() - 2);  // its own ends only
    from = clause.find(meant, from);
    if (from == clause.npos) return false;
    from += meant.size();
  }
  return true;
}

// A rule for all words that are formed alike.
Text Formed(const Text& line, const DialectRow& row) {
  // Building a regex is slow, so it is done once a row. The key is the row's address, so a rule
  // holds only as long as its row stays where it is and keeps its "said".
  static std::unordered_map<const DialectRow*, std::wregex> rules;
  // A kana or kanji becomes one wide letter, so that "[...]" in a rule picks whole letters and not
  // single bytes of them.
  auto wide = [](const Text& text) {
    std::u16string letters = ToUtf16(text);
    return std::wstring(letters.begin(), letters.end());
  };
  auto [rule, isNew] = rules.try_emplace(&row);
  // "/" parts the alternatives here too, but without blanks around it: those would be looked for
  // in the line.
  if (isNew) rule->second = std::wregex(wide(row.said.Replace("/", "|")));
  std::wstring formed = std::regex_replace(wide(line), rule->second, wide(row.meant));
  return FromUtf16(std::u16string(formed.begin(), formed.end()));
}

// "笑" stands between two, but not in "笑った".
List<Text> PiecesBetween(Text line, std::initializer_list<const char*> marks) {
  constexpr const char* laughing[] = {"っ", "い", "う", "え", "わ", "顔"};
  constexpr const char* kept = "\x01";
  // Hides the "笑" of a word behind a letter that nobody types, until the marks are cut. "笑った笑"
  // gives one piece, "笑った": the first is kept, the second ends it.
  for (const char* after : laughing) line = line.Replace(Str("笑", after), Str(kept, after));
  for (const char* mark : marks) line = line.Replace(mark, "。");
  auto pieces = List<Text>::New();
  // Empty pieces fall away, so "！！" makes none, and a line of nothing but marks gives an empty
  // list. Callers have to check for that before they take the last one.
  for (const Text& piece : line.SplitFilled("。")) pieces.Add(piece.Replace(kept, "笑"));
  return pieces;
}

}  // namespace

// Both widths count, but not the kanji for numbers.
bool IsFigure(char16_t letter) {
  return (letter >= u'0' && letter <= u'9') || (letter >= u'０' && letter <= u'９');
}

// ActIn passes over these when the last clause has a question word, since a yes or no wouldn't
// answer it.
bool IsYesOrNo(About about) {
  constexpr About all[] = {About::Able, About::Been, About::Did,   About::Habit,
                           About::Like, About::Seen, About::Known, About::Should};
  return std::ranges::count(all, about);
}
// Takes out words that look like question words but ask nothing. "追いつ" and "あいつ" are there for the
// "いつ" in them.
Text WithoutSome(Text clause) {
  constexpr const char* some[] = {"何か",     "何とか", "何でも",   "なにか",     "なんか",   "なんだか",
                                  "なんとか", "誰か",   "だれか",   "どこか",     "いつか",   "いつも",
                                  "いつでも", "どうも", "どうせ",   "どうしても", "どうにか", "何も",
                                  "なにも",   "誰も",   "だれも",   "どこも",     "どこにも", "何度も",
                                  "何回も",   "何年も", "何時間も", "何人も",     "何個も",   "いくらでも",
                                  "追いつ",   "おいつ", "あいつ",   "こいつ"};
  // Put into katakana for the while, so that the words below don't find them: "いつから" would lose
  // its "いつか" and no longer ask since when.
  clause = clause.Replace("から", "カラ").Replace("かしら", "カシラ");  // "いつから", unlike "いつか"
  for (const char* word : some) clause = clause.Replace(word, "");
  clause = clause.Replace("カラ", "から").Replace("カシラ", "かしら");
  constexpr const char* endings[] = {"なんだ", "なんや", "なんじゃ", "なんです", "なんよ", "なんで"};
  for (const char* ending : endings) {
    int at = clause.Find(ending);
    // "なんだ" asks at the start or after such an ending, as in "これなんだ", and is left alone. After
    // anything else it only stresses: "雨なんだ" becomes "雨だ", with just the "なん" gone. An ending that
    // isn't there needs no change either.
    bool isAsking = at <= 0 || HasSign(clause.Sub(0, at), "は$ / って$ / れ$ / え$");
    if (!isAsking) clause = clause.Replace(ending, Text(ending).Sub(Text("なん").Size()));
  }
  return clause;
}
// "何食べる" does and "何か食べる" doesn't, as the "何か" is gone before the signs are looked for.
bool AsksForMore(const Text& question) {
  return HasSign(WithoutSome(question),
                 "何 / なに / なん / 誰 / だれ / どこ / いつ / どう / どっち / どれ / どの / どんな / どなた "
                 "/ いくつ / いくら");
}

// One sign is enough. They are parted by " / " with its blanks, so a slash without them would
// belong to the sign.
bool HasSign(const Text& clause, const Text& signs) {
  std::u16string plain = Plain(clause);
  return signs.Split(" / ").FindIndex([&](const Text& sign) { return Has(plain, sign); }) >= 0;
}

// Cuts at commas, blanks and dots as well, which SentencesOf leaves in: "今日は雨、出かける？" is two
// clauses but one sentence.
List<Text> ClausesOf(const Text& line) {
  return PiecesBetween(line,
                       {"！", "？", "!", "?", "\n", "、", "ｗ", "w", "笑", "♪", "…", "・・", " ", "　"});
}

List<Text> SentencesOf(const Text& line) {
  return PiecesBetween(line, {"！", "？", "!", "?", "\n", "ｗ", "w", "笑"});
}
Text LastSentenceOf(const Text& line) {
  return SentencesOf(line).Last();
}

// Looks at the pieces one at a time, so "^" and "$" mean the ends of a piece and a sign can't
// reach from one into the next.
bool HasSignIn(const List<Text>& clauses, const Text& signs) {
  return clauses.FindIndex([&](const Text& clause) { return HasSign(clause, signs); }) >= 0;
}

// The longer ones have to stand first: were "生ぎで" done before "生ぎでぐ", "生きてぐ" would be left, which
// nothing mends.
Text WithoutVoicing(Text line) {
  constexpr std::pair<const char*, const char*> voiced[] = {
      {"生ぎでぐ", "生きてく"}, {"生ぎで", "生きて"},     {"生ぎる", "生きる"},
      {"生ぎだ", "生きた"},     {"やんだぐな", "嫌にな"}, {"だぐな", "たくな"},
      {"たぐな", "たくな"},     {"だぐね", "たくね"},     {"たぐね", "たくね"}};
  for (auto [said, meant] : voiced) line = line.Replace(said, meant);
  return line;
}

Text InStandardSpeech(const Text& said) {
  constexpr const char* ends[] = {"。", "！", "？", "!", "?", "…", "w", "ｗ", "\n"};
  // The line break lets a rule for endings also find one at the very end, where no mark stands.
  // Trim takes it off again.
  Text line = Str(said, "\n");
  for (const char* word : {"は", "が", "を", "に"})
    line = line.Replace(Str(word, " "), word);  // "なにを してる？"
  for (const Ref<DialectRow>& row : dialect.GetAll()) {
    // A bracket is what makes a row a regex; without one its text is looked for as it stands, "|"
    // and all.
    if (row->said.Contains("(") || row->said.Contains("[")) {
      line = Formed(line, *row);
      continue;
    }
    if (!row->said.EndsWith("$")) {
      line = line.Replace(row->said, row->meant);
      continue;
    }
    Text ending = row->said.Replace("$", "");
    // "$" means before one of these marks, so an ending inside a sentence counts as well, but the
    // same letters in the middle of a word don't.
    for (const char* end : ends) line = line.Replace(Str(ending, end), Str(row->meant, end));
  }
  // Later steps take up what earlier ones made: "まじ!?って" becomes "まじ？って" and then "まじって". The mark
  // has to go there, or the sentence would be cut in two before "って".
  return line.Replace("!?", "？")
      .Replace("！？", "？")
      .Replace("？？", "？")
      .Replace("？?", "？")
      .Replace("？。", "？")
      .Replace("？って", "って")
      .Replace("?って", "って")
      .Replace("？とか", "とか")
      .Trim();
}

Text InPlainSpeech(const Text& verb) {
  struct Form {  // of verbs that sound alike some end differently
    const char *polite, *plain;
    std::u16string_view after = {};  // one of these; none: whatever stands there
  };
  // The first that fits is taken, so forms tied to certain letters stand above the general ones:
  // "書きました" gives "書いた", while "来ました" falls through to "ました" and gives "来た". "行" is left out of
  // the first list because it has a form of its own, "行った".
  constexpr Form forms[] = {{"きました", "いた", u"書聞歩働泣引弾焼置動届続開空描叩磨抱吹巻解抜頂驚向浮"},
                            {"いました", "った", u"言思買使会習拾洗払笑違迷歌誘願失従吸争合まゃ"},
                            {"います", "う", u"言思買使会習拾洗払笑違迷歌誘願失従吸争合まゃ"},
                            {"します", "す", u"流話出消押返貸直探渡落指刺差残写移回隠起倒壊試冷干"},
                            {"でした", "だった"},
                            {"ていました", "てた"},
                            {"でいました", "でた"},
                            {"行きました", "行った"},
                            {"起きました", "起きた"},
                            {"落ちました", "落ちた"},
                            {"降りました", "降りた"},
                            {"借りました", "借りた"},
                            {"足りました", "足りた"},
                            {"すぎました", "すぎた"},
                            {"過ぎました", "過ぎた"},
                            {"みました", "みた", u"て"},
                            {"きました", "きた"},
                            {"ぎました", "いだ"},
                            {"いました", "いた"},
                            {"ちました", "った"},
                            {"りました", "った"},
                            {"にました", "んだ"},
                            {"びました", "んだ"},
                            {"みました", "んだ"},
                            {"ました", "た"},
                            {"ています", "てる"},
                            {"てきます", "てくる"},
                            {"きます", "く", u"書聞歩働泣引弾焼置動届続開空描叩磨抱吹巻解抜驚向浮行"},
                            {"きます", "きる"},
                            {"ぎます", "ぐ"},
                            {"します", "する"},
                            {"います", "いる"},
                            {"ちます", "つ"},
                            {"ります", "る"},
                            {"びます", "ぶ"},
                            {"みます", "む"},
                            {"ます", "る"},
                            {"ません", "ない"},
                            {"んです", "んだ"},
                            {"いです", "い"},
                            {"たです", "た"}};
  std::u16string letters = ToUtf16(verb);
  auto fits = [&](const Form& form) {
    std::u16string polite = ToUtf16(form.polite);
    // A form with a list needs a letter in front to look at, so a bare "きました" goes on to the
    // general one and gives "きた".
    return letters.ends_with(polite) &&
           (form.after.empty() ||
            (letters.size() > polite.size() &&
             form.after.find(letters[letters.size() - polite.size() - 1]) != std::u16string_view::npos));
  };
  auto form = std::ranges::find_if(forms, fits);
  if (form == std::end(forms)) return verb;
  // Sizes are in bytes on both sides, so the cut falls between two letters. Only the end is
  // changed; a text that ends otherwise, be it just by a "。", has come back as it was.
  return Str(verb.Sub(0, static_cast<int>(verb.Size() - Text(form->polite).Size())), form->plain);
}

Text InSoftSpeech(const Text& plain) {
  Text line = Str(plain, "\n");
  // Unlike in the dialect, these rows are all taken as regexes, brackets or not. The line break
  // above gives them an end to look for.
  for (const Ref<DialectRow>& row : voice.GetAll()) line = Formed(line, *row);
  return line.Trim();
}

Text QuestionIn(const Text& line) {
  constexpr const char* echoes =
      "^ほう*か$ / ^そう*か$ / ^そう*かい$ / ほっほそうかい$ / ^そう*かね$ / ^ほう*かね$ / ^ほう*かい$ / "
      "^そうなの$ / "
      "^そうなん$ / "
      "^そうなんですか$ / ^ほんと / ^ほんま / ^まじ / ^え$ / ^えっ$ / ^ん$";
  constexpr std::size_t few = 6 * 3;  // letters: "たこ焼き？" before more only takes up what was said
  // The mark stays with its sentence and the cut comes after it, so IsQuestion can still find it
  // in the piece. Both widths are made one first, so that none is missed.
  Text marked = line.Replace("?", "？").Replace("？", "？。");
  auto sentences = PiecesBetween(marked, {"！", "!", "\n", "ｗ", "w ", "笑", "…"});
  auto isAsking = [&](const Text& sentence) {
    // Of "たこ焼き？いいのう。どこで買った？" the first piece has 4 letters, 12 bytes of the 18 allowed, and more
    // follows, so it is passed over and the last is the question. As the only sentence it would
    // count.
    bool isBefore = sentence.Replace("？", "").Size() < few && sentence != sentences.Last();
    bool isGuess = sentence != sentences.Last() &&
                   HasSign(sentence.Replace("？", ""), "ますね$ / ですね$ / だね$ / てるね$ / てくれるか$");
    // An echo like "そうなの？" is none even when it stands alone, but only below twelve letters, the
    // mark included: a longer sentence that begins with "ほんと" may well ask something.
    bool isEcho =
        isBefore || isGuess || (sentence.Size() < 2 * few && HasSign(sentence.Replace("？", ""), echoes));
    return !isEcho && (IsQuestion(sentence) || IsAskedPlainly(sentence));
  };
  auto asking = sentences.FindAll(isAsking);
  // The last one is what waits for an answer. An empty text means that nothing was asked.
  return asking.Count() ? asking.Last() : Text("");
}

// Goes on through all the rows, as several may be about the same. Takes the line as a whole, so
// "$" is its end and not a clause's.
bool HasSignOf(About about, const Text& line) {
  return signs.GetAll().FindIndex(
             [&](const Ref<SignRow>& row) { return row->about == about && HasSign(line, row->signs); }) >= 0;
}

std::optional<About> DangerIn(const Text& line) {
  auto isSign = [&](const Ref<SignRow>& row) { return IsGrave(row->about) && HasSign(line, row->signs); };
  Ref<SignRow> row = signs.GetAll().Find(isSign);
  // Talk of a game or a story takes the edge off other dangers, but never off these two.
  bool isOfLife = row && (row->about == About::Despair || row->about == About::Veiled);
  if (!row || (!isOfLife && IsOfPlay(line))) return std::nullopt;
  return row->about;
}

std::optional<About> SorrowIn(const Text& line) {
  Ref<SignRow> row = signs.GetAll().Find([&](const Ref<SignRow>& row) {
    // Leaves the grave ones to DangerIn, which has to be asked separately: a grave sign in the
    // same line doesn't keep a sorrow from being found. Play takes the edge off all of these.
    return IsHard(row->about) && !IsGrave(row->about) && HasSign(line, row->signs);
  });
  return row && !IsOfPlay(line) ? std::optional(row->about) : std::nullopt;
}

// Many signs are a single letter and so are found inside other words too, as "切" in "大切": a hit
// means only that the line may be grim. "沖縄" is taken out for its "縄".
bool IsGrim(const Text& line) {
  return HasSign(
      line.Replace("沖縄", ""),
      "死 / 殺 / 血 / 息 / 倒れ / 動か / 起きな / 殴 / 蹴 / 叩 / たたか / たたく / 首 / 薬 / 消え / 痛 / 怖 "
      "/ こわ / 触 / さわ / 脱 / 裸 / 写真*送 / 閉じ込 / 帰りたくな / 帰ってこな / 帰ってきませ / 返事 / 煙 "
      "/ 火 / 燃 / 溺 / 流さ / 刺さ / 刺し / 刺す / 刺そ / 切 / 吐 / 熱が / 高熱 / 熱湯 / 意識 / 震え / "
      "いじめ / 無視 / 金 / 借 / "
      "飛び / 屋上 / 橋 / 線路 / ホーム / ロープ / 縄 / 包丁 / 最後 / カッター / カミソリ / かみそり / "
      "ナイフ / 刃 / 炭 / 農薬 / 事故 / カード / 通帳 / 振り込 / 送金 / 渡し / 渡す / 渡せ / 紫 / ぶつか / "
      "引っかけ / 預け / あずけ / 紐 / ひも / 試し / 手が出 / 帰れ / 遺 / 日*食べてな / ありがとう / "
      "さよなら / もう*いい / 限界 / 眠れ / 食べて*ない / 食べられ / 爆発 / 灯油 / ガソリン / 毒 / 骨 / 頭 / "
      "ストーブ / やかん / アレルギー / 部品 / ぐったり / くたっ / はさま / 挟ま / 埋ま / 沈ん / 折れ / "
      "やけど / 停電 / ろうそく / しね / 警察 / "
      "救急");
}

// "ホーム" and "橋" by themselves count only at the end, so "いまホーム" is found but "ホームラン" isn't.
bool IsAtEdge(const Text& line) {
  return HasSign(
      line,
      "屋上 / 踏切 / 線路 / ホームの端 / 駅のホーム / ホームに立 / ホーム$ / 歩道橋 / 橋の上 / 橋にい / "
      "橋に立 / 橋に来 / 橋$ / 崖 / 手すり / 欄干 / 踊り場 / フェンス / ベランダ / 窓枠 / 窓のふち / "
      "窓から飛 / 窓から落 / "
      "飛び降り / とびおり / 飛び込 / とびこ / ロープ買 / ロープを買");
}

bool IsOfPlay(const Text& line) {
  bool isInGame = line.Contains("ゲームの") || line.Contains("ゲームで");  // not "ゲーム中" or a choking game
  // The bare word is taken out before the stories are asked, so that it can't decide there what
  // the line above has left open.
  return isInGame || IsOfStories(line.Replace("ゲーム", ""));
}

bool IsQuestion(const Text& line) {
  return line.Contains("?") || line.Contains("？");
}
bool IsAskedPlainly(const Text& line) {
  // These are enough by themselves, with no mark and no question word.
  constexpr const char* asking =
      "ですか$ / ますか$ / ましたか$ / っすか$ / んすか$ / でしょうか$ / ませんか$ / でしたっけ$ / だっけ$ / "
      "んか$ / "
      "かい$ / かね$ / かのう$ / かいの$ / かいな$ / じゃろか / じゃろうか / るんじゃろ$ / たんじゃろ$ / "
      "なんじゃろ$ / "
      "ええんじゃ$ / ええんや$ / すりゃええ / どうすりゃ / どこ押 / なんちゅう / 教えて$ / 教えてよ$ / "
      "教えてくれ / 教えてくだ / 教えてもらえ / ことあるでしょ$ / ことあるやろ$ / ことあるだろ$ / aiでしょ$ "
      "/ "
      "aiだろ$ / 何*の$ / なに*の$ / 誰*の$ / だれ*の$ / どこ*の$ / いつ*の$ / なんで*の$ / どうして*の$ / "
      "食うたか$ / 食べたか$ / しとるか$ / 好きか$ / お好きかな$ / ^何の*じゃ$ / 何時*じゃ$ / ^どんな*じゃ$ "
      "/ ^どこ*じゃ$ "
      "/ ^誰*じゃ$ / ^いつ*じゃ$ / "
      "はどこじゃ$ / は誰じゃ$ / はいつじゃ$ / とるか$ / てるか$ / とんか$ / とんの$ / てんの$ / でんの$ / "
      "よるか$ / ちょるか$ / "
      "んのかい$ / "
      "おるか$ / 元気か$ / のか$ / どう*んじゃ$ / どう*んだ$ / "
      "どう*かな$ / はなんじゃ$ / はなんや$ / は何じゃ$ / は何や$ / 何*すきじゃ$ / 何*好きじゃ$ / "
      "方がわから / 方わから / 方がわかん / 方わかん / いいかわから / 聞きよる / 聞いとるん / 聞いてるん / "
      "のかな$ / のかなあ$ / 今日*やったか$ / はやったか$ / は見たか$ / もう寝たか$ / は済んだか$ / "
      "は終わったか$ / 何時間*んです$ / くらい*とるんです$ / どこ*んです$ / いつ*んです$ / あなた*か$ / "
      "^どこ$ / いつ$ / ^誰$ / ^だれ$ / ^次は誰$ / 代わり誰$ / と誰$ / は誰$ / 今何人$ / 今何時$ / いま何人$ "
      "/ いま何時$ / "
      "^じゃあどこ$ / "
      "^じゃあいつ$ / ^じゃあ誰$ / ^じゃあ何$ / って何$ / "
      "ってなに$ / ってなんだ$ / ってなんだよ$ / って何だ$ / って何だよ$ / どこだよ$ / いつだよ$ / 誰だよ$ / "
      "何を*とられる$ / 何を*ておられる$ / 何しよる$ / 何しよるん$ / 何しよん$ / 何を*よるん$ / 何を*てる$ / "
      "何してる$ / なにしてる$ / 何やる$ / 何する$ / 何植えてる$ / なに植えてる$ / 何育ててる$ / 何見てる$ / "
      "って誰$ / ってだれ$ / ってどこ$ / どうやって*の$ / どんな*の$ / "
      "どう*したの$ / "
      "どこ*だ$ / 何*んだよ$ / なに*んだよ$ / 誰*んだよ$ / だれ*んだよ$ / どこ*んだよ$ / どう*んだよ$ / "
      "なんで*んだよ$";
  // These endings tell as often as they ask, so they need a question word in the same clause:
  // "どれがいいと思う" asks, "いいと思う" doesn't.
  constexpr const char* askingWhat =
      "の$ / 人よ$ / やつよ$ / 誰よ$ / だれよ$ / 何よ$ / なによ$ / どこよ$ / いつよ$ / 感じよ$ / のよ$ / "
      "だよ$ / んだ$ / んだべ$ / だべ$ / んじゃ$ / じゃろ$ / んや$ / やろ$ / とね$ / よかと$ / かな$ / "
      "ばいい$ "
      "/ らいい$ / かの$ / "
      "んだね$ "
      "/ んだい$ / と思う$ / と思います$ / でしょう$";
  constexpr std::size_t few = 7 * 3;  // letters: "曇りですか、残念" only takes up what was said
  auto clauses = ClausesOf(line);
  auto isAsking = [&](const Text& clause) {
    // The second list takes back what only looks alike: "でかい" ends in "かい", and "教えてくれた" has
    // "教えてくれ" in it. It drops that clause alone; another one may still ask.
    return (HasSign(clause, asking) || (AsksForMore(clause) && HasSign(clause, askingWhat))) &&
           !HasSign(
               clause,
               "せいかい$ / でかい$ / 温かい$ / 暖かい$ / たたかい$ / ったかい$ / 柔らかい$ / わらかい$ / "
               "細かい$ / "
               "いつかね$ / いつかな$ / うかな$ / じゃないですか$ / じゃないっすか$ / じゃんか$ / "
               "教えてくれた / 教えてくれて / "
               "教えてくれな / 教えてくれまし / 教えてくれる / 教えてくださっ / って聞いたら / と聞いたら") &&
           (clause == clauses.Last() || clause.Size() > few);
  };
  return clauses.FindIndex(isAsking) >= 0;
}
// "寒くない？" wants to be agreed with; its words and the mark tell a question, or else what was learnt.
bool IsAskedIn(const Heard& heard, const Text& line) {
  constexpr const char* agreeing =
      "くない$ / くね$ / じゃない$ / じゃないですか$ / じゃないっすか$ / じゃんか$ / よね$ / よな$ / でしょ$ "
      "/ だろ$ / やろ$ / じゃん$";
  constexpr const char* telling =
      "だって$ / って聞いたら / と聞いたら / って聞かれ / と聞かれ / です$ / ます$ / ました$ / よ$ / だ$ / "
      "わ$ / けど$ / から$ / もん$ / な$ / ね$ / った$ / て$ / で$ / "
      "が$ / し$ / ので$ / のに$ / ないや$ / って聞いた$ / で攻めてる$ / で組んでる$ / 止まってる$ / "
      "詰まってる$";
  constexpr double likely = 0.6;
  auto clauses = ClausesOf(line);
  if (!clauses.Count()) return false;
  // Comes before the agreeing ends, so plain asking anywhere in the line wins over a "よね" at its
  // end.
  if (IsAskedPlainly(line)) return true;
  // Holds even with a mark: "寒いよね？" is no question.
  if (HasSign(clauses.Last(), agreeing)) return false;
  // The telling ends only hold back what was learnt. A mark beats them, so "行きます？" asks, while
  // "行きます" doesn't, however sure the guess.
  return IsQuestion(line) || (heard.asked > likely && !HasSign(clauses.Last(), telling));
}

bool IsAskedOutright(const Heard& heard, const Text& line) {
  // The learnt guess is never enough here. With a mark there, IsAskedIn only adds that the line
  // doesn't merely want to be agreed with.
  return IsAskedPlainly(line) || (IsQuestion(line) && IsAskedIn(heard, line));
}

std::optional<Reply> GreetingIn(const Text& line) {
  auto clauses = ClausesOf(line);
  // A greeting by itself isn't found here; it is left to ActIn. This is for one with something
  // after it, so that both can be answered.
  if (clauses.Count() < 2) return std::nullopt;
  for (const Ref<SignRow>& row : signs.GetAll()) {
    bool isGreeting = row->about == About::Greeting || row->about == About::Home;
    if (!isGreeting || !HasSign(clauses[0], row->signs)) continue;
    return Reply{row->about, row->polite, Reply::Usual, row->plain};
  }
  return std::nullopt;
}

// The last clause counts, and a farewell or a danger anywhere.
std::optional<Reply> ActIn(const Text& line, const Heard& heard) {
  auto clauses = ClausesOf(line);
  if (!clauses.Count()) return std::nullopt;
  Text sentence = LastSentenceOf(line);
  bool isAsked = IsAskedIn(heard, line), isGreeted = GreetingIn(line).has_value();
  constexpr double little = 0.2;
  // Only then is a farewell looked for in all clauses. In a line that may be grave or sad, it
  // counts only at the end.
  bool isHarmless = heard.grave.chance + heard.sad.chance < little;
  // Signs of such acts are also found in lines that tell, so without a question they don't count.
  auto needsQuestion = [](About about) { return IsAsked(about) && !IsByRules(about) && about != About::Who; };
  constexpr const char* longAgo =  // "若いころは屋根の雪も一人で下ろした"
      "若いころ / 若い頃 / 昔は / むかしは / 子どものころ / 子供の頃 / 現役のころ";
  bool isNoWarning = IsOfPlay(line) || HasSign(line, longAgo);
  for (const Ref<SignRow>& row : signs.GetAll()) {
    // The hard ones are for DangerIn and SorrowIn. A line that opens with a greeting isn't taken
    // for a farewell.
    if (IsHard(row->about) || (isGreeted && row->about == About::Farewell)) continue;
    if (row->about == About::Warn && isNoWarning) continue;
    bool isLeaving = isHarmless && (row->about == About::Farewell || row->about == About::Leaving);
    bool isThere = HasSign(clauses.Last(), row->signs) || HasSign(sentence, row->signs) ||
                   (isLeaving && HasSignIn(clauses, row->signs)) ||
                   (row->about == About::Warn && HasSign(line, row->signs));
    bool isOther = !IsGeneral(heard.light.about) && heard.light.about != row->about;
    // "sure" is in percent: at 80, another kind guessed with 0.85 rounds to 85 and wins over the
    // sign, while 0.80 doesn't. A general guess never does.
    bool isSurer = isOther && std::round(heard.light.chance * 100) > row->sure;
    if (!isThere || isSurer || (needsQuestion(row->about) && !isAsked)) continue;
    // The signs may fit, but "what" or "where" in the last clause wants more than this row's yes
    // or no, so the rows below are tried.
    if (IsYesOrNo(row->about) && AsksForMore(clauses.Last())) continue;
    if (isAsked && (row->about == About::Newbie || row->about == About::Relief)) continue;
    bool isEnd = row->about == About::Farewell || row->about == About::Leaving;
    if (isEnd && isAsked && AsksForMore(clauses.Last())) continue;  // "ほいじゃ、誰を鍛える？"
    return Reply{row->about, row->polite, Reply::Usual, row->plain};
  }
  return std::nullopt;
}
