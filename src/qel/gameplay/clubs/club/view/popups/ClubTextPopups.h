#pragma once

#include "qel/gameplay/clubs/club/view/popups/ClubPopupMediator.h"

class ClubEmblemWidget;

// What greets new members: one of three presets, or the club's own words.
class ClubWelcomeTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void onUnreadable();
  void onClickOk();

  EditBox* _input = nullptr;
  std::string _ownText;
};

// Closes before the answer comes.
class ClubModifiAnnouncementMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOk();

  EditBox* _input = nullptr;
};

class ClubChangeNameTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickChange();

  EditBox* _input = nullptr;
};

// The slogan, and for the president the emblem.
class ClubSloganTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickOk();

  EditBox* _input = nullptr;
  ClubEmblemWidget* _emblems = nullptr;
};

// A mail to all members. Whether one is left today is the server's to say.
class ClubMailTipMediator : public ClubPopupMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void onClickSend();

  EditBox* _input = nullptr;
};
