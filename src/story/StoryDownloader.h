#pragma once

#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

namespace story {

// Downloads newer story files into the writable folder "stories/". The index is a map with "cdnRoot" (where the files
// are) and "updateList" (their paths). A file is dropped if it lacks our signature, or if it is older than the one that
// it would replace.
class StoryDownloader : public Injectable {
 public:
  void setUrl(std::string url) { _url = std::move(url); }
  const std::string& getCdnRoot() const { return _cdnRoot; }
  const std::vector<std::string>& getFileList() const { return _fileList; }
  bool getIsRunning() const { return _isRunning; }

  // Calls back when each listed file was loaded or has failed. If the index can't be loaded, it never calls back.
  void run(Callback<void()> callback);
  // Loads only the index. Doesn't call back if that fails.
  void requestStoryInfo(Callback<void()> callback);
  // Calls back once, whether the file was loaded or not.
  void downloadFile(const std::string& cdnRoot, const std::string& relativePath, Callback<void()> callback);

 private:
  void downloadAll(const Callback<void()>& callback);

  std::string _url, _cdnRoot;
  std::vector<std::string> _fileList;
  size_t _pending = 0;
  bool _isRunning = false;
};

}  // namespace story
