#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"

class CollectionSystem;
class HeroLookups;

// Since when a hero is with the player, and his secrets: each a scroll that waits for its condition, lights up, and is
// opened for a reward. Its host rebuilds it after EVT_COLLECT_SECRETREWARD_SUCC; until then it takes all touches.
class FavorSecretWidget : public BaseWidget {
 public:
  static Ref<Node> createWidgetNode();
  explicit FavorSecretWidget(Node* node, const Options& = {});

  // {`heroId`}, of an owned hero.
  void updateInfo(const Value& info) { _heroId = info["heroId"].asText(); }
  // Without an id it keeps its hero.
  void refreshSecretPanel(std::string_view heroId = {});
  // One after the other, in the cells of the last rebuild; the record must hold the new states.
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
