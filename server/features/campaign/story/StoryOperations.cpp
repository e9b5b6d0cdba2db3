#include "database/DataReader.h"
#include "foundation/Json.h"
#include "server/core/GameServer.h"
#include "server/core/WebFiles.h"
#include "server/player/Shares.h"

namespace {

// Returns the story file that a game downloads from that path. The path "index.json" gives the list of all files.
// data/server/stories.json holds the signed files by their paths.
std::optional<std::string> serveStoryFile(GameServer& server, std::string_view path) {
  const Value& files = DataReader::getDataByNameIdAndKey("DataFile", "server/stories", "Content");
  if (files.has(path)) return files[path].asText();
  if (path != "index.json") return {};
  Value paths = Value::list();
  for (const auto& [listed, text] : files.entries()) paths.add(listed);
  return writeJson(Value::map({{"cdnRoot", server.getWebUrl() + "stories"}, {"updateList", paths}}));
}

void finishVeteranGuides(Record& veteran) {
  for (const std::string& guide : DataReader::getKeysOfTable("Guide"))
    veteran.set({"customData", "guide#" + guide}, true);
}

}  // namespace

extern const Operations kStoryOperations = Operations()
                                               .on(WebFiles::kGet, "stories", serveStoryFile)
                                               .on(Shares::kVeteran, "guides", Shares::kModes, finishVeteranGuides);
