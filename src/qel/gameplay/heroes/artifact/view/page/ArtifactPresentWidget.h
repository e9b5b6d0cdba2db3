#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class DevelopSystem;

// Shows what it costs to feed the artifact once, and feeds it. Each time it dispatches `EVT_ARTIFACTSENDPRESENT_ONCE`
// and then `EVT_ARTIFACTSENDPRESENT_SUCC`. On the second one, its page sends the request.
class ArtifactPresentWidget : public BaseWidget {
 public:
  struct Options {
    std::string artifactId;
    // Called each time the player feeds the artifact, with the experience that one feeding gives.
    Callback<void(int64_t exp)> popChangeTipFunc;
  };
  ArtifactPresentWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  static Ref<Node> createWidgetNode();

  // Both functions show the price anew, and set back to 0 how many times the artifact was fed.
  void refreshView() override;
  void refreshView(const std::string& artifactId);

  void eatOneItem();
  // Shows where to get more of an item. If `itemId` is "", that is the first item that the player lacks. Does nothing
  // for items other than gold and the one that feeds artifacts.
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
