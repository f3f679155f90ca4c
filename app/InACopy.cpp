/*
 * Forks the program to run a callback in the child, whose findings come back through a pipe as
 * text. Both processes share the disk, though not their memory, so the home folder is copied aside
 * before the fork and copied back once the child has ended. Go switches the game to another system
 * and waits for it.
 */
#include "app/InACopy.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Player.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

// The copy says nothing by itself.
std::string PlayQuietly(const std::function<std::vector<Text>()>& play) {
  int nowhere = open("/dev/null", O_WRONLY);
  dup2(nowhere, STDOUT_FILENO);
  dup2(nowhere, STDERR_FILENO);
  std::string told;
  try {
    // InACopy splits at line breaks, so one within a finding would make two of it.
    for (const Text& line : play()) told += Str(line.Replace("\n", " "), "\n").View();
  } catch (const std::exception& error) {
    told = Str("the way ends: ", Text(error.what()).Split("\n")[0], "\n").String();
  }
  return told;
}

}  // namespace

// What the copy saves is forgotten with it.
std::vector<Text> InACopy(const std::function<std::vector<Text>()>& play) {
  const Text before = Str(std::filesystem::temp_directory_path().string(), "/away-", getpid());
  Files::CopyFolder(Paths::Home(), before);
  int ends[2];
  if (pipe(ends) != 0) return {"there is no pipe"};
  pid_t copy = fork();
  if (copy == 0) {
    std::string told = PlayQuietly(play);
    bool isTold = write(ends[1], told.data(), told.size()) == std::ssize(told);
    _exit(isTold ? 0 : 1);
  }
  // While the parent still held a writing end, read would never come to the end.
  close(ends[1]);
  std::string told;
  char part[4096];
  // Read first, wait later: a child with more to tell than the pipe holds stays in write until
  // somebody reads.
  for (ssize_t size; (size = read(ends[0], part, sizeof part)) > 0;) told.append(part, size);
  close(ends[0]);
  int status = 0;
  // A failed fork, a signal or an incomplete write all count as not well; an exception in play
  // doesn't, as its text is told instead.
  bool isWell = copy > 0 && waitpid(copy, &status, 0) == copy && status == 0;
  Files::CopyFolder(before, Paths::Home());
  Files::DeleteFolder(before);
  std::vector<Text> lines;
  for (const Text& line : Text(told).Split("\n")) {
    if (!line.IsEmpty()) lines.push_back(line);
  }
  if (!isWell) lines.push_back("the program ended");
  return lines;
}

void Go(Player& player, ESubSys system) {
  constexpr double longest = 10, settles = 0.5;
  PubMethod::ChangeSys(New<ChangeSysPara>(system));
  // After about ten seconds it goes on even if the system hasn't come.
  for (double waited = 0; VornCore::GetInstance()->CurSubSys() != system && waited < longest; waited += 0.1) {
    player.Wait(0.1);
  }
  player.Wait(settles);
}

bool IsInGame(ESubSys system) {
  using enum ESubSys;
  return system != NONESYS && system != PreLoginSys && system != LOGIN && system != CREATE_ROLE;
}
