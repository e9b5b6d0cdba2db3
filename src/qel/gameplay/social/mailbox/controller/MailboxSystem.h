#pragma once

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/social/mailbox/model/MailboxModel.h"
#include "vosk/Actor.h"

class DevelopSystem;
class MailboxService;
class SystemKeeper;

// The player's mailbox. Dispatches EVT_MAILBOX_CHANGED after every change of the list.
class MailboxSystem : public Actor, public EntryKeeper {
 public:
  const MailboxModel& getMailboxModel() const { return _model; }
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Called when the mail screen opens or closes. While it is open, new mails are added to the list; otherwise they are
  // only counted.
  void setOpen(bool isOpen);

  void requestUnreadMailCount();
  void requestRead(int64_t id);
  void requestTake(int64_t id);
  bool canTakeAll() const { return _model.getOneKeyMailUnreadCnt() > 0; }
  void requestTakeAll();
  bool canDeleteRead() const;
  void requestDeleteRead();

  // True if a mail has rewards that the player hasn't taken.
  bool hasRedPoint() override { return _gifts > 0; }
  // Marks the entry with the number of unread mails that have no rewards.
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
