// A shared library that is loaded by name while the program runs: "ClientDll" is libClientDll.so beside the
// program, else wherever the system looks.
#pragma once

#include <string>

class NativeLibrary {
 public:
  explicit NativeLibrary(std::string name) : m_name(std::move(name)) {}

  // The address of what the library has under that name, or null. Loads it first, which throws when it can't
  // be; it stays loaded.
  void* Find(const char* symbol);

 private:
  std::string m_name;
  void* m_handle = nullptr;
};
