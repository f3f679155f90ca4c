// Times, numbers and names as the screens write them.
#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/List.h"
#include "engine/device/Digest.h"

namespace PubMethod {

// --- Spans of time, in seconds.
Text Span(std::int64_t seconds);       // the two largest units: 3日5時間, 4分56秒, 12秒
Text TimeLeft(std::int64_t seconds);   // that something is held: 終了まで 3日5時間
Text GetDeltaTime(double targetTime);  // how long ago, or ahead, a moment since 1970 is

// --- Dates.
Text GetBeginEndTime(DateTime begin, DateTime end);
Text GetTimeForCollectionMaster(DateTime date);
Text GetWeekChinese(int day);  // 0 is Sunday

// --- Numbers.
// How whatever is counted or measured reads, everywhere: 0.25, 15.7, 1234567. The smaller, the more exactly;
// no needless zeros, and nothing between thousands, since texts of the language table can't have it either.
Text Amount(double value);
Text PropertyValue(double value);      // of a hero, like his speed: whole from ten on
Text ConvertNumToChinese(int number);  // the words for 0 to 10, none for others
inline Text ASlashB(int a, int b) {
  return Str(a, "/", b);
}
List<int> GetCertainNumFromRange(int count, int min,
                                 int max);  // different ones, by chance; none when there are too few
// Where a value stands on a bar of as many equal parts as there are points: 0 to 1.
float GetNolinearSliderValue(float value, const List<float>& points);
int GetBattleFightValue();  // the power of the six strongest heroes

// --- Names that players write.
int GetStringUtf8Len(Text text);  // letters of other scripts count twice
bool Checkname(Text name);
Text CheckNameSpecialChar(Text name);  // the complaint, or ""

inline Text MD5Encrypt(Text text) {
  return Md5(text);
}
// The parameters joined to an address; the first one without "&", unless it has others already.
Text CombineUrl(bool hasOthers, Text address, const List<Text>& parameters);

}  // namespace PubMethod
