#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

enum class NewsDownloadState { kNone = 0, kDownloading = 1, kSucces = 2, kFailed = 3 };

// A picture that belongs to the news.
class NewsPicture : public Object {
 public:
  NewsPicture(const std::string& url, const std::string& storagePath);

  const std::string& getUrl() const { return _url; }
  const std::string& getFileName() const { return _fileName; }
  // Returns the path at which the picture lies once it is downloaded.
  const std::string& getFullName() const { return _fullName; }
  NewsDownloadState getState() const { return _state; }
  void setState(NewsDownloadState state) { _state = state; }

 private:
  std::string _url, _fileName, _fullName;
  NewsDownloadState _state = NewsDownloadState::kNone;
};

// The pictures of a piece of news, in their order.
class NewsAsset {
 public:
  // Adds the pictures of the records {`baseUrl`, `imageInfos`}.
  void sync(const Value& news, const std::string& storagePath);

  size_t getAssetCount() const { return _assets.size(); }
  const std::vector<Ref<NewsPicture>>& getAssets() const { return _assets; }

 private:
  std::vector<Ref<NewsPicture>> _assets;
};
