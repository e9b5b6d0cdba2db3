#pragma once

#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

namespace story {

// Fetches newer story files into the writable folder "stories/". The index is {`cdnRoot`, `updateList`}; a file
// without our signature doesn't stay, nor one older than what it would replace.
class StoryDownloader : public Injectable {
 public:
  void setUrl(std::string url) { _url = std::move(url); }
  const std::string& getCdnRoot() const { return _cdnRoot; }
  const std::vector<std::string>& getFileList() const { return _fileList; }
  bool getIsRunning() const { return _isRunning; }

  // Calls back when every listed file has ended; never, when the index wasn't fetched.
  void run(Callback<void()> callback);
  void requestStoryInfo(Callback<void()> callback);
  // Calls back once, however it ends.
  void downloadFile(const std::string& cdnRoot, const std::string& relativePath, Callback<void()> callback);

 private:
  void downloadAll(const Callback<void()>& callback);

  std::string _url, _cdnRoot;
  std::vector<std::string> _fileList;
  size_t _pending = 0;
  bool _isRunning = false;
};

}  // namespace story
