// The game with its sample server inside.
#include <filesystem>
#include <fstream>
#include <optional>

#include "engine/Files.h"
#include "engine/Stage.h"
#include "foundation/Clock.h"
#include "foundation/Json.h"
#include "foundation/Split.h"
#include "host/App.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "vosk/Injector.h"
#include "vosk/ModuleRecord.h"

namespace {

constexpr const char* kHelp = R"(Opens the game in a window.

  --shot FILE.png  draws one picture instead, without a display
  --view NAME      goes straight to a screen ("mailView"), without a login
  --data JSON      what that screen is opened with
  --at MS          the picture shows the game after so many milliseconds (2000)
  --size WxH       the window's size in points (1136x640)
  --help           this text
)";

struct Options {
  std::string shot, view, data;
  int atMs = 2000, width = 1136, height = 640;
};

// Nothing, and the reason on the console, for arguments that make no sense.
std::optional<Options> readOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    std::string_view name = arguments[i];
    const char* value = i + 1 < count ? arguments[++i] : nullptr;
    int used = 0;
    if (!value)
      std::fprintf(stderr, "%s needs a value; see --help\n", arguments[i]);
    else if (name == "--shot")
      options.shot = value, used = 1;
    else if (name == "--view")
      options.view = value, used = 1;
    else if (name == "--data")
      options.data = value, used = !parseJson(value).isNothing();
    else if (name == "--at")
      used = std::sscanf(value, "%d", &options.atMs) == 1 && options.atMs >= 0;
    else if (name == "--size")
      used = std::sscanf(value, "%dx%d", &options.width, &options.height) == 2 && options.width > 0 && options.height > 0;
    if (!used) {
      if (value) std::fprintf(stderr, "can't use \"%s %s\"; see --help\n", arguments[i - 1], value);
      return {};
    }
  }
  return options;
}
}  // namespace
