#pragma once

#include "qel/gameplay/social/mailbox/model/MailboxItem.h"

// The player's mails. Only the full sync sorts them; the counts are its owner's to set.
class MailboxModel {
 public:
  // All of them, as a list or by id.
  void synchroniz(const Value& mails);
  // One that is there already.
  void synchronizSingleMail(const Value& mail);
  // Id to mail; new ones go to the end.
  void synchronizMails(const Value& mails);
  // Pinned ones, then unread ones; of each, those with something left to do, and the newest first.
  void sortMailList();

  const std::vector<Ref<MailboxItem>>& getMailList() const { return _mailList; }
  // Null when there is none.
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
