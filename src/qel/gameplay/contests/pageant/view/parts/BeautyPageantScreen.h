#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"

class BeautyPageantSystem;

// Base of the full screens that show one season: {`crossId`}. They are redrawn with each sync, and ask for one when
// the server has news.
class BeautyPageantScreen : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  virtual void refreshView() = 0;
  virtual void onClickBack();
  void bindTopBar(const char* titleId);
  bool isSeasonValid() const;
  // Nothing unless the season is valid.
  void openRoundPopup(std::string_view viewName, const std::string& roundId);
  void requestNews();
  // Leaves with the season.
  void onSynchronized();

  Inject<BeautyPageantSystem> _system{this};
  Ref<BeautyPageantSeason> _season;
  std::string _crossId;
};
