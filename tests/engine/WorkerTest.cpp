/*
 * Runs work on a thread of its own and unpacks 7z archives. A worker hands results back only
 * through what its function shares with the caller, and an exception ends up as text in Error once
 * it is no longer alive. The archives are written here as hex digits, turned into bytes, saved and
 * unpacked into one folder, where the tests look for what is there and what isn't.
 */
#include "engine/device/Worker.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <atomic>

#include "engine/device/Archive.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "tests/RunsAhead.h"

namespace {

void WaitFor(const Ref<Worker>& worker) {
  while (worker->IsAlive()) usleep(1000);
}

// Takes two digits for a byte, so "1c" becomes 28. The digits must be even in number, or the last
// one would make a byte alone, and stoi throws on what isn't hex.
std::string FromHex(std::string_view digits) {
  std::string bytes;
  for (std::size_t i = 0; i < digits.size(); i += 2) {
    bytes += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
  }
  return bytes;
}

// Bundle/heroes.upk, which holds "Liu Bei, Guan Yu, Zhang Fei".
const char heroes[] =
    "377abcaf271c0003f886109026000000000000005600000000000000cfa2741500261a4aa201a1ab94a3d727d5fa857b03997d61"
    "0c88470a"
    "20e6e7feb8e97bb2ffff212200000104060001092600070b01000123030101055d000080000c1b00080a01b0e594210000050111"
    "25004200"
    "75006e0064006c0065002f006800650072006f00650073002e00750070006b000000150601002080a4810000";
// ../evil.txt
const char outside[] =
    "377abcaf271c0003110044480e000000000000004a00000000000000d0c4a11700329d8956690e197ffffb138000010406000109"
    "0e00070b"
    "01000123030101055d000080000c0400080a015231fb8d000005011119002e002e002f006500760069006c002e00740078007400"
    "00001506"
    "01002080a4810000";
// A link to /etc/passwd.
const char linking[] =
    "377abcaf271c00030e1a719515000000000000003c00000000000000375553a00017994a864316e379f3c9c8d6f74148fffd86b0"
    "00010406"
    "0001091500070b01000123030101055d000080000c0b00080a010ab91f2900000501110b006c0069006e006b0000001506010020"
    "80a4a100"
    "00";

}  // namespace

TEST(Worker, AnswersThroughWhatIsShared) {
  // Holds the worker back until it has been seen alive. This flag is atomic since both threads use
  // it at once; the sum is a plain int and may be read only after the worker has ended.
  auto go = std::make_shared<std::atomic<bool>>(false);
  auto sum = std::make_shared<int>(0);
  Ref<Worker> worker = New<Worker>([go, sum] {
    while (!*go) usleep(100);
    for (int i = 1; i <= 100; ++i) *sum += i;
  });
  EXPECT_TRUE(worker->IsAlive());
  EXPECT_FALSE(RunsAhead(soon));
  *go = true;
  WaitFor(worker);
  EXPECT_EQ(*sum, 5050);
  EXPECT_EQ(worker->Error(), "");
  // The ended worker has let go of its function and what that captured, though the worker object
  // is still there.
  EXPECT_EQ(sum.use_count(), 1);

  worker = New<Worker>([] { Throw("the pack is damaged"); });
  WaitFor(worker);
  EXPECT_EQ(worker->Error(), "the pack is damaged");
}

TEST(Archive, UnpacksInsideItsFolderOnly) {
  std::string archive = Str(Paths::Persistent(), "/bundle0.pkg").String();
  std::string folder = Str(Paths::Persistent(), "/out").String();
  std::int64_t last = 0, all = 0;
  // Each call overwrites the same archive and unpacks into the same folder, so files of an earlier
  // call may meet a later one. The result is 0 on success only.
  auto extract = [&](const std::string& bytes) {
    Files::Write(archive, bytes);
    return Extract7z(archive, folder,
                     [&](std::int64_t done, std::int64_t total) { last = done, all = total; });
  };
  EXPECT_EQ(extract(FromHex(heroes)), 0);
  EXPECT_EQ(Files::Read(folder + "/Bundle/heroes.upk"), "Liu Bei, Guan Yu, Zhang Fei");
  // The text is 27 bytes long: progress counts unpacked bytes and ends at the total.
  EXPECT_EQ(last, 27);
  EXPECT_EQ(all, 27);

  EXPECT_NE(extract(FromHex(outside)), 0);
  // One level up from the out folder, where the entry's name would lead.
  EXPECT_FALSE(Files::Exists(Paths::Persistent() + "/evil.txt"));
  EXPECT_NE(extract(FromHex(linking)), 0);
  EXPECT_FALSE(Files::Exists(folder + "/link"));

  std::string damaged = FromHex(heroes);
  // Byte 40 lies behind the 32 bytes of the 7z start header, in the packed data, so the damage
  // shows only when that is unpacked and checked.
  damaged[40] ^= 1;
  EXPECT_NE(extract(damaged), 0);
  // The first call had put this file here. After a failure not even that older copy may be left to
  // be taken for a good one.
  EXPECT_FALSE(Files::Exists(folder + "/Bundle/heroes.upk"));
  EXPECT_NE(extract("no archive"), 0);
  // An archive that doesn't exist is reported through the result as well, and progress may be left
  // out.
  EXPECT_NE(Extract7z(archive + ".old", folder, nullptr), 0);
}
