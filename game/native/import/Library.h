// The native game library, in which everything of ClientImport is looked up by name.
#pragma once

#include <cstdint>

namespace ClientImport {

inline constexpr const char* dllPath = "ClientDll";
inline constexpr std::uint16_t TABLE_MAX_NUM = 512;  // rows of a native table list at most
inline constexpr int MAX_REWARD_CNT = 10;            // entries of a native reward list at most

// Throws an error that names the entry when the library doesn't have it.
void* FindEntry(const char* name);

}  // namespace ClientImport
