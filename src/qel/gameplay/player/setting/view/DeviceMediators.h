#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class ExtendPackage;
class SettingSystem;

// Moves the content of all screens in from the sides, for displays with round corners or a notch. The player drags a
// picture of the home screen's corner until all of it can be seen.
class ChangeUIMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void onDrag(Node* picture, TouchEventType type);
  void onClickOk();

  Inject<DevelopSystem> _developSystem{this};
  float _begin = 0, _grip = 0;
};

// The popup that shows how far voices and pictures have loaded. Players can start a download there, and allow mobile
// data.
class DownloadMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void bindRow(const char* row, const char* text, ExtendPackage& package);
  void showRow(const char* row, const ExtendPackage& package);

  Inject<SettingSystem> _settingSystem{this};
};

// A popup with a text about the downloads. Opens with {`tips`}.
class SettingDownloadPopup : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
};
