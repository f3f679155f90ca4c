// Files and folders. Paths and contents are plain bytes: a Text holds a whole file as it is, byte-order mark
// and carriage returns included. What can't be done throws, but Read and ReadLines: a file that isn't there or
// can't be read is none.
//
// Workers may call whatever neither takes nor returns a Text or a List.
#pragma once

#include <string_view>

#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace Files {

bool Exists(std::string_view path);        // a file
bool FolderExists(std::string_view path);  // a folder
Text Read(std::string_view path);
Text ReadIfThere(std::string_view path);  // throws when it can't be read: for whom no file means to begin anew
List<Text> ReadLines(std::string_view path);  // without their ends, LF or CR LF

// Replaces the file. Whatever happens meanwhile, the old contents or the new ones are there, never a part.
void Write(std::string_view path, std::string_view contents);
void Sync(std::string_view path);  // waits until the file would outlast a loss of power, too
void Append(std::string_view path, std::string_view contents);  // makes the file when it is missing
void Delete(std::string_view path);                             // harmless when it is missing

void CreateFolder(std::string_view path);     // and those above it; harmless when it is there
void DeleteFolder(std::string_view path);     // with all that is in it; harmless when it is missing
List<Text> FoldersIn(std::string_view path);  // names, sorted; empty for a missing folder
List<Text> FilesIn(std::string_view path);    // likewise
void CopyFolder(std::string_view from, std::string_view to);  // with all that is in it

// Parts of a path: of "a/b.c.txt" the name is "b.c.txt", its bare name "b.c", its folder "a".
Text Name(std::string_view path);
Text BareName(std::string_view path);
Text Folder(std::string_view path);
Text ChangeExtension(std::string_view path, std::string_view extension);  // "a/b.txt" to "a/b.png"

// Names from outside (tables, servers, archives) go through here before they become paths: empty and absolute
// names and those with a ".." lead elsewhere.
bool StaysInside(std::string_view name);
Text Inside(std::string_view folder,
            std::string_view name);  // the path of both; throws unless it stays inside

}  // namespace Files

// A file that is written piece by piece: each piece has reached the system when Write returns.
class FileWriter {
 public:
  enum class Start { Empty, AtEnd };
  explicit FileWriter(std::string_view path, Start start = Start::Empty);
  FileWriter(const FileWriter&) = delete;
  FileWriter& operator=(const FileWriter&) = delete;
  ~FileWriter();
  void Write(std::string_view piece);

 private:
  std::string m_path;
  int m_file;
};

// A file's bytes, of which only those are read that somebody looks at. Throws when there is no such file.
class FileView {
 public:
  explicit FileView(std::string_view path);
  FileView(const FileView&) = delete;
  FileView& operator=(const FileView&) = delete;
  ~FileView();
  operator std::string_view() const { return m_bytes; }

 private:
  std::string_view m_bytes;
};
