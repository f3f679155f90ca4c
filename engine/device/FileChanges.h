// Changes of several files in the persistent folder that happen all together or not at all, whenever the
// program stops and however full the disk is:
//
//   FileChanges::Begin();
//   FileChanges::Write(folder + "/Lang.csv", content);
//   FileChanges::Delete(folder + "/Old.csv");
//   FileChanges::Commit();                        only now something changes
//
// A commit that was cut short is completed by Complete(), to be called at the start before anything is read.
// What can't be done throws.
#pragma once

#include <string_view>

namespace FileChanges {

void Complete();
void Begin();  // forgets what was written or deleted without a commit
void Write(std::string_view path, std::string_view content);
void Delete(std::string_view path);
void Commit();

}  // namespace FileChanges
