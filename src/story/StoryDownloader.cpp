#include "story/StoryDownloader.h"

#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "host/Downloader.h"
#include "qel/base/text/Strings.h"
#include "story/script/StoryFiles.h"

namespace story {

void StoryDownloader::run(Callback<void()> callback) {
  _isRunning = true;
  _fileList.clear();
  requestStoryInfo([this, callback] { downloadAll(callback); });
}

void StoryDownloader::requestStoryInfo(Callback<void()> callback) {
  const auto onDone = whileAlive([this, callback](const HttpAnswer& answer) {
    const Value index = answer.status == 200 ? parseJson(answer.body) : Value();
    if (!index.isMap()) {
      _isRunning = false;
      return logInfo("{}", Strings::get("Debug_Text1"));
    }
    _cdnRoot = index["cdnRoot"].asText();
    _fileList.clear();
    for (const Value& path : index["updateList"].items()) _fileList.push_back(path.asText());
    callback();
  });
  HttpClient::send({.url = _url, .onDone = onDone});
}

void StoryDownloader::downloadAll(const Callback<void()>& callback) {
  _pending = _fileList.size() + 1;
  const Callback<void()> onFileEnded = whileAlive([this, callback] {
    if (--_pending > 0) return;
    _isRunning = false;
    callback();
  });
  for (const std::string& path : _fileList) downloadFile(_cdnRoot, path, onFileEnded);
  onFileEnded();
}

void StoryDownloader::downloadFile(const std::string& cdnRoot, const std::string& relativePath,
                                   Callback<void()> callback) {
  if (!StoryFiles::staysInFolder(relativePath)) {
    logWarning("the story index lists {}, which leads out of its folder", writeJson(relativePath));
    return callback();
  }
  const std::string path = StoryFiles::getDownloadPath(relativePath);
  const std::optional<std::string> before = StoryFiles::readSigned(relativePath);
  Downloader::getInstance()->addDownloadTask({
      .identifier = path,
      .srcUrl = cdnRoot + "/" + relativePath,
      .storagePath = path,
      .onFileTaskSuccess =
          [=](const DownloadTask&) {
            const std::optional<std::string> now = StoryFiles::readSigned(relativePath);
            if (!now) {
              logWarning("{} is too large or not signed by us for this place, and is deleted", path);
              Files::remove(path);
            }
            if (before && (!now || StoryFiles::getSigningTime(*now) < StoryFiles::getSigningTime(*before)))
              Files::write(path, *before);
            callback();
          },
      .onTaskError = [callback](const DownloadTask&, int, int, const std::string&) { callback(); },
  });
}

}  // namespace story
