#include "qel/gameplay/lobby/news/controller/NewsSystem.h"

#include "qel/gameplay/lobby/news/NewsEvents.h"
#include "qel/gameplay/lobby/news/service/NewsService.h"
#include "qel/utils/WebPictures.h"

void NewsSystem::startAfterLogin() {
  _newsService->requestNewsData({}, false, onSuccess([this](const Value& data) { sync(data["news"]); }));
  _newsService->requestQuestionnireData({}, false, whileAlive([this](const Response& response) {
                                          _questionnaire = response.data["url"].asText();
                                          dispatch(Event(EVT_NEWS_CHANGED));
                                        }));
}

void NewsSystem::sync(const Value& news) {
  _news.clear();
  for (const Value& record : news.items()) {
    NewsEntry& entry = _news.emplace_back(NewsEntry{record["title"].asText(), record["content"].asText(), {}});
    entry.pictures.sync(Value::list({record}), "news");
    for (const Ref<NewsPicture>& picture : entry.pictures.getAssets()) download(picture);
  }
  dispatch(Event(EVT_NEWS_CHANGED));
}

void NewsSystem::download(const Ref<NewsPicture>& picture) {
  picture->setState(NewsDownloadState::kDownloading);
  WebPictures::load(picture->getUrl(), picture->getFullName(), whileAlive([this, picture](bool isThere) {
                      picture->setState(isThere ? NewsDownloadState::kSucces : NewsDownloadState::kFailed);
                      dispatch(Event(EVT_NEWS_CHANGED));
                    }));
}
