#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"

class BeautyPageantSystem;

// Base of the full screens that show one season: {`crossId`: the season's id}. They are drawn anew when the season's
// data change, and request these data when the server has news.
class BeautyPageantScreen : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  virtual void refreshView() = 0;
  virtual void onClickBack();
  void bindTopBar(const char* titleId);
  bool isSeasonValid() const;
  // Opens a popup about a round. Does nothing if the season isn't valid.
  void openRoundPopup(std::string_view viewName, const std::string& roundId);
  void requestNews();
  // Draws the screen anew, or leaves it if the season is over.
  void onSynchronized();

  Inject<BeautyPageantSystem> _system{this};
  Ref<BeautyPageantSeason> _season;
  std::string _crossId;
};
