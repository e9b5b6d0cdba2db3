#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Explains a feature in a few pictures, a page each. Opens with {`id`}, the id of a record of the table "PicGuide".
class GraphicTutorialsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void buildPages();
  void setupClickEnvs();
  void refreshView();
  void refreshPoints();
  void switchPage(int delta);
  void onPageTurned(int index);
  void onClickPageUp();
  void onClickPageDown();
  void onClickClose();
  int getPageCount() const { return static_cast<int>(_pages.size()); }

  Value _pages;
  // The page on show; counts from 1.
  int _page = 1;
};
