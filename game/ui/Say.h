// What screens say and ask, each in one line:
//
//   Toast(2476);
//   label->SetText(Lang(10538, {50, "金貨"}));
//   Ask(Lang(1670), {this, &BagSystem::SellAll});
//   GoTo(GameClient::ELimitSystemType_Rune);
//
// The windows themselves belong to PublicDialogSys, which knows more kinds of them.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "game/config/TI18N.h"

struct BuyItemData;
struct ChangeSysPara;

inline Text Lang(int id) {
  return TI18N::GetLang(id);
}
inline Text Lang(int id, std::initializer_list<LangArg> arguments) {
  return TI18N::GetLang(id, arguments);
}

// A short text above everything, which fades by itself; nothing for "".
void Toast(Text text);
void Toast(int id);

// Questions. They close before the answer is given, so that nobody answers twice.
void Ask(Text question, Callback<> yes, Callback<> no = nullptr);
void Notice(Text text, Callback<> then = nullptr);  // has one button
void AskCount(Ref<BuyItemData> goods, Callback<int> buy);

// Opens another system, or says in a toast why it can't be opened. True when it opens.
bool GoTo(GameClient::ELimitSystemType system);
bool GoTo(Ref<ChangeSysPara> para);
