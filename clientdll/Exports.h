// The entries of the native library, as the client finds them. The offline game plays one by writing it as
// the plain function that is declared here, in the file of the feature that it belongs to:
//
//   int getPetZhanLi(int local_client_id, int pet_pid) {
//     return FindPet(pet_pid).power;
//   }
//
// The compiler refuses a function that isn't declared like that. What nobody writes answers 0 (Unplayed.cpp).
#pragma once

#include "abi/Native.h"

#define ENTRY(Result, name, ...) \
  extern "C" [[gnu::visibility("default")]] NativeFunction<Result(__VA_ARGS__)> name;
#include "abi/entries.inc"
