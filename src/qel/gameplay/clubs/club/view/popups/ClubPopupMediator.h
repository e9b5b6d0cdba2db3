#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubSystem;
class EditBox;

// Base of the popups in which a club is run.
class ClubPopupMediator : public QelPopupViewMediator {
 protected:
  // The frame, and "main.btn_ok".
  void bindForm(std::string_view titleKey, Callback<void()> onOk, std::string_view okKey = "Common_OK");
  // "main.field.input". `onUnreadable` runs when editing ends with nothing but forbidden characters.
  EditBox* bindInput(int longest, Callback<void()> onUnreadable = {}, Callback<void()> onChanged = {});
  // "main.box1" and on, of which one is ticked; a tap on "main.txt1" ticks its box.
  void bindChoices(int count, int chosen);
  int getChoice() const { return _choice; }

  // When somebody else changes the club, or the player's position.
  void closeOnNews();
  // For a request's success.
  Callback<void()> closeWithToast(std::string_view key);

  Inject<ClubSystem> _clubSystem{this};

 private:
  void choose(int choice);
  void leave() { close(); }

  int _choiceCount = 0, _choice = 0;
};
