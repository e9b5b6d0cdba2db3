#pragma once

#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/sect/controller/SectSystem.h"

class BoxTrackWidget;
class GoalListWidget;
class TabBtnWidget;

// The screen of the sect: a tab for the catalog and one for each of the three kinds of arts, and the prize boxes below.
// Opened with {`sectType`}, which chooses the tab.
class SectMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void setupTabs(SectType first);
  void refresh();
  void refreshRecommendation();
  void showScroll(std::string_view name, std::string_view picture, std::string_view desc, const AttrSum& attributes);
  void showBoxes();

  void showCatalog();
  void showRest();
  void showNextUnlocks();
  void showArts();
  void showExam(const SectArt& manner);
  // Adds to a row what the next step would give or what is in its way, the price, and the button.
  GoalRow withStep(GoalRow row, const std::string& id, const AttrSum& now, const AttrSum& next);

  void onClickStep(const std::string& id);
  void showMilestone(const SectArt& before, SectStep::Kind step);
  void onClickEndRest();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SectSystem> _sectSystem{this};
  SectType _type = SectType::kCatalog;
  std::string _recommendedId;
  TabBtnWidget* _tabs = nullptr;
  GoalListWidget* _rows = nullptr;
  BoxTrackWidget* _boxes = nullptr;
};
