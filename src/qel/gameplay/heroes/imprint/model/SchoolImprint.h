#pragma once

#include "qel/gameplay/heroes/imprint/model/NewSchoolImprintItemModel.h"
#include "qel/gameplay/heroes/imprint/model/SignetBag.h"
#include "vosk/Injectable.h"

// The player's schools, and the two bags of signet pieces. ImprintStrength.cpp works out what the pieces give the
// heroes.
class SchoolImprint : public Injectable {
 public:
  // Pieces by uid.
  using Pieces = std::map<std::string, SignetRecord, std::less<>>;

  // Takes over {`schools`, `bag`, `expBag`}. A bag is always sent as a whole and replaces the old one. A missing one
  // stays.
  void sync(const Value& data);
  // Removes pieces that have left the bags. When a piece leaves its slot, `sync` brings the slot's new data.
  void syncDel(const Value& data);

  // The schools, in the order of their tabs.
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
