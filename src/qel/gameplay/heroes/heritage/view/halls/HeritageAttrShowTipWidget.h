#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class HeritageHall;

// A hint that tells who carries a hall's flag, shown while a button is held. It hangs from the top of its node, which
// is hidden at first.
class HeritageAttrShowTipWidget : public BaseWidget {
 public:
  HeritageAttrShowTipWidget(Node* node, const Options& = {}) : BaseWidget(node) {}

  void showWhileHeld(Node* button, const HeritageHall& hall);
  void showAttribute(const std::vector<std::string>& heroNames, const std::string& flagName);
  Size getShowSize() { return getBackImg()->getContentSize(); }
  Node* getBackImg() { return child("back"); }

 private:
  void showHall(const HeritageHall& hall);
};
