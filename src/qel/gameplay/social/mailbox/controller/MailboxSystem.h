#pragma once

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/social/mailbox/model/MailboxModel.h"
#include "vosk/Actor.h"

class DevelopSystem;
class MailboxService;
class SystemKeeper;

// The mailbox. Whatever changes in it is told by EVT_MAILBOX_CHANGED.
class MailboxSystem : public Actor, public EntryKeeper {
 public:
  const MailboxModel& getMailboxModel() const { return _model; }
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // While it is open, new mails join the list; otherwise they are only counted.
  void setOpen(bool isOpen);

  void requestUnreadMailCount();
  void requestRead(int64_t id);
  void requestTake(int64_t id);
  bool canTakeAll() const { return _model.getOneKeyMailUnreadCnt() > 0; }
  void requestTakeAll();
  bool canDeleteRead() const;
  void requestDeleteRead();

  // A mail has rewards left.
  bool hasRedPoint() override { return _gifts > 0; }
  // Its mark counts the letters that only want to be read.
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void startAfterLogin() override { requestUnreadMailCount(); }
  void listenPush() override;

 protected:
  void userInject() override;

 private:
  void requestList(bool blockUI, Callback<void()> callback = {});
  void onNewMail();
  void onChanged(const Value& rewards = {});

  Inject<DevelopSystem> _developSystem{this};
  Inject<MailboxService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};
  MailboxModel _model;
  int _gifts = 0;
  bool _isOpen = false, _isListFresh = false, _isAsking = false;
};
