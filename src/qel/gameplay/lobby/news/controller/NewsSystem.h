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

// The news from the makers of the game, and the link to a questionnaire.
class NewsSystem : public Actor {
 public:
  void startAfterLogin() override;

  const std::vector<NewsEntry>& getNews() const { return _news; }
  // Returns the web address of the questionnaire, or "" if there is none.
  const std::string& getQuestionnaire() const { return _questionnaire; }

 private:
  void sync(const Value& news);
  void download(const Ref<NewsPicture>& picture);

  Inject<NewsService> _newsService{this};
  std::vector<NewsEntry> _news;
  std::string _questionnaire;
};
