#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class LuaTableView;
struct CollectStory;

// A hero's own stories. Each opens at a favour level, and brings a reward when it is first read.
class HeroStoriesWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  explicit HeroStoriesWidget(Node* node, const Options& = {});

  // Shows the stories of an owned hero. The list keeps its position if the hero is the same as before.
  void refreshStories(const std::string& heroId);

 private:
  const std::vector<CollectStory>& getStories() const;
  void fillRow(Node* row, const CollectStory& story);
  void onClickStory(const CollectStory& story);

  Inject<CollectionSystem> _collectionSystem{this};
  LuaTableView* _list;
  std::string _heroId;
};
