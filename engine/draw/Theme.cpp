/*
 * Makes pictures out of names: a text is exchanged for its meaning, if it has one, LookOf picks a
 * Look by its words and the rough size of its place, and Draw hands the look's painter to Sheet.
 * In the tables as in LookOf the first fit wins, so their order is part of the result. Theme::Find
 * keeps pictures by text and Room; meanings must be given to Theme::Names before a text is first
 * asked for, as a kept picture doesn't follow a later one. LooksPressable and IsSign ask the same
 * LookOf, so that they agree with what is shown.
 */
#include "engine/draw/Theme.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <unordered_map>

#include "engine/draw/Font.h"
#include "engine/draw/Ink.h"
#include "engine/draw/Looks.h"
#include "engine/draw/Portrait.h"
#include "engine/draw/Sheet.h"
#include "engine/draw/Things.h"
#include "engine/draw/Zodiac.h"

using namespace Shapes;

namespace {

// A row of a table that closes with an empty row: its null words are the end mark, and the null
// painter beside them is what Find gives for a name that fits nothing.
struct Icon {
  const char* words;
  PaintedThing* paint;
};
// Nothing but the empty row stops the search, so a table without one would be read past its end.
PaintedThing* Find(const Icon* icons, const LookName& name) {
  while (icons->words && !name.Has(icons->words)) ++icons;
  return icons->paint;
}

// Those that call are red; grey ones say that nothing is left to do.
constexpr struct Seal {
  const char* words;
  char32_t letter;
  bool calls;
} kSeals[] = {
    {"notcomplete weidacheng nothave", U'未', false},
    {"complete finish yilingqu received applied", U'済', false},
    {"over soldout sellout", U'完', false},
    {"win victory success succeed congratulations", U'勝', true},
    {"lose fail failed defeat", U'敗', false},
    {"new biaoqiannew", U'新', true},
    {"hot", U'旬', true},
    {"full max", U'満', false},
    {"self", U'自', true},
};
// A name with both "new" and "hot" shows 新, whose row stands higher. Null means that there is no
// seal, which LookOf tests before it chooses PaintSeal.
const Seal* SealOf(const LookName& name) {
  for (const Seal& seal : kSeals) {
    if (name.Has(seal.words)) return &seal;
  }
  return nullptr;
}

void PaintSeal(Canvas& canvas, const LookName& name) {
  // No test for null: LookOf chooses this painter just where SealOf found a row, and Draw gives
  // the painter the same text again.
  const Seal& seal = *SealOf(name);
  Color stone = Rgb(seal.calls ? 0xd04430 : 0x5c606c), line = Rgb(seal.calls ? 0xffdc9c : 0xd0cabc);
  Hemmed(canvas, Box(canvas.GetArea(3), 6), stone, Toned(stone, 0.8f), line, 2);
  canvas.Write(seal.letter, canvas.GetSize() * 0.5f, 38, line, line, 1);
}

// Numbers of fights and counters: one sign, as most are shown, or several.
std::string DigitsOf(const LookName& name) {
  // A view into the name's own text; what is returned is a copy and may outlive the name.
  std::string_view text = name.text;
  bool counts = name.Has("fight baoji shuzi num number digit integral sequence txt vip x");
  if (counts && name.Has("add")) return "+";
  // Where the run of digits and signs at the end begins: in "num12" the last other character is at
  // 2, so it begins at 3. If there is no other character, npos + 1 wraps to 0 and the whole text
  // is the run.
  std::size_t from = text.find_last_not_of("0123456789+-") + 1;
  // A single character needs none of the words: "7" gives "7", while "a" gives nothing, which
  // LookOf takes as no number. A name like "gem12" gives nothing either, so that its number
  // doesn't hide the gem.
  return std::string(counts || text.size() == 1 ? text.substr(from) : "");
}

void PaintDigits(Canvas& canvas, const LookName& name) {
  Vec2 at = {15, canvas.GetSize().y / 2};  // so close that several pictures make one number
  bool isBlow = name.Has("hit loss"), isCritical = name.Has("baoji");
  Color high = Rgb(isBlow || isCritical ? 0xffffff : 0xfff6c8), rim = Rgb(isCritical ? 0x8c0c10 : kInk);
  // The order decides between several words: with both "heal" and "baoji" the lower colour is the
  // green one, though the rim and the upper colour stay those of "baoji".
  Color low = name.Has("heal")   ? Rgb(0x4cc858)
              : name.Has("loss") ? Rgb(0xf04020)
              : isCritical       ? Rgb(0xffe038)
              : isBlow           ? Rgb(0xfff0c8)
                                 : Rgb(0xf0a028);
  for (char digit : DigitsOf(name)) {
    // The wide stroke comes first and the narrow one over it, so that what sticks out is the rim;
    // the other way round it would cover the sign.
    canvas.Write(digit, at, 42, rim, rim, isBlow || isCritical ? 5 : 4);
    canvas.Write(digit, at, 42, high, low, isBlow || isCritical ? 1.8f : 1);
    // LookOf reckons the width of the picture with the same 25; the two have to change together.
    at.x += 25;
  }
}

// Captions that come as pictures.
bool IsHeading(const LookName& name) {
  return name.text.StartsWith("==");
}
std::u32string CaptionOf(const LookName& name) {
  // Tested before the single sign, since "==Shop" starts with "=" too and would keep one of them.
  if (IsHeading(name)) return Font::CodesOf(name.text.View().substr(2));
  if (name.text.StartsWith("=")) return Font::CodesOf(name.text.View().substr(1));
  return {};
}

float WidthOf(char32_t letter) {
  // Fixed widths, not the font's own: 27 for ASCII, for all else the 44 that WriteCaption writes
  // at. LookOf measures and WriteCaption places the letters with the same numbers, so the picture
  // is wide enough for the row.
  return letter < 128 ? 27 : 44;
}
float WidthOf(std::u32string_view caption) {
  // Two ASCII letters and a Chinese one make 27 + 27 + 44 = 98. An empty caption makes 0, by which
  // LookOf knows that the name isn't one.
  return std::accumulate(caption.begin(), caption.end(), 0.f,
                         [](float width, char32_t letter) { return width + WidthOf(letter); });
}

// A heading looks as labels do that are one; the others celebrate, those that stand large with a brush.
void WriteCaption(Canvas& canvas, const LookName& name, bool brush) {
  struct {
    Color outline, top, bottom;
    float width;
  } ink = {Rgb(0x5a1408), Rgb(0xfff6c8), Rgb(0xffb838), 3};
  float fatter = brush ? 1.5f : 0;  // else a brush's hairlines are lost
  if (IsHeading(name)) ink = {Rgb(kInk), Rgb(0xffe6a8), Rgb(0xffe6a8), 2};
  std::u32string text = CaptionOf(name);
  Vec2 at = canvas.GetSize() * 0.5f;
  // Half the text to the left of the middle: 98 of text in a picture of 240 begin at 120 - 49 =
  // 71.
  at.x -= WidthOf(text) / 2;
  for (char32_t letter : text) {
    Vec2 middle = {at.x + WidthOf(letter) / 2, at.y};
    // Both strokes grow by the same amount for a brush: 4.5 below and 1.5 above leave the rim of 3
    // that there is without it.
    canvas.Write(letter, middle, 44, ink.outline, ink.outline, ink.width + fatter, brush);
    canvas.Write(letter, middle, 44, ink.top, ink.bottom, fatter, brush);
    at.x += WidthOf(letter);
  }
}

void PaintCaption(Canvas& canvas, const LookName& name) {
  WriteCaption(canvas, name, false);
}
void PaintLargeCaption(Canvas& canvas, const LookName& name) {
  // The font may answer with another pen than the brush, and then the caption is written without
  // one. Cutting off the first character needs a text that isn't empty; LookOf sees to that, as it
  // chooses this painter for texts that start with "=".
  auto pen = Font::PenFor(name.text.View().substr(1), Font::Pen::Brush);
  WriteCaption(canvas, name, !IsHeading(name) && pen == Font::Pen::Brush);
}

// Light behind something precious.
void PaintShine(Canvas& canvas, const LookName& name) {
  Vec2 centre = canvas.GetSize() * 0.5f;
  Color light = name.Has("white") ? Rgb(0xffffff, 0.75f) : Rgb(0xffd860, 0.75f);
  canvas.Shade(Circle(centre, centre.x * 0.2f), light, centre.x * 0.75f);
}

// Mind the place of a new row: a name with both "sword" and "dragon" shows swords, because that
// row stands higher. LookOf also asks this table whether a button in a square place becomes an
// icon, so a new word can change buttons too.
constexpr Icon kIcons[] = {
    {"familycoin", PaintCoinString},
    {"coins coinheap", PaintCoins},
    {"robe", PaintRobe},
    {"robes", PaintFoldedRobes},
    {"gempouch", PaintGemPouch},
    {"ticket", PaintTicket},
    {"armour", PaintArmour},
    {"wing feather", PaintWings},
    {"pearl", PaintPearl},
    {"token", PaintTally},
    {"fragment", PaintShard},
    {"runebox", PaintRuneBox},
    {"pill petpill", PaintPills},
    {"stone", PaintRock},
    {"skyiron", PaintStarIron},
    {"lump treasuregold treasuresilver", PaintIngot},
    {"petsoul", PaintSoul},
    {"chest", PaintChest},
    {"key", PaintKey},
    {"coin money gold copper silver", PaintCoin},
    {"diamond gem jewel yuanbao", PaintGem},
    {"bun food", PaintBowl},
    {"vit power energy stamina thunder", PaintFlash},
    {"pet animal", PaintPaw},
    {"powder", PaintPowder},
    {"cinnabar", PaintSealPaste},
    {"exp experience", PaintSlips},
    {"fashionable lottery", PaintTicket},
    {"lock", PaintLock},
    {"finger", PaintHand},
    {"unlock", PaintLock},
    {"treasure", PaintChest},
    {"pouch backpack", PaintPouch},
    {"boxiron boxchoice boxstart soulbox", PaintChest},
    {"gift reward present box bag", PaintGift},
    {"corner debris", PaintShard},
    {"spear pierce", PaintSpears},
    {"axe", PaintAxe},
    {"fist", PaintFist},
    {"eye", PaintEye},
    {"eagle", PaintEagle},
    {"ox", PaintWoodenOx},
    {"flower", PaintBlossom},
    {"moon", PaintMoon},
    {"meteor", PaintMeteor},
    {"stun", PaintState},
    {"inspire", PaintState},
    {"crack", PaintState},
    {"slow", PaintState},
    {"timid", PaintState},
    {"wit", PaintFeatherFan},
    {"regrow", PaintState},
    {"confuse", PaintState},
    {"bleed", PaintWater},
    {"nocure", PaintState},
    {"sealed", PaintState},
    {"counter", PaintSwords},
    {"mirror", PaintMirror},
    {"fire burn", PaintFire},
    {"wind", PaintLeaf},
    {"water", PaintWater},
    {"magic", PaintCharm},
    {"staff", PaintStaff},
    {"sword weapon fight battle attack atk pve", PaintSwords},
    {"knife blade", PaintKnife},
    {"shield guard armor defend defence defense def tank", PaintShield},
    {"bow arrow", PaintBow},
    {"dart", PaintDart},
    {"mountain", PaintMountain},  // else its first letters mount a horse
    {"saddle", PaintSaddle},
    {"horse mount ride", PaintHorse},
    {"dragon", PaintDragon},
    {"tiger", PaintTiger},
    {"cat", PaintLuckyCat},
    {"phoenix", PaintPhoenix},
    {"qilin", PaintQilin},
    {"turtle", PaintTurtle},
    {"lion", PaintLion},
    {"fox", PaintFox},
    {"wolf", PaintWolf},
    {"rabbit", PaintRabbit},
    {"panda", PaintPanda},
    {"crane", PaintCrane},
    {"paw", PaintPaw},
    {"brush", PaintBrush},
    {"lantern", PaintLantern},
    {"fish", PaintFish},
    {"carp koi", PaintFish},
    {"shrimp", PaintShrimp},
    {"puffer", PaintPuffer},
    {"octopus", PaintOctopus},
    {"rod", PaintRod},
    {"wood", PaintLog},
    {"bottle", PaintGourd},
    {"crown king rank vip", PaintCrown},
    {"book", PaintBook},
    {"scroll task quest notice", PaintScroll},
    {"castle city family guild tower", PaintTower},
    {"mail email letter", PaintLetter},
    {"chat talk speak say", PaintSpeech},
    {"friend member team", PaintPeople},
    {"setting option config", PaintGear},
    {"shop store mall", PaintShop},
    {"search find look", PaintLens},
    {"map world adventure", PaintMap},
    {"mine dig", PaintPick},
    {"mogu mushroom", PaintMushroom},
    {"kuangshi crystal", PaintCrystal},
    {"farm seed plant", PaintSeedling},
    {"harvest wheat", PaintWheat},
    {"cotton", PaintCotton},
    {"herb", PaintHerb},
    {"gourd", PaintGourd},
    {"manure bucket", PaintBucket},
    {"thief", PaintRaccoon},
    {"egg", PaintEgg},
    {"hp heart love", PaintHeart},
    {"dead death skull kill", PaintSkull},
    {"time clock timer speed", PaintHourglass},
    {"flag camp", PaintFlag},
    {"trophy pvp arena champion", PaintTrophy},
    {"hammer forge strengthen intensify", PaintHammer},
    {"fashion clothes suit dress", PaintRobe},
    {"shoe boot boots", PaintBoot},
    {"hat helmet", PaintHelmet},
    {"thread", PaintThread},
    {"needle", PaintNeedle},
    {"dye", PaintPowder},
    {"ring necklace pendant", PaintPendant},
    {"belt", PaintBelt},
    {"awake", PaintBigStar},
    {"rune", PaintRune},
    {"soul", PaintRock},
    {"voice speaker horn", PaintGong},
    {"music sound", PaintFlute},
    {"calendar sign day", PaintCalendar},
    {"wine drink", PaintWine},
    {"tea", PaintTea},
    {"cup", PaintCup},
    {"drum", PaintDrum},
    {"fan", PaintFeatherFan},
    {"bell", PaintBell},
    {"red packet hongbao", PaintRedPacket},
    {"house home lobby", PaintHall},
    {"tree wish", PaintWishes},
    {"dice", PaintDie},
    {"reels", PaintReels},
    {"medal honor honour badge credit", PaintBadge},
    {"target", PaintTarget},
    {"chain", PaintChain},
    {"compass", PaintCompass},
    {"demon", PaintDemonMask},
    {"dance", PaintFeatherFan},
    {"blood", PaintWater},
    {"ice", PaintSnow},
    {"night", PaintMoon},
    {"flame", PaintFire},
    {"unique", PaintBook},
    {"butterfly", PaintButterfly},
    {"blossom", PaintBlossom},
    {"river", PaintWaves},
    {"ship", PaintJunk},
    {"volcano", PaintMountain},
    {"rain", PaintRain},
    {"sun", PaintSun},
    {"skill", PaintBurst},
    {"expedition", PaintTower},
    {},
};

void PaintIcon(Canvas& canvas, const LookName& name) {
  // The search finds a row again, as LookOf chose this painter after finding one for the same
  // name.
  PaintThing(canvas, Find(kIcons, name), canvas.GetSize() * 0.5f, 60, name);
}

// For names that say nothing.
constexpr PaintedThing* kOthers[] = {
    PaintSwords,   PaintKnife,     PaintShield,   PaintBow,        PaintHorse,   PaintDragon,    PaintTiger,
    PaintLantern,  PaintFish,      PaintGem,      PaintCrown,      PaintScroll,  PaintTower,     PaintWine,
    PaintTea,      PaintBowl,      PaintBell,     PaintFeatherFan, PaintWishes,  PaintRedPacket, PaintRune,
    PaintPendant,  PaintWings,     PaintEagle,    PaintTurtle,     PaintFox,     PaintWolf,      PaintQilin,
    PaintPanda,    PaintAxe,       PaintHammer,   PaintKey,        PaintCompass, PaintBlossom,   PaintWheat,
    PaintMushroom, PaintFire,      PaintWater,    PaintFlash,      PaintMoon,    PaintBigStar,   PaintDie,
    PaintDrum,     PaintRobe,      PaintHelmet,   PaintBoot,       PaintTrophy,  PaintSpears,    PaintRock,
    PaintSeedling, PaintCrane,     PaintPhoenix,  PaintOx,         PaintRabbit,  PaintLog,       PaintThread,
    PaintMountain, PaintButterfly, PaintSealPaste};

void PaintTile(Canvas& canvas, const LookName& name, PaintedThing* thing) {
  const int tiles[] = {0xa8503c, 0xb8823c, 0x7c8c44, 0x4a8a68, 0x3f7f92,
                       0x4f68a8, 0x7c5aa4, 0xa4527c, 0x7a6a5c};
  // PaintOther takes its sign from the same hash, but by another division, so that colour and sign
  // vary apart. A hash of 5000 gives 5000 / 1024 % 9 = 4, the fifth colour, and 5000 % 59 = 44,
  // the helmet. One more colour or sign changes the remainders, and with them the look of many
  // names.
  Color color = Rgb(tiles[name.hash / 1024 % std::size(tiles)]);
  Hemmed(canvas, Box(canvas.GetArea(1), 8), color, Toned(color, 0.7f), Lighter(color), 2);
  PaintThing(canvas, thing, canvas.GetSize() * 0.5f, 48, name);
}

void PaintSkill(Canvas& canvas, const LookName& name) {
  PaintTile(canvas, name, Find(kIcons, name));
}

// For what has a name that says nothing: hardly two of them look alike.
void PaintOther(Canvas& canvas, const LookName& name) {
  PaintTile(canvas, name, kOthers[name.hash % std::size(kOthers)]);
}

// What a hero can do: a sign on a tile of its own colour.
void PaintArt(Canvas& canvas, const LookName& name) {
  const int tiles[] = {0x8c3a30, 0x8a5c28, 0x3c6a4c, 0x2c5c78, 0x3c4a88, 0x643f86, 0x863c5c};
  // A hash of 1000 gives 1000 / 64 = 15 and 15 % 7 = 1, the second colour.
  Color color = Rgb(tiles[name.hash / 64 % std::size(tiles)]);
  Vec2 centre = canvas.GetSize() * 0.5f;
  Hemmed(canvas, Box(canvas.GetArea(1), 8), color, Toned(color, 0.6f), Lighter(color), 2);
  canvas.Shade(Circle(centre, centre.x * 0.2f), {1, 0.95f, 0.8f, 0.45f}, centre.x * 0.7f);
  PaintThing(canvas, Find(kIcons, name), centre, 46, name);
}

void PaintHero(Canvas& canvas, const LookName& name) {
  constexpr const char* ladies =
      "nv woman girl lady queen princess diaochan sunshangxiang daqiao xiaoqiao huangyueying zhenji caiwenji "
      "zhangchunhua lvlingqi zhurong guanyinping";
  // Where the words don't tell, one in four hash groups of the numbered names becomes a lady.
  // "nan" keeps a name out of this, but not if it also has a word from the list above.
  bool isNumbered = !name.numbers.empty() && !name.Has("nan");
  PaintPortrait(canvas, name.hash, name.Has(ladies) || (isNumbered && name.hash / 64 % 4 == 0));
}

// A frame for portraits is shown with one in it: empty it would look like a missing picture.
void PaintFramedHero(Canvas& canvas, const LookName& name) {
  // Painted before the frame, so that the frame lies on top where they meet.
  PaintThing(canvas, PaintHero, canvas.GetSize() * 0.5f, 56, name);
  PaintFrame(canvas, name);
}

// The painter is also the mark of a look's kind: LookOf, Draw, LooksPressable and IsSign compare
// it, so another painter for a button, window or frame changes their answers as well.
struct Look {
  const char* words;
  // In units; Draw multiplies them by the sharpness to get pixels. The border is the edge on each
  // side that isn't stretched, so twice the border has to stay below the size: the toast leaves 72
  // - 64 = 8 by 64 - 62 = 2 for its middle.
  Vec2 size, border;
  void (*paint)(Canvas&, const LookName&);
};

constexpr Vec2 kSign = {48, 48}, kIcon = {64, 64}, kFrame = {80, 80};
constexpr Look kWindow = {"", {164, 108}, {26, 26}, PaintWindow},
               kPlate = {"", {32, 32}, {10, 10}, PaintPlate},
               kButton = {"", {150, 50}, {16, 20}, PaintButton};

// These stretch to any size; the first that fits counts.
constexpr Look kSurfaces[] = {
    {"topbar", {32, 66}, {8, 20}, PaintTopbar},
    {"raised", {48, 48}, {14, 14}, PaintRaised},
    {"row", {32, 32}, {10, 10}, PaintRow},
    {"pennant", {52, 44}, {8, 0}, PaintPennant},
    {"ribbon", {64, 48}, {20, 0}, PaintRibbon},
    {"carpet", {400, 104}, {}, PaintCarpet},
    {"zodiac", kZodiacSize, {}, PaintZodiac},
    {"cellshade", {48, 48}, {10, 10}, PaintCellShade},
    {"toast", {72, 64}, {32, 31}, PaintToast},
    {"black mask shade", {8, 8}, {}, PaintShade},
    {"bar slider progress", {160, 20}, {10, 9}, PaintBar},
    {"tab", {120, 44}, {14, 16}, PaintTab},
    {"title banner", {240, 44}, {20, 0}, PaintTitle},
    {"speechtip", {24, 16}, {}, PaintSpeechTip},
    {"paper letter bubble say", {48, 48}, {10, 10}, PaintPaper},
    {"line", {160, 4}, {}, PaintLine},
    {"select light", {64, 64}, {20, 20}, PaintGlow},
    {"settinggoods settingfragment settingprofession quality frame headbox levelbox vipbox protagonist "
     "landui hongdui",
     kFrame,
     {18, 18},
     PaintFrame},
};

// These keep their shape.
constexpr Look kSigns[] = {
    {"winner", kSign, {}, PaintMedal},
    {"redtip redpoint reddot calmtip", {24, 24}, {}, PaintDot},
    {"close", kSign, {}, PaintClose},
    {"add plus jia", kSign, {}, PaintPlus},
    {"reduce minus jian", kSign, {}, PaintMinus},
    {"question help rule", kSign, {}, PaintQuestion},
    {"left right up down next prev back return arrow rising falling", kSign, {}, PaintArrow},
    {"check gou", kSign, {}, PaintCheck},
    {"star", {32, 32}, {}, PaintStar},
    {"country career", kSign, {}, PaintEmblem},
    {"disc", {72, 72}, {}, PaintDisc},
    {"halo", {130, 130}, {}, PaintHalo},
};

// Gives a pointer into the table, or null. The count ends the search here, so these tables have no
// empty last row.
const Look* Find(const Look* looks, std::size_t count, const LookName& name) {
  const Look* found =
      std::find_if(looks, looks + count, [&](const Look& look) { return name.Has(look.words); });
  return found == looks + count ? nullptr : found;
}

constexpr float kCaptionHeight = 56;

// What matters of the size that a look will have.
struct Room {
  // Boils a size down to a few answers, so that places of similar size share a picture. 100 by 50
  // is wide, as 100 > 90; 64 by 64 is square and middling, and a tall place counts as square too.
  // Without a size it is neither wide nor square.
  explicit Room(Vec2 size)
      : isWide(size.x > 1.8f * size.y),
        isSquare(size.x > 0 && !isWide),
        isLarge(size.x >= 400 && size.y >= 240),
        isMiddling(size.x >= 60),
        isFine(size.x >= 90),
        isHuge(size.x >= 160) {}
  // Takes in all members: one that changes the picture but isn't compared would let Theme::Find
  // hand out a picture made for another room.
  friend bool operator==(const Room&, const Room&) = default;

