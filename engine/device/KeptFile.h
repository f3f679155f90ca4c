// A file that matters. What it holds lies there twice, in pieces that say whether they are whole, so that a
// damaged file gives way to the one beside it, and that to the one that ships with the game:
//
//   KeptFile accounts(Paths::Home() + "/accounts", &IsAccounts);
//   accounts.Write(json);
//   std::string json = accounts.Read();   "" when there is nothing that can be trusted
//
// Whatever happens meanwhile, the next start finds what there was before a change or after it. What can't be
// written throws. So does what is there and can't be read, unless something ships in its place: it may be sound,
// and who takes it for missing would write over it.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Text.h"

class KeptFile {
 public:
  // Whether the content can be used. What isn't sealed comes from elsewhere, or from an early version; since a
  // part of a file isn't, either, it counts without a check where there is no copy.
  using Check = std::function<bool(const std::string& content, bool isSealed)>;

  KeptFile() = default;
  KeptFile(const Text& path, Check check = nullptr, const Text& shipped = nullptr);  // what ships

  std::string Read();
  bool IsOlder() const { return m_isOlder; }  // of the last that was read something was damaged, and is lost

  // Whole: as Write left it. Grown: something was appended since. Open: its end may be cut off, by a disk
  // that was full or a program that was killed, so that nothing may follow there before it is written anew.
  enum class State { Whole, Grown, Open };
  State GetState() const { return m_state; }

  void Write(std::string_view content);  // in place of all
  void Append(std::string_view piece);   // unless it is open

 private:
  Text ReadOne(const std::string& path) const;
  bool Take(const Text& file, std::string& content);

  std::string m_path;
  Check m_check;
  Text m_shipped;
  bool m_isOlder = false;
  State m_state = State::Whole;
};
