// Entries for patches of the game's data: ask for one, or remove them all.
#include "dev/console/DebugBox.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "host/App.h"
#include "host/GameUpdater.h"
#include "host/Sdk.h"
#include "qel/base/config/GameConfigs.h"

namespace {

constexpr const char *kPatchFolder = "patch", *kPatchIndex = "index.json";

// Asks the server for a patch, as the login does, but without the "channel", which names the store.
void vmsRequest(const std::string& url, const Value& version, Callback<void(const HttpAnswer&)> onDone) {
  const Value params = Value::map({{"version", version},
                                   {"did", app::getDevice()->getDeviceInfo().deviceId},
                                   {"pass", JUXAnySdkUtils::getGamePass(url)}});
  HttpClient::send({.url = url, .postBody = "opCode=100101&params=" + writeJson(params), .onDone = std::move(onDone)});
}

void handOverPatch(DebugBox& box, const Value& payload) {
  const auto onInstalled = box.whileAlive([&box] { box.toast("同步完成"); });
  if (box.installPatch) return box.installPatch(payload, onInstalled);
  make<GameUpdater>()->excutePatchCmd(payload, onInstalled);
  box.print("The route has answered, but this program is updated as a whole and installs no patches");
}

void updateDataset(DebugBox& box, const Value&) {
  std::string url = app::pkgConfig()["captainUrl"].asText();
  if (url.empty()) url = GameConfigs::get("datasetUpdaterUrl").asText();
  if (url.empty()) return box.toast("Neither captainUrl nor datasetUpdaterUrl names an address");
  const int latest = app::getAssetsManager()->getLatestVersion();
  vmsRequest(url, latest == 0 ? Value("dev") : Value(latest), box.whileAlive([&box](const HttpAnswer& answer) {
    const Value route = parseJson(answer.body)["data"];
    if (answer.status == 200 && route["ret"] == 0) handOverPatch(box, route["data"]);
  }));
}

// Returns the module's name for the path of a script, such as "a.b.Name" for "script/a/b/Name.x".
std::string toModuleName(std::string path) {
  constexpr std::string_view kScriptFolder = "script.";
  if (const size_t dot = path.find_last_of("./"); dot != std::string::npos && path[dot] == '.') path.resize(dot);
  std::ranges::replace(path, '/', '.');
  return path.starts_with(kScriptFolder) ? path.substr(kScriptFolder.size()) : path;
}

// Prints which modules the patch had replaced. There is nothing to unload, since this program loads no modules.
void tellPatchedModules(DebugBox& box) {
  const std::string path =
      StringFormat("{}/{}/{}", kPatchFolder, app::getAssetsManager()->getCurrentVersion(), kPatchIndex);
  const Value index = parseJson(Files::readText(Files::placeToWrite(path)).value_or(""));
  const auto tell = [&](const Value& entry) {
    if (entry["logic"].isText()) box.print("The patch had replaced " + toModuleName(entry["logic"].asText()));
  };
  for (const Value& entry : index.items()) tell(entry);
  for (const auto& [key, entry] : index.entries()) tell(entry);
}

void cleanDataset(DebugBox& box, const Value&) {
  if (!Files::folderExists(Files::placeToWrite(kPatchFolder))) return box.toast("缓存不存在");
  tellPatchedModules(box);
  box.toast("删除完成");
  if (!Files::removeFolder(kPatchFolder)) box.toast("The folder \"patch\" could not be removed");
}

}  // namespace

DebugGroup makeDatasetEntries() {
  return {"Patches",
          {{.name = "DatasetUpdater", ._opType = 171, .onClick = updateDataset, .needsPlayer = false},
           {.name = "DatasetUpdaterClean", .onClick = cleanDataset, .needsPlayer = false}}};
}