  bool isWide, isSquare, isLarge, isMiddling, isFine, isHuge;
  float captionWidth = 240;
  bool isForLargeLetters = false;
  // Read anew for each Room, so after a change of Sheet::sharpness the kept pictures no longer
  // match and new ones are drawn.
  float sharpness = Sheet::sharpness;
};

// Goes from the exact to the vague: fixed names and beginnings, surfaces, captions, numbers,
// signs, and last what the size or a general word suggests. A rule counts on those above it having
// returned already, so moving one can change names that it doesn't mention.
Look LookOf(const LookName& name, const Room& room) {
  if (name.text == "white") return {"", {8, 8}, {}, PaintWhite};
  if (name.Has("art")) return {"", kIcon, {}, PaintArt};
  if (name.text.StartsWith("Head_")) return {"", kIcon, {}, PaintHero};
  if (name.Has("portrait")) return {"", kIcon, {}, PaintFramedHero};
  if (name.text.StartsWith("Skill_")) return {"", kIcon, {}, PaintSkill};
  if (name.text == "Box_Bg" || (name.numbers.empty() && name.Has("settinggoods settingfragment")))
    return {"", kFrame, {18, 18}, PaintCell};
  if (const Look* surface = Find(kSurfaces, std::size(kSurfaces), name)) {
    // A copy, because the border may be changed for this room while the table stays as it is for
    // others.
    Look look = *surface;
    // Its half clear edges would show seams between the parts.
    if (look.paint == PaintFrame && room.isSquare) look.border = {};
    return look;
  }
  // Leaves at least 10 free on both sides of the text, and fills the width that the place asks
  // for: 98 of text need 118, so the usual 240 holds.
  if (float width = WidthOf(CaptionOf(name)); width > 0)
    return {"",
            {std::max(width + 20, room.captionWidth), kCaptionHeight},
            {},
            room.isForLargeLetters ? PaintLargeCaption : PaintCaption};
  if (name.Has("shine")) return {"", {200, 200}, {}, PaintShine};
  // Fits the steps of PaintDigits: three signs get 5 + 75 = 80, with their middles at 15, 40 and
  // 65, which leaves 15 at both ends.
  if (std::size_t digits = DigitsOf(name).size()) return {"", {5 + 25.f * digits, 40}, {}, PaintDigits};
  if (name.text == "Strength" || name.text == "Weak") return {"", kSign, {}, PaintArrow};
  if (const Look* sign = room.isWide ? nullptr : Find(kSigns, std::size(kSigns), name)) return *sign;
  // In a square place a button whose name also fits an icon isn't returned here and can become
  // that icon further down; in a wide one, or without a size, it stays a button.
  if (name.Has("btn button") && !(room.isSquare && Find(kIcons, name))) return kButton;
  // Size alone is enough for a window, unless the name speaks of a panel, list or plate; those
  // become a plate below.
  if (name.Has("window winbg dialog board") || (room.isLarge && !name.Has("panel list plate")))
    return kWindow;
  // Wide places end here at the latest, so what follows can be pictures that keep their shape.
  if (room.isWide || name.Has("bg background panel list bottom plate")) return kPlate;
  if (name.Has("hero head role player general lord npc nan nv boy girl face card"))
    return {"", kIcon, {}, PaintHero};
  // A long number tells one of many apart; the words say only what they all are.
  bool isOneOfMany = !name.numbers.empty() && name.numbers.back() >= 100;
  // With 105 as its last number a "gift" passes by both the seals and the icons and gets a tile
  // from PaintOther; with 12 it shows the gift.
  if (!isOneOfMany && SealOf(name)) return {"", kIcon, {}, PaintSeal};
  if (!isOneOfMany && Find(kIcons, name)) return {"", kIcon, {}, PaintIcon};
  return {"", kIcon, {}, PaintOther};
}

Image Draw(const Text& text, const Look& look, const Room& room) {
  // What doesn't stretch is drawn finer where it is shown large.
  bool isSign = look.size.x <= kFrame.x;
  // A look of up to 48 gains from 60 on, a bigger one from 90 on.
  bool isEnlarged = room.isFine || (room.isMiddling && look.size.x <= kSign.x);
  // An icon of 64 is drawn at 1 for a place of 64, at 2 for 100 and at 4 for 160, which makes 256
  // pixels if the room's sharpness is 1. The halo, 130 wide, stays at 2 even there. Looks with a
  // border stay at 1, and so do captions wider than 400, whose pixels would soon be many.
  float finer = look.border != Vec2()   ? 1
                : look.size.x > 400     ? 1
                : room.isHuge && isSign ? 4
                : isEnlarged            ? 2
                                        : 1;
  float sharpness = room.sharpness * finer;
  // Holds copies of the text, the look and the sharpness, so that it doesn't depend on this call
  // still running when Sheet uses it.
  auto draw = [=] {
    Canvas canvas(look.size, sharpness);
    look.paint(canvas, LookName(text));
    return canvas.GetPicture();
  };
  Image image =
      Sheet::Add(static_cast<int>(look.size.x * sharpness), static_cast<int>(look.size.y * sharpness), draw);
  image.border = look.border;
  image.isWoven = look.paint == PaintWindow;
  // Leads from pixels back to units: 128 pixels at a sharpness of 2 are 64.
  image.sharpness = sharpness;
  return image;
}

std::unordered_map<Text, Text>& Meanings() {
  // Made at the first call and not deleted, so static objects of other files can use it before
  // main begins, in whatever order they are built, and after main ends.
  static auto* meanings = new std::unordered_map<Text, Text>;
  return *meanings;
}

}  // namespace

