#pragma once

#include <map>
#include <optional>

#include "qel/assets/widgets/BaseWidget.h"

class Clip;
class CollectionSystem;

// The scroll on the foods panel. It lists what the foods give the hero, and below that what the hero's team gets. It is
// unrolled only as far as there is something to read.
class FavorAttrScroll : public BaseWidget {
 public:
  explicit FavorAttrScroll(Node* node, const Options& = {});

  // Shows what the hero's foods give. If `isAnimated` is true, changed numbers keep their old value and a new area
  // stays rolled up until `playChanges` is called.
  void refresh(const std::string& heroId, bool isAnimated);
  void playChanges();

 private:
  struct Areas {
    bool hero = false, team = false;
  };

  void showHeroAttrs(const std::string& heroId, bool isAnimated);
  void showTeamAttrs(const Value& attributes);
  Node* addLine(Node* area, std::string_view name, const std::string& value);
  void tickFrom(Node* line, const std::string& oldValue);
  void showLockTip();

  Inject<CollectionSystem> _collectionSystem{this};
  Clip* _scroll;
  Node *_heroArea, *_teamArea, *_areas;
  Areas _has, _had;
  bool _checksAreas = false;
  // The values that were last shown, maybe another hero's.
  std::optional<double> _lastEnergy;
  std::map<std::string, std::string> _lastValues;
  std::vector<Ref<Clip>> _numberChanges;
};
