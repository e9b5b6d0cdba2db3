#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/lobby/news/model/NewsAsset.h"
#include "vosk/Actor.h"

class NewsService;

struct NewsEntry {
  std::string title, content;
  NewsAsset pictures;
};

// What the game's people have to tell, and a questionnaire if there is one.
class NewsSystem : public Actor {
 public:
  void startAfterLogin() override;

  const std::vector<NewsEntry>& getNews() const { return _news; }
  // A web address; "" for none.
  const std::string& getQuestionnaire() const { return _questionnaire; }

 private:
  void sync(const Value& news);
  void download(const Ref<NewsPicture>& picture);

  Inject<NewsService> _newsService{this};
  std::vector<NewsEntry> _news;
  std::string _questionnaire;
};