// Goes one step: a meaning that has a meaning itself isn't followed further. The result refers to
// the argument or into the table, so with a temporary argument it mustn't be kept.
const Text& Theme::MeaningOf(const Text& text) {
  auto meant = Meanings().find(text);
  return meant == Meanings().end() ? text : meant->second;
}

bool LooksPressable(const Text& text, Vec2 size) {
  LookName name(Theme::MeaningOf(text));
  if (name.text.IsEmpty()) return false;
  // The size counts: a name with "btn" and "chest" is a button in a wide place, but a mere chest
  // in a small square one.
  auto* paint = LookOf(name, Room(size)).paint;
  // A button that is off doesn't count; the closing sign does in either case.
  return (paint == PaintButton && !IsOff(name)) || paint == PaintClose;
}

bool IsSign(const Text& text, Vec2 size) {
  LookName name(Theme::MeaningOf(text));
  Look look = LookOf(name, Room(size));
  // The border alone doesn't tell: the carpet has none, and a frame loses its own in a square
  // place. Hence the second look into the table.
  bool isSurface = look.border != Vec2() || Find(kSurfaces, std::size(kSurfaces), name);
  constexpr decltype(look.paint) lights[] = {PaintWhite, PaintShine, PaintDisc, PaintHalo};
  return !isSurface && std::ranges::find(lights, look.paint) == std::end(lights);
}

