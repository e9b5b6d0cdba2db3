#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"

class HeritageHall;
class HeritageSystem;

// The heritage flags that a team's heroes carry. Each has an icon with the number of carriers, such as "2/3", which is
// lit while the skill of the flag's hall counts for the team.
class HeritageIconInfoWidget : public BaseWidget {
 public:
  struct HallEntry {
    // The first flag of the hall's skill.
    std::string flag;
    int activeCount = 0, needCount = 0;
    // `numEngouh` is true if there are enough carriers, `skillActive` if the skill has been activated, too.
    bool numEngouh = false, skillActive = false;
  };

  HeritageIconInfoWidget(Node* node, const Options& = {});

  // The keys of `heroMap` are hero ids. Its values matter only with a `viewType`, for `HeritageSystem::carriesFlag`.
  void refreshView(const Value& heroMap, std::string_view viewType = {});
  // Returns the halls whose flags somebody in the team carries, by hall id.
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
