#pragma once

#include "qel/gameplay/social/mailbox/model/MailboxItem.h"

// The player's mails. Only `synchroniz` sorts them. The System sets the counts.
class MailboxModel {
 public:
  // Replaces all mails. They come as a list or by id.
  void synchroniz(const Value& mails);
  // Updates a mail. An unknown one is ignored.
  void synchronizSingleMail(const Value& mail);
  // Updates the given mails, which come by id. Unknown ones are added at the end.
  void synchronizMails(const Value& mails);
  // Sorts the mails: pinned ones first, then unread ones, then those with rewards left, and the newest first among
  // equals.
  void sortMailList();

  const std::vector<Ref<MailboxItem>>& getMailList() const { return _mailList; }
  // Returns null if there is no such mail.
  MailboxItem* getMailById(int64_t id) const;
  int getMaxMailCapacity() const;

  int getUnreadCnt() const { return _unreadCnt; }
  void setUnreadCnt(int count) { _unreadCnt = count; }
  int getOneKeyMailUnreadCnt() const { return _oneKeyMailUnreadCnt; }
  void setOneKeyMailUnreadCnt(int count) { _oneKeyMailUnreadCnt = count; }

 private:
  void append(const Value& mail);

  std::vector<Ref<MailboxItem>> _mailList;
  int _unreadCnt = 0, _oneKeyMailUnreadCnt = 0;
};
