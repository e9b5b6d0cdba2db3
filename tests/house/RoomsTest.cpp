#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>
#include <vector>

namespace {

struct Room {
  const char* folder;
  // The folders that its files may include, besides their own.
  std::vector<const char*> mayUse;
};

// A file belongs to the room with the longest folder that fits.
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

// The features from the top down. A feature may include those below it, never one above it.
constexpr std::string_view kFeatures[] = {
    "challenges/equipStage",
    "challenges/secretStage",
    "challenges/spStage",
    "challenges/stagePractice",
    "challenges/teamBattle",
    "clubs/clubBoss",
    "clubs/clubDravok",
    "clubs/clubDuel",
    "clubs/clubWar",
    "contests/clubArena",
    "contests/friendpvp",
    "contests/peakBattle",
    "contests/rtpvp",
    "contests/tournament",
    "contests/wof",
    "social/community",
    "social/share",
    "events/miniGame",
    "events/monthSignIn",
    "lobby/news",
    "lobby/poster",
    "heroes/collection",
    "heroes/garageKit",
    "campaign/stage",
    "campaign/story",
    "lobby/home",
    "lobby/heroPoster",
    "lobby/strong",
    "contests/arena",
    "contests/pageant",
    "heroes/league",
    "heroes/sect",
    "clubs/battleChessPvp",
    "clubs/autoChess",
    "player/facts",
    "heroes/imprint",
    "social/mailbox",
    "trade/recruit",
    "trade/recharge",
    "challenges/tower",
    "clubs/club",
    "social/friend",
    "trade/shop",
    "events/activity",
    "heroes/artifact",
    "heroes/equip",
    "heroes/growth",
    "heroes/team",
    "heroes/heritage",
    "social/chat",
    "social/rank",
    "shared/boards",
    "shared/entries",
    "shared/battle",
    "player/playerInfo",
    "player/setting",
    "player/task",
    "campaign/eventPoint",
    "heroes/hero",
    "lobby/guide",
    "player/customdata",
    "trade/payment",
    "shared/popups",
    "player/bag",
    "player/develop",
    "player/reset",
};

// Returns "heroes/equip" for "heroes/equip/model/EquipBag.h", and "" for a file that belongs to a whole group.
std::string_view featureOf(std::string_view path) {
  const size_t feature = path.find('/') + 1, end = path.find('/', feature);
  return feature == 0 || end == path.npos ? "" : path.substr(0, end);
}

}  // namespace

TEST(Rooms, FeaturesIncludeOnlyThoseBelowThem) {
  constexpr std::string_view kInclude = "#include \"qel/gameplay/";
  const std::filesystem::path features = SOURCE_DIR "/src/qel/gameplay";
  for (const auto& entry : std::filesystem::recursive_directory_iterator(features)) {
    if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
    const std::string path = std::filesystem::relative(entry.path(), features).generic_string();
    const std::string_view own = featureOf(path);
    if (own.empty()) continue;
    const auto place = std::ranges::find(kFeatures, own);
    ASSERT_NE(place, std::end(kFeatures)) << own << " is new: give it its place in kFeatures, above all that it uses";
    std::ifstream file(entry.path());
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
      if (!line.starts_with(kInclude)) continue;
      const std::string_view used = featureOf(std::string_view(line).substr(kInclude.size()));
      EXPECT_TRUE(used.empty() || std::find(place, std::end(kFeatures), used) != std::end(kFeatures))
          << "src/qel/gameplay/" << path << ':' << number << ": " << own << " may not use " << used
          << ", which stands above it. It can hear an event, ask by name (Inject<Actor>), or share a piece further "
             "down";
    }
  }
}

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
      EXPECT_TRUE(allowed) << "src/" << path << ":" << number << ": " << room->folder << " may not use " << used->folder
                           << " (see kRooms in this test)";
    }
  }
}
