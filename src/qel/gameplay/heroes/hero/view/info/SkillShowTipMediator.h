#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A popup that shows one skill of a list at a time. Opened with {`heroId`, `skillList`, `index`}; `index` counts from
// 1. An entry of the list is {`skillId`, `lock`, `name`, `colorIndex`, `desc`, `attrEffects`, `level`}.
class SkillShowTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showEntry();
  void addRow(std::string_view text, float fontSize, Color color);
  void onChangeClicked(Node* sender, TouchEventType type);
  void onShareClicked();
  void onWorldChatClicked();
  void onClubChatClicked() { onWorldChatClicked(); }

  Value _skillList;
  int _index = 1;
};
