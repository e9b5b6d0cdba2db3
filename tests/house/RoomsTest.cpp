#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace {

struct Room {
  const char* folder;
  // The folders that its files may include, beside their own.
  std::vector<const char*> mayUse;
};

// The longest matching folder counts.
const std::vector<Room> kRooms = {
    {"foundation/", {}},
    {"database/", {"foundation/"}},
    {"engine/", {"foundation/", "database/"}},
    {"host/", {"foundation/", "engine/"}},
    {"vosk/", {"foundation/", "engine/", "host/"}},
    {"qel/", {"foundation/", "database/", "engine/", "host/", "vosk/", "qel/rules/"}},
    {"qel/battle/core/", {"foundation/"}},
    {"qel/rules/", {"foundation/", "database/"}},
    {"skills/", {"foundation/", "qel/battle/core/"}},
    {"qel/battle/session/", {"foundation/", "database/", "qel/battle/core/", "qel/rules/", "skills/"}},
    {"qel/battle/",
     {"foundation/", "engine/", "host/", "vosk/", "qel/", "qel/battle/core/", "qel/battle/session/", "qel/rules/"}},
    {"story/", {"foundation/", "engine/", "host/", "vosk/", "qel/"}},
    {"qel/gameplay/",
     {"foundation/", "engine/", "host/", "vosk/", "qel/", "qel/battle/core/", "qel/battle/session/", "qel/battle/",
      "qel/rules/", "story/"}},
    {"dev/",
     {"foundation/", "engine/", "host/", "vosk/", "qel/", "qel/battle/core/", "qel/battle/session/", "qel/battle/",
      "qel/rules/", "story/", "qel/gameplay/"}},
};

const Room* roomOf(const std::string& path) {
  const Room* best = nullptr;
  for (const Room& room : kRooms)
    if (path.starts_with(room.folder) && (!best || std::string(room.folder).size() > std::string(best->folder).size()))
      best = &room;
  return best;
}

}  // namespace

TEST(Rooms, FilesIncludeOnlyWhatTheirRoomMayUse) {
  const std::filesystem::path src = SOURCE_DIR "/src";
  for (const auto& entry : std::filesystem::recursive_directory_iterator(src)) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    std::string path = std::filesystem::relative(entry.path(), src).generic_string();
    const Room* room = roomOf(path);
    if (!room) continue;
    std::ifstream file(entry.path());
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
      if (!line.starts_with("#include \"")) continue;
      const Room* used = roomOf(line.substr(10));
      if (!used || used == room) continue;
      bool allowed = false;
      for (const char* folder : room->mayUse) allowed |= std::string(folder) == used->folder;
      EXPECT_TRUE(allowed) << "src/" << path << ":" << number << ": " << room->folder << " may not use "
                           << used->folder;
    }
  }
}
