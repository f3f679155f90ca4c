#include "engine/base/NativeLibrary.h"

#include <dlfcn.h>

#include <filesystem>

#include "engine/base/Error.h"

void* NativeLibrary::Find(const char* symbol) {
  if (!m_handle) {
    std::string file = "lib" + m_name + ".so";
    auto beside = std::filesystem::read_symlink("/proc/self/exe").replace_filename(file);
    m_handle = dlopen(std::filesystem::exists(beside) ? beside.c_str() : file.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (!m_handle) Throw("can't load the native library " + m_name + ": " + dlerror());
  }
  return dlsym(m_handle, symbol);
}
