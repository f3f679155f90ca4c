/*
 * Looks the answer up; text id 0 stands for no entry.
 */
#include "game/ui/TellAnswer.h"

#include "game/ui/Say.h"

bool TellAnswer(int answer, const Map<int, int>& texts) {
  int text = texts.Find(answer);
  if (text) Toast(text);
  return text != 0;
}
