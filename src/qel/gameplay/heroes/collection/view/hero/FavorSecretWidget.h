#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class HeroLookups;

// Tells since when the player has a hero, and the hero's secrets. Each secret is a scroll, which lights up when its
// condition is met and is then opened for a reward. From that tap on the widget takes all touches, until its host
// rebuilds it after EVT_COLLECT_SECRETREWARD_SUCC or the request fails.
class FavorSecretWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  explicit FavorSecretWidget(Node* node, const Options& = {});

  // `info` is {`heroId`}. The player must own the hero.
  void updateInfo(const Value& info) { _heroId = info["heroId"].asText(); }
  // Shows the hero's secrets. If `heroId` is "", the hero stays the same.
  void refreshSecretPanel(std::string_view heroId = {});
  // Lets these secrets light up one after the other. The hero's record must already hold their new states, and the
  // widget must still show the old ones.
  void playUnlockSecretAnim(const Value& oldIdList) { lightUp(oldIdList, 0); }

 private:
  void addCell(const std::string& secretId);
  void refreshCell(Node* cell, const std::string& secretId);
  void showOpenHint(Node* cell, bool isShown);
  std::string describeCondition(const Value& condition) const;
  void openSecret(const std::string& secretId);
  void requestReward();
  void lightUp(const Value& secretIds, size_t index);

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  std::string _heroId, _openingId;
  std::map<std::string, Node*, std::less<>> _cells;
};
