// Makes what ships with the program from the folder content/:
//
//   packager CONTENT SHIPPED
//
//   SHIPPED/clientdata/   the client's tables, with the table of texts and that of what draws bring
//           sharedata/    what the native library reads too, and the version of it all
//           bundle0.pkg   what content/bundles.xml packs into bundles
//           and everything else as it is
#include <filesystem>
#include <iostream>

#include "engine/device/Archive.h"
#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "packager/Bundles.h"
#include "packager/DrawRewards.h"
#include "packager/Tables.h"
#include "packager/Texts.h"

namespace fs = std::filesystem;

namespace {

void Link(const fs::path& from, const fs::path& to) {
  fs::create_symlink(fs::absolute(from), to);
}

void LinkAllIn(const fs::path& from, const fs::path& to) {
  fs::create_directories(to);
  if (!fs::exists(from)) return;
  for (const fs::directory_entry& entry : fs::directory_iterator(from))
    Link(entry, to / entry.path().filename());
}

void Make(const fs::path& content, const fs::path& shipped) {
  fs::remove_all(shipped);
  LinkAllIn(content, shipped);
  for (const char* made : {"tables", "texts", "bundles.xml", "sharedata"}) fs::remove(shipped / made);

  ShipTables((content / "tables").native(), (shipped / "clientdata").native());
  Files::Write((shipped / "clientdata/Lang.csv").native(), MergeTexts((content / "texts").native()));
  Files::Write((shipped / "clientdata/LotteryCardReward.csv").native(),
               ListDrawRewards((content / "sharedata").native()));

  std::string bundles = PackBundles(content.native());
  Compress7z(shipped / "bundle0.pkg", "bundle0.upk", bundles);
  Files::Write((shipped / "pkgInfo.txt").native(), "1\n");

  // Other bundles are another version, so that the next start unpacks them.
  ShipTables((content / "sharedata").native(), (shipped / "sharedata").native());
  Text version = Str("1.0.", Md5(bundles).Sub(0, 8));
  Files::Write((shipped / "sharedata/version_config.xml").native(),
               Str("<version version_str=\"", version, "\"></version>\n"));
}

}  // namespace

int main(int count, char** arguments) try {
  if (count != 3) Throw("packager CONTENT SHIPPED");
  Make(arguments[1], arguments[2]);
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << "\n";
  return 1;
}