Image Theme::Find(const Text& text, Vec2 size) {
  // Kept under the text as it was asked for, not its meaning, so two texts that mean the same are
  // drawn separately.
  static std::unordered_map<Text, std::vector<std::pair<Room, Image>>> known;
  Room room(size);
  const Text& name = MeaningOf(text);
  // Letters keep their shape, however wide their place is.
  if (name.StartsWith("=") && size.y > 0) {
    // Gives the caption the proportions of its place: 300 by 50 makes 56 * 300 / 50 = 336.
    // Rounding lets places that hardly differ share a picture. Other names keep the default, or
    // their pictures would be split by a width that doesn't matter to them.
    room.captionWidth = std::round(kCaptionHeight * size.x / size.y);
    room.isForLargeLetters = size.y >= 66;
  }
  auto& looks = known[text];
  for (auto& [itsRoom, image] : looks) {
    if (itsRoom == room) return image;
  }
  Look look = LookOf(LookName(name), room);
  // Only small signs are drawn anew for a middling room.
  auto isDrawn = [&](Room other) {
    // Follows the rule in Draw, where isMiddling matters for looks up to 48 wide: an icon of 64
    // asked for at 50 and at 70 is one picture, a sign of 48 is two. If Draw comes to use it for
    // others, this has to change too.
    if (look.size.x > kSign.x) other.isMiddling = room.isMiddling;
    return other == room;
  };
  auto drawn = std::ranges::find_if(looks, isDrawn, &std::pair<Room, Image>::first);
  // Stored under the new room even when the picture is an old one, so that the next question finds
  // it in the first loop. The choice yields a copy before the vector grows, which could otherwise
  // move the source away.
  return looks.emplace_back(room, drawn != looks.end() ? drawn->second : Draw(name, look, room)).second;
}

Theme::Names::Names(std::initializer_list<std::pair<const char*, const char*>> names) {
  // A name that is given twice keeps its first meaning, as emplace leaves an existing entry alone.
  for (auto& [name, meaning] : names) Meanings().emplace(name, meaning);
}
