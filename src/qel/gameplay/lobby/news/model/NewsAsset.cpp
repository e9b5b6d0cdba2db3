#include "qel/gameplay/lobby/news/model/NewsAsset.h"

#include "qel/utils/WebPictures.h"

NewsPicture::NewsPicture(const std::string& url, const std::string& storagePath)
    : _url(url), _fileName(WebPictures::nameOf(url)), _fullName(storagePath + "/" + _fileName) {}

void NewsAsset::sync(const Value& news, const std::string& storagePath) {
  for (const Value& entry : news.items())
    for (const Value& path : entry["imageInfos"].items())
      _assets.push_back(make<NewsPicture>(entry["baseUrl"].asText() + path.asText(), storagePath));
}
