/*
 * Finds native functions by name through one library object, which is created at the first
 * request.
 */
#include "game/native/import/Library.h"

#include <string>

#include "engine/base/Error.h"
#include "engine/base/NativeLibrary.h"

void* ClientImport::FindEntry(const char* name) {
  static NativeLibrary library(dllPath);
  void* entry = library.Find(name);
  if (!entry) Throw(std::string("the native library doesn't support ") + name);
  return entry;
}
