#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"

class HeritageHall;
class HeritageSystem;

// The heritage flags that a team's heroes carry: an icon for each, with "2/3", lit while its hall's skill counts for
// them.
class HeritageIconInfoWidget : public BaseWidget {
 public:
  struct HallEntry {
    // The first of its skill's.
    std::string flag;
    int activeCount = 0, needCount = 0;
    // There are enough carriers; and the skill has been activated too.
    bool numEngouh = false, skillActive = false;
  };

  HeritageIconInfoWidget(Node* node, const Options& = {});

  // The keys of the map are hero ids. With a `viewType`, `HeritageSystem::carriesFlag` looks into its values.
  void refreshView(const Value& heroMap, std::string_view viewType = {});
  // By hall id, for those of whose flags the team carries any.
  const std::map<std::string, HallEntry>& getEntries() const { return _entries; }
  const std::vector<Ref<Node>>& getShowIcons() const { return _icons->getChildren(); }

  void onHeritageInfoClicked(const std::string& flag);

 private:
  using BaseWidget::refreshView;
  int countCarriers(const HeritageHall& hall) const;
  void showIcons();

  Inject<HeritageSystem> _heritageSystem{this};
  Ref<Node> _icons;
  Value _heroMap;
  std::string _viewType;
  std::map<std::string, HallEntry> _entries;
};
