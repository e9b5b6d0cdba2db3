#include "engine/nodes/Video.h"

#include "engine/nodes/Actions.h"
#include "foundation/Log.h"

Video::Video(Size size) : Panel(size) { setBackgroundColor(Color::hex(0)); }

void Video::play(std::string_view path, Callback<void()> ended) {
  logInfo("the film \"{}\" is skipped", path);
  runAction(act::call(std::move(ended)));
}
