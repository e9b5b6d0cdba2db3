#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class DevelopSystem;

// What one feed costs, and the feeding itself. It keeps its own account of what was fed since it was last built, and
// tells of each feed by `EVT_ARTIFACTSENDPRESENT_ONCE` and `_SUCC`; its host sends the request.
class ArtifactPresentWidget : public BaseWidget {
 public:
  struct Options {
    std::string artifactId;
    // With the experience of a feed.
    Callback<void(int64_t exp)> popChangeTipFunc;
  };
  ArtifactPresentWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  static Ref<Node> createWidgetNode();

  // Both start a fresh account.
  void refreshView() override;
  void refreshView(const std::string& artifactId);

  void eatOneItem();
  // Where to get more; without an item, of the first that is lacking.
  void popBuyItemTip(std::string_view itemId = {}, int64_t amount = 0);

 protected:
  void userInject() override { refreshView(); }

 private:
  struct Cost {
    std::string id;
    int64_t amount = 0, held = 0;
  };
  const Cost* findLacking() const;
  void showCosts();
  void showFeed(int64_t exp);
  void tellFeed();

  Inject<DevelopSystem> _developSystem{this};
  Options _options;
  std::vector<Cost> _costs;
  int64_t _feedCount = 0, _currentExp = 0, _addedExp = 0, _maxExp = 0, _needExp = 0, _onceExp = 0;
};
