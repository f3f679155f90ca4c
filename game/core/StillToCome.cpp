/*
 * Shows the flash notice first, then answers with NotBuilt.
 */
#include "game/core/StillToCome.h"

#include "game/ui/PublicDialogSys.h"

Nothing StillToCome(std::string_view operation) {
  PublicDialogSys::GetInstance()->ShowFlashDialog("準備中です。お楽しみに！");
  return NotBuilt(operation);
}
