#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class ExtendPackage;
class SettingSystem;

// Moves the screens' content in from the sides, for rounded and cut-out displays: the player drags a picture
// of the home screen's corner to where he sees all of it.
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

// Voices and pictures that load while the game runs.
class DownloadMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void bindRow(const char* row, const char* text, ExtendPackage& package);
  void showRow(const char* row, const ExtendPackage& package);

  Inject<SettingSystem> _settingSystem{this};
};

// A text about the downloads: {`tips`}.
class SettingDownloadPopup : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
};
