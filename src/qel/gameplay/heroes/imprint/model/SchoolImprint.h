#pragma once

#include "qel/gameplay/heroes/imprint/model/NewSchoolImprintItemModel.h"
#include "qel/gameplay/heroes/imprint/model/SignetBag.h"
#include "vosk/Injectable.h"

// The player's schools and his two bags. What the pieces give his heroes is reckoned in ImprintStrength.cpp.
class SchoolImprint : public Injectable {
 public:
  // By uid.
  using Pieces = std::map<std::string, SignetRecord, std::less<>>;

  // {`schools`, `bag`, `expBag`}. A bag comes whole and replaces the old one; the same data twice change nothing.
  void sync(const Value& data);
  // Pieces that left the bags. One that left its slot is told by the slot's next record.
  void syncDel(const Value& data);

  // In the order of their tabs.
  std::vector<NewSchoolImprintItemModel>& getList() { return _list; }
  const Pieces& getImprintBag() const { return _imprintBag; }
  const Pieces& getExpImprintBag() const { return _expImprintBag; }
  const SignetBag& getSignetBag() const { return _signetBag; }

 protected:
  void userInject() override;

 private:
  void fillSignetBag();

  Inject<Player> _player{this};
  std::vector<NewSchoolImprintItemModel> _list;
  Pieces _imprintBag, _expImprintBag;
  SignetBag _signetBag;
};
